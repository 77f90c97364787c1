// The camera round the ship on show: a finger turns it, two fingers or the wheel bring it nearer. Screens may point it
// at something else for a while. Angles are degrees.
#pragma once
#include <optional>

#include "engine/scene/scene_object.h"

class DepotShipController;
class ShipController;

class DepotCameraFollow : public Tracked {
 public:
  explicit DepotCameraFollow(DepotShipController& controller);
  void ResetCameraFollow();   // distances that suit the ship
  void RetCameraPosition();   // and back to where it began
  void UpdateCamera();        // in each frame

  void SetDistance(float dis, glm::vec3 camPos, glm::vec3 camRan);
  void SetPaintTarget(glm::vec3 pos, Weak<SceneObject> t);   // turns round that place; none: round the ship again
  void SetPaintTargetDecal(bool b);                          // true: looks at her side; false: as before
  void SetOutlineZoomObj(Weak<SceneObject> zoomObj);         // comes close to a part of the ship; none: ends that
  void SetGuildBossTarget(glm::vec3 pos, glm::vec3 r, Weak<SceneObject> t);   // stands there and looks at it
  // Flies behind a projectile: so far away, against its way; rates say how eagerly it follows. None: ends that.
  void SetBulletTracker(Weak<SceneObject> bullet, float distance, glm::vec3 direction, float dicFactor,
                        float lookFactor);
  // Round the ship of the casting event, and at her launch (CastingShip.h). None: round the ship on show again.
  void SetSuperCastingTarget(Weak<SceneObject> target);
  void SetSuperEffectTarget(Weak<SceneObject> target);
  void UpdateCameraRotation(float speed);   // degrees a second, on its own axis
  void EnableShakeEffect(float shakeValue);
  void EnableShootEffect();                      // the kick of her guns, at most four a second
  SceneObject& Tram() { return *mCameraTram; }   // carries the camera, for who moves it in place of this
  glm::vec2 GetTouchMoveFactor();                // how far one finger moved the view in this frame

 private:
  void TakeStartPose();
  void SetEnds(const ShipController& ship, glm::vec3 middle);
  void KeepPlace();
  void GoBack();
  void GoRound(Weak<SceneObject> casting);
  void SeeLaunch(float seconds);
  bool UpdateCameraShake();
  void LookClosely(float seconds);
  void LookAt(glm::vec3 point);
  void FollowBullet(float seconds);
  void UpdateCameraShoot();
  void Orbit(float seconds);
  void FollowDrag(float seconds);
  void Turn(float degrees);
  void SlidePivot();
  void KeepDistance(float seconds);
  void Pitch(float seconds);

  float GetZoomFactor();   // of two fingers: more than 0 when they part
  void OnWheel(float delta);

  DepotShipController& mController;
  Weak<SceneObject> mCameraTram;
  Weak<SceneObject> mTargetPos, mPaintTargetPos,
      mLookTarget;   // what it turns round; a place of paint; a part seen closely
  glm::vec3 mLookTargetPos{0};
  std::optional<std::pair<glm::vec3, glm::vec3>> mBefore;   // place and angles, while it looks at her side or a part
  float mDefualtDistance = 1, mDistance = 3.5f;             // the ship's, and the wanted one
  glm::vec3 mDefaultPos{0};                                 // the pivot's at first
  Weak<SceneObject> mSuperCastingTarget, mSuperEffectTarget;
  float mSuperTargeAngleTime = 0;       // seconds at the launch
  glm::vec3 mOffsetS{0}, mOffsetE{0};   // bow and stern: the pivot slides between them
  glm::vec2 mCachedMoveDetal{0};        // round her and down, in degrees a second: a drag pushes it, and it coasts on
  float mDetlaTimeFactor = 0;           // how eagerly it follows, 0 to 30
  float mShakeValue = -1;
  bool mKicks = false;
  double mLastKick = -1;   // in seconds of the clock

  Weak<SceneObject> mGuildBoss, mBullet;
  glm::vec3 mGuildBossPos{0}, mGuildBossAngles{0};
  glm::vec3 mBulletWay{0}, mBulletLook{0};
  float mBulletDistance = 0, mBulletDistanceRate = 1, mBulletLookRate = 1;

  std::optional<glm::vec2> mLastTouchPosition;
  std::optional<float> mLastSpread;   // between two fingers
  float mZoomTimeDelta = 0;           // seconds in which one finger counts for nothing after two
};
