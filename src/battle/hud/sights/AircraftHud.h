// What floats over aircraft: whose and which they are, a mark for each plane, how far away. The player's own groups
// need none; single aircraft show their hit points.
#pragma once
#include "engine/widgets/FUIPanel.h"
#include "ui/framework/screen.h"

class AirUnit;

class AircraftHud : public GUIGridCell {
 public:
  void Follow(AirUnit& unit);
  Weak<AirUnit> Unit() const { return mUnit; }
  void Update(List<Bounds>& taken);   // in each frame; it is one of them then

 private:
  struct Plane : GUIGridCell {
    Child<FUISprite> mLife{this, "Life"};
  };
  bool IsToBeSeen() const;
  void ShowKind();
  void ShowStrength();
  void ShowDistance();

  Child<FUISprite> mTypeIcon{this, "TypeIcon"}, mReload{this, "TypeIcon1"}, mShells{this, "Shells"};
  Child<FUISprite> mHealthBar{this, "HealthBar"};
  Child<FUILabel> mHealth{this, "Health"}, mDistance{this, "Distance"};
  GUIGrid<Plane> mPlanes{this, "Planes", "Plane"};
  Weak<AirUnit> mUnit;
  float mUpdateDistanceTime = 0;
};

class AircraftHuds : public Screen {
 public:
  ~AircraftHuds() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  AircraftHud& HudOf(AirUnit& unit);
  void ShowDivers();
  Node mTemplate{this, "AirHeadUI"}, mDiverTemplate{this, "DiverUI"};
  List<std::unique_ptr<AircraftHud>> mHuds;
  struct Diver : GUIGridCell {
    Child<FUILabel> mDistance{this, "Distance"};
  };
  List<std::unique_ptr<Diver>> mDivers;   // planes that come for the player's ship
};
