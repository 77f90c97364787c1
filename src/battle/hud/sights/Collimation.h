// The sights over the sea: where the player looks, where the guns will hit, and how far that is.
#pragma once
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

class PlayerShipController;

class Collimation : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void AntiAircraftGunAimShoot(bool hitted, bool shootdie);

 private:
  void ShowCollimations(Weak<PlayerShipController> ship);
  void UpdateCollimationGUI(PlayerShipController& ship);
  void SetCollimationState(PlayerShipController& ship);
  void ShowDistance(const PlayerShipController& ship);
  void OnAircraftShotDown(const Any&) { AntiAircraftGunAimShoot(true, true); }
  void UpdateAntiAircraftGunAimShoot();

  Child<Sprite> mCamTargetColl{this, "CamTargetCollimation"}, mReload{this, "Reload"};
  Child<Sprite> mCamViewColl{this, "CamViewCollimation"}, mCamZoomLineColl{this, "CamZoomLineCollimation"};
  Child<Sprite> mCamViewAntiAirGunColl{this, "CamViewAAGCollimation"};
  Node mAntiAimShoot{this, "AAGAimShoot"}, mSecondRing{this, "SecondRing"};
  Child<Sprite> mDistance{this, "Distance"};
  Child<Label> mDistanceLabel{this, "DistanceLabel1"}, mDistanceLabelUnits{this, "DistanceLabel2"};
  glm::vec3 mView{0}, mTarget{0};   // on the interface, a little behind what they follow
  float mCollimationAlpha = 1, hittedShowTime = 0, shootdieTime = 0;
  int mShownView = 0;
  Hears mShotDown{this, MsgCmd_PlayerAttackBreakAirforce, &Collimation::OnAircraftShotDown};
};
