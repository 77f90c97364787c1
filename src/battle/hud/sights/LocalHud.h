// The bars that float over ships: name, hit points, distance, and signs of who she is. Each stands nearer to its own
// ship than to any other. Where there is no such room for all of it, her name and a small bar stay, or the bar alone,
// unless the player aims at her or no ship is nearer to him.
#pragma once
#include "engine/widgets/FUIPanel.h"
#include "ui/cells/PersonCard.h"
#include "ui/framework/screen.h"

class ShipController;

// What isn't about hit points: level, title, bounty, camp, and what skills have marked her with.
class LocalHudSigns : public GUIGridCell {
 public:
  void Update(ShipController& ship);
  float TitleHeight() const { return mTitle->GetGameObject()->IsActive() ? 32 : 0; }   // above the names

 private:
  void ShowOwnArena(const ShipController& ship);
  Child<FUILabel> mStorey{this, "Storey"}, mLieyingNum{this, "LieyingNum"}, mBountyNum{this, "BountyNum"};
  Child<FUISprite> mBoss{this, "Boss"}, mOwnArena{this, "OwnArena"};
  Slot<RoleTitleBanner> mTitle{this, "RoleTitle"};
  Node mLieying{this, "Lieying"}, mBounty{this, "Bounty"};
  Node mRallyFlag{this, "RallyFlag"};
  int mUnit = -1;   // whose camp is shown
};

class LocalHud : public GUIGridCell {
 public:
  enum class Form { Whole, Brief, Bar, None };   // how much of it there is room for
  void Init() override;
  void Follow(ShipController& ship);
  Weak<ShipController> Ship() const { return mOwner; }
  void UpdateLocalHud();   // in each frame
  bool IsShown() const;
  float Depth() const { return mDepth; }   // how far away
  void SetOrder(int order) { mHudPanel->depth = order; }
  bool IsAimedAt() const { return bAimedAt; }
  const Bounds& Hull() const { return mHull; }   // where it is seen
  // Takes a place that covers nothing taken, and returns it. With the least form it stands in any case.
  Bounds Stand(const List<Bounds>& taken, const List<LocalHud*>& ships, Form least);

 private:
  bool IsToBeSeen() const;
  struct Way {
    glm::vec2 by{0};
    float cost = 1e9f;
  };
  bool FindPlace();   // whether she is in view
  void FindHull(float top);
  float DistanceTo(const Bounds& place) const;   // from her hull or mast, as they are seen
  Bounds RoomFor(Form form) const;
  bool IsHers(const Bounds& place, Form form, const List<LocalHud*>& ships) const;
  Way FindWay(Form form, const List<Bounds>& taken, const List<LocalHud*>& ships) const;
  void Show(Form form);
  void UpdateHealthValue();
  void UpdateGhostShipTime();
  void UpdateShield();
  void UpdatePlayerName();
  void UpdateDistance();
  void AimedAt(bool aim);
  void PlaceAimFrame();
  void UpdateLight();

  Child<FUIPanel> mHudPanel{this, "HeadUIPanel"};
  Child<FUILabel> mUIName{this, "Name"}, mUIShipName{this, "ShipName"}, mUIHealthValue{this, "Health"};
  Child<FUILabel> mDistanceValue{this, "Distance"}, mLevel{this, "Level"}, mUIShieldValue{this, "ShieldValu"};
  Child<FUISprite> mHealthBar{this, "HealthBar"}, mArmorBar{this, "ArmorBar"};
  Child<FUISprite> mShieldBar{this, "ShieldBar"}, mShieldBack{this, "ShieldBack"};
  Child<FUISprite> mLevelBox{this, "LevelBox"}, mAimFrame{this, "AimFrame"}, mLight{this, "Light"};
  Node mBrief{this, "Brief"};
  Child<FUILabel> mBriefName{this, "BriefName"};
  Child<FUISprite> mBriefBar{this, "BriefBar"};
  Slot<LocalHudSigns> mSigns{this, "Signs"};
  Weak<ShipController> mOwner;
  glm::vec3 mPlace{0};   // over her mast
  glm::vec2 mMoved{0};   // from there
  Bounds mHull, mMast;
  float mDepth = 0, mUpdateDistanceTime = 0;
  double mFlashedAt = -100;   // by the game's clock
  bool bAimedAt = false, mIsNew = true;
  Form mForm = Form::Whole;
};

class LocalHudManager : public Screen {
 public:
  ~LocalHudManager() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  LocalHud& HudOf(ShipController& ship);
  void PlaceNames();
  Node mTemplate{this, "HeadUI"};
  List<std::unique_ptr<LocalHud>> sHuds;   // the farthest first
  float mUpdateTime = 0;                   // until they are put in order again
};
