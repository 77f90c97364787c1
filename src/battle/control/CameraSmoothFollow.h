// The camera rig of battles: keeps the one camera behind and above a target, always a little late. Whoever's view it is
// (the player's ship) says what to follow; the rig decides how the camera gets there. Degrees, units, seconds.
#pragma once
#include <array>

#include "battle/control/ActorController.h"
#include "core/callback.h"

class ShipController;

enum CameraFollowType {
  Invalid_Type,
  Ship_Type,
  Airforce_Type,
  Torpedo_Type,
  FiredBullet_Type,
  Fighter_Type,
  ControlTheCamera_Type,
  AntiAircraftGun_Type,   // looks along its target, without delay
};

// How far away the camera stands.
struct CameraView {
  CameraFollowType follow = Ship_Type;
  float offset = 0;   // height of the point that it looks at, over the target
  float distance = 5, height = 2;
  float damping = 5;     // how eagerly it follows
  float zoomedFov = 5;   // field of view while it is zoomed
};

constexpr CameraView kAircraftView{
    .follow = Airforce_Type, .offset = -0.25f, .distance = 6.5f, .height = 2.5f, .damping = 10};

class CameraSmoothFollow : public Component {
 public:
  void Awake() override;
  static Weak<CameraSmoothFollow> Running();   // the player's, or the spectator's; none outside of battles
  // Ship: whose view it is; none when the target is no ship. The same target again changes nothing.
  void Init(Weak<ShipController> ship, Weak<SceneObject> target, const CameraView& view);
  void FollowHull(ShipController& ship);   // as the rules say for her
  void SetCameraFollowType(CameraFollowType type);
  CameraFollowType GetCameraForwardType() const { return mCameraFollowType; }
  Weak<SceneObject> GetTarget() const { return mTarget; }
  bool IsCameraLookAtShip() const { return bool(mShip); }
  List<glm::vec3> Shown() const;           // what nothing may hide: the target, and both ends of a ship
  void UpdateCamera();                     // in each frame
  void ResetCamera(bool rightNow);         // far behind the target; from there it comes near
  void ResetWatcherCamera();               // nearer, for who looks on
  void UpdateCameraAngle(float heading);   // straight behind the target
  void UpdateCameraDamping(float Height, float Distance) {
    mHeight = Height;
    mDistance = Distance;
  }
  std::array<float*, 3> Measures() { return {&mDistance, &mHeight, &mCamOffset}; }   // for developers to change
  void SetAimedTargetPos(glm::vec3 place) { mAimedTargetPos = place; }               // where it drifts without a target

  // From high above
  void ShowTopView();   // on and off
  bool CameraTopViewMode() const { return bTopViewMode; }
  bool IsWatchedFromAbove() const;                         // by who looks on
  void SetWatchHandleCamera(bool isOn, glm::vec3 place);   // a spectator looks at another place

  // Zoomed along the guns
  void TriggerCameraKickoff(bool rightNow);   // on and off
  bool CameraKickoffMode() const { return bEnableKickoff; }
  int KickoffGear(int steps) const;   // so many steps of the wheel from now; 0: not zoomed
  void SetKickoffGear(int gear);      // while it is zoomed: how far
  void TriggerAntiCameraKickoff() {   // along the anti-aircraft guns, on and off
    mAntiKickoff = !mAntiKickoff;
    mCameraKickoffFactor = 0;
  }
  bool IsAntiKickoff() const { return mAntiKickoff; }

  // Shots and hits
  void EnableShootEffect(float shootTimeFactor, float shootFactor);   // at most once in so many seconds
  void EnableShakeEffect(float shakeValue);

  // Scripts of battles against the computer take the camera for a while. Each call starts one, or ends it early; `Back`
  // comes when it is over. `Speed`: parts of the way in a second.
  void TriggerPveCamera(glm::vec3 lookPosition, glm::vec3 beLookPosition, float speed, Callback back);
  void TriggerPveCameraPuPl(float distance, float speed, Callback back);
  void TriggerPveCameraZoom(float speed, float fov, Callback back);
  void TriggerPVECameraRotate(float degreesASecond, float angle, Callback back);
  void StopScripts();   // none of them comes back any more
  void TriggerPveCameraWait() { bTriggerPveCameraWait = !bTriggerPveCameraWait; }

 private:
  struct Script {   // one of those above
    bool isOn = false;
    float speed = 0;
    Callback back;
    void End() {
      isOn = false;
      std::exchange(back, {})();
    }
  };
  void Follow(float factor);   // more than 1: snaps harder
  bool HasScript() const;
  void Drift();       // without a target
  void LookAlong();   // the target, without delay
  void FollowBehind(float part, float factor);
  void FollowZoomed(float part);
  void FollowFromAbove(float part);
  void ZoomFromAbove(float part);
  void OnWheel(float steps);
  void UpdateWeatherEffect();   // rain falls before the camera; from above it would be in the way
  float TargetHeading() const;
  void LookAt(glm::vec3 place);
  void RunScripts();
  void UpdateFieldOfView();
  void Shake();
  glm::vec3 Behind(float heading, float distance) const;   // of the target, at its height

  Weak<SceneObject> mTarget, mCamera;
  Weak<ShipController> mShip;
  CameraFollowType mCameraFollowType = Ship_Type;
  float mDistance = 5, mHeight = 2, mCamOffset = 0, mDamping = 50;                 // wanted
  float mCurDistance = 0, mCurHeight = 0, mCurDamping = 0, mCurLookAtFactor = 0;   // smoothed
  glm::vec3 mCachedLookAt{0}, mAimedTargetPos{0};
  float mAimedDeltaTimeFactor = 1;
  bool mPreIsAnti = false, mShowsWeather = true;

  bool bTopViewMode = false, bWatchHandleCamera = false;
  float mCachedTopviewHeight = 0;
  float mQuickDescent = 0;   // seconds × damping that are left of the quick way down from above
  float mFingersApart = 0;   // 0: fewer than two
  glm::vec3 mWatchPos{0};

  bool bEnableKickoff = false, mAntiKickoff = false;
  float mCachedHeight = 2, mCachedCamOffset = 0;   // to come back to
  int nEnableKickoff = 0;                          // the gear
  float mCamKickoffFov = 5;                        // zoomed as far as it goes
  float mZoomedFov = 5, mAntiAircraftGunFov = 20, mCameraKickoffFactor = 0;

  double mShootTime = -100;
  float mShootFactor = 0, mShakeValue = -1;   // pending kick; strength that fades

  Script mFly, mPush, mZoom, mOrbit;
  bool bTriggerPveCameraWait = false;
  glm::vec3 mLookPosition{0}, mBeLookPosition{0}, mPushTo{0};
  float mZoomTo = 0, mOrbitLeft = 0, mCackDistance = 0;
};
