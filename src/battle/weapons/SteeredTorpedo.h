// A torpedo that the player steers, with the camera behind it. A ship has one at a time. Its own client steers it and
// tells what it strikes; others follow the reports. The server counts its hit points.
#pragma once
#include "battle/control/ActorController.h"
#include "battle/ships/ShipMoveRemoteData.h"

struct StdBullet;

class SteeredTorpedo : public ActorController {
 public:
  static SteeredTorpedo& Of(ShipController& ship);   // made when first asked for
  static Weak<SteeredTorpedo> Find(int unit);        // under way; none: nobody has that number
  static List<Weak<SteeredTorpedo>> AllRunning();
  explicit SteeredTorpedo(ShipController& ship);
  ~SteeredTorpedo() override;

  Weak<ShipController> Ship() const { return mShip; }
  bool IsOpenSkyTorpedo() const override { return true; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  Weak<SceneObject> GetTransform() const override { return mHull; }
  glm::vec3 GetCenterPos() const override { return GetPosition(); }
  glm::vec3 GetBodyRotation() const override { return mHull->Angles(); }
  bool IsVisibleOnMap() const override { return IsRunning() && ActorController::IsVisibleOnMap(); }
  void UpdateNetPropertys(const FightProps& props) override;
  int HitPoints = 4, MaxHitPoints = 4;
  float Sight = 25;   // units that its pilot sees

  glm::vec3 StartPlace() const;   // beside her, for the server
  glm::vec3 AimPlace() const;     // a little ahead of that
  void Launch(glm::vec3 from, glm::vec3 to, Row<StdBullet> look);
  bool IsRunning() const { return mIsRunning; }
  void GoOn() { mHasStruck = false; }   // the server hasn't heard of its end
  bool IsToBeWatched() const;           // also a moment after its end
  void End();                           // the server says so
  // 1 to port, -1 to starboard
  void Steer(float rudder) {
    mRudder = rudder;
    mInputs = 2;
  }
  void Follow(const ShipMoveRemoteData& report);
  Weak<SceneObject> CameraTarget() const { return mCameraTarget; }   // its player may look round

  void Step();

 private:
  void Run(float seconds);
  void Replay(float seconds);
  void LookAhead();
  void StrikeAt(glm::vec3 place, std::uint32_t unit);
  void Report();
  void UpdateVisible();
  void BuildBody(const StdBullet& look);
  const Weak<ShipController> mShip;
  Weak<SceneObject> mHull, mShell, mBody, mIcon, mCameraTarget;   // mShell: what others run into
  Row<StdBullet> mLook;
  float mSpeed = 10, mTurns = 10;              // units and degrees a second
  float mRudder = 0, mTurn = 0, mRanFor = 0;   // mTurn: 0 to 1, how far it has come round
  int mInputs = 0;                             // frames that the last one still counts
  bool mIsRunning = false, mHasStruck = false, mHasReport = false;
  double mEnded = -100, mLastReport = -100;
  MoveCurve mCurve;
  float mReplaySpeed = 0;
};
