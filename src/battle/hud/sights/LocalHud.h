// The bars that float over ships: name, hit points, distance, and signs of who she is. Nearer ones lie over those
// farther away, and push them up where they would cover each other.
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
  void Init() override;
  void Follow(ShipController& ship);
  Weak<ShipController> Ship() const { return mOwner; }
  void UpdateLocalHud();   // in each frame
  bool IsShown() const;
  float Depth() const { return mDepth; }   // how far away
  void SetOrder(int order) { mHudPanel->depth = order; }
  bool IsAimedAt() const { return bAimedAt; }
  // Moves until it covers none of the others; it is one of them then. Where that would take it too far from its ship,
  // it leaves, unless the player aims at her or she is near.
  void KeepClearOf(const List<Bounds>& panels, List<Bounds>& taken, List<Bounds>& hulls);   // of near ships

 private:
  bool IsToBeSeen() const;
  void FindPlace();
  std::optional<Bounds> HullInView() const;
  void UpdateHealthValue();
  void UpdateGhostShipTime();
  void UpdateShield();
  void UpdatePlayerName();
  void UpdateDistance();
  void AimedAt(bool aim);
  void PlaceAimFrame();
  void UpdateLight();
  glm::vec2 FindWay(const Bounds& room, const List<Bounds>& panels, const List<Bounds>& taken);

  Child<FUIPanel> mHudPanel{this, "HeadUIPanel"};
  Child<FUILabel> mUIName{this, "Name"}, mUIShipName{this, "ShipName"}, mUIHealthValue{this, "Health"};
  Child<FUILabel> mDistanceValue{this, "Distance"}, mLevel{this, "Level"}, mUIShieldValue{this, "ShieldValu"};
  Child<FUISprite> mHealthBar{this, "HealthBar"}, mArmorBar{this, "ArmorBar"};
  Child<FUISprite> mShieldBar{this, "ShieldBar"}, mShieldBack{this, "ShieldBack"};
  Child<FUISprite> mLevelBox{this, "LevelBox"}, mAimFrame{this, "AimFrame"}, mLight{this, "Light"};
  Slot<LocalHudSigns> mSigns{this, "Signs"};
  Weak<ShipController> mOwner;
  glm::vec3 mPlace{0};   // over her mast
  glm::vec2 mMoved{0};   // from there
  float mDepth = 0, mAside = 0, mUpdateDistanceTime = 0;
  double mFlashedAt = -100;   // by the game's clock
  bool bAimedAt = false, mIsNew = true;
};

class LocalHudManager : public Screen {
 public:
  ~LocalHudManager() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  LocalHud& HudOf(ShipController& ship);
  Node mTemplate{this, "HeadUI"};
  List<std::unique_ptr<LocalHud>> sHuds;   // the farthest first
  float mUpdateTime = 0;                   // until they are put in order again
};
