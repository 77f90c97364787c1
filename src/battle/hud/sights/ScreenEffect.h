// What lies over the whole view of a battle: a pulsing rim while the ship is hit, burns or takes water, an arrow
// towards whoever hit her, the spyglass, cracks and rain on the lens.
#pragma once
#include "ui/framework/screen.h"

class ActorController;
class ShipPlayer;

class ScreenEffect : public Screen {
 public:
  ScreenEffect();
  static Weak<ScreenEffect> Instance();   // of the running battle; none before its screen is there
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

  // Fire, water and views follow the ship by themselves. These are told:
  void ShowHit(ActorController& target, Weak<ActorController> hitter);   // all that a hit brings
  void ShowHitArrow(Weak<ActorController> target, Weak<ActorController> hitter);
  void PlayCamKickParSys();   // zoomed guns fire: smoke at the edges
  // One that is on already goes on as it was, but for the wind.
  void EnableCameraBlood(float Seconds) { Begin(mBlood, Seconds); }
  void EnableCameraWind();
  void EnableCamerBreak(float Seconds) { Begin(mBreak, Seconds); }
  void EnableCameraMissiletrack() { Begin(mMissile, 5); }   // one homes in on her
  void DisableCameraWind() { mWind.left = 0; }
  void DisableCameraBreak() { mBreak.left = 0; }
  void DisableCameraMissiletrack() { mMissile.left = 0; }
  void ShowFogEffect(bool active, float showTime);   // 0: until it is called off

 private:
  struct Overlay {   // its alpha goes up and down between two values, and out at the end
    Child<Sprite> picture;
    float speed, low, high;
    bool sounds;
    bool isOn = false;
    int way = 1;
    float left = 0;   // seconds
  };
  void Begin(Overlay& overlay, float seconds);
  void Pulse(Overlay& overlay);
  void FollowShip();
  void UpdateWaterSprayEffect(bool active) { mWaterSpray.SetActive(active); }
  void ShowLoss(ShipPlayer& stats);
  void UpdateSpyglass();
  void UpdateArrow();
  void PlaceArrow();
  void UpdateLens();

  Overlay mBlood{{this, "BloodEffect"}, 1, 0.1f, 0.6f, true}, mFire{{this, "FireEffect"}, 1, 0.1f, 0.6f, true};
  Overlay mWater{{this, "WaterEffect"}, 1, 0.1f, 0.6f, true}, mWind{{this, "WindEffect"}, 0.25f, 0.025f, 0.2f, false};
  Overlay mBreak{{this, "CamBreak"}, 1, 0.5f, 1, false}, mMissile{{this, "Missiletrack"}, 0.5f, 0.1f, 0.6f, false};
  Child<Sprite> mZoom{this, "CameraZoom"}, mBroken{this, "BrokenGlass"};
  Child<Sprite> mRain[3]{{this, "Rain1"}, {this, "Rain2"}, {this, "Rain3"}};
  Node mFlakView{this, "AnticraftGunView"}, mCorpse{this, "CorpseEffect"}, mFog{this, "FogEffect"};
  Node mWaterSpray{this, "CamWaterSpray"}, mKickSmoke{this, "KickSmoke"};
  Child<Sprite> mArrow{this, "HitArrow"};

  float mCamKickoffAlpha = 0, mKickTime = 0, mFogLeft = 0, mArrowTime = 0;
  float mSoundTime = 0;   // until the next alarm
  float mUnhurt = 1;      // part of her hit points that she had before the hits that the red rim tells of
  float mCachedAngle = 0, mArrowPart = 1;   // of the way from the middle to its usual place
  double mBrokenTime = -1;                  // of the last crack
  Weak<ActorController> mTarget, mHitter;
};
