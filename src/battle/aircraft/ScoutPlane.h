// A single aircraft that flies to a place, circles there, and comes home when it is called back: a ship's seaplane
// (WaterAirforce), and what submarines let go (SubmarineAirforce). Every client flies them all by the server's orders;
// the one whose ship it is reports.
#pragma once
#include "battle/aircraft/AirGuns.h"
#include "battle/aircraft/AirUnit.h"
#include "battle/aircraft/AirforceController.h"
#include "battle/skills/SeaCircle.h"

class AudioSource;

class ScoutPlane : public AirUnit {
 public:
  ScoutPlane(ShipController& ship, EAirforceType type);
  ~ScoutPlane() override;
  static ScoutPlane& SeaplaneOf(ShipController& ship);                    // made when first asked for
  static ScoutPlane& SubmarineAircraft(ShipController& ship, int unit);   // the same
  static Weak<ScoutPlane> Of(int unit);   // also one that is aboard; none: nobody has it

  Weak<ShipController> Ship() const override { return mShip; }
  EAirforceType GetAirforceType() const override { return mType; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  bool IsUp() const override { return mState != AirforceState_InShip; }
  bool IsDie() const override { return mPlane->CurHp() <= 0; }
  List<float> Strength() const override { return {mPlane->HpAmount()}; }
  int HitPoints() const override { return int(mPlane->CurHp()); }
  int MaxHitPoints() const override { return int(mPlane->MaxHp()); }
  Weak<SceneObject> GetTransform() const override { return mPlane->GetTransform(); }
  glm::vec3 GetCenterPos() const override { return GetPosition(); }
  glm::vec3 GetBodyRotation() const override { return GetTransform()->Angles(); }
  void SetVisible(bool visible, bool fadeOut) override;
  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateHP(Weak<ActorController> hitter, float hp, bool isAimed);
  void OnDie() override;   // it falls
  void DoServerFire(Weak<ActorController> target) override { mGuns.FireAt(*this, target, true); }

  // Its flight. `scouts`: units across, what it sees from up there.
  EAirforceState State() const { return mState; }
  float Scouts() const { return mScouts; }                 // 0: nobody has said it yet
  glm::vec3 StartPlace() const;                            // where it is, or begins
  glm::vec3 WayPoint(glm::vec3 aim, float scouts) const;   // for the server, when it is to circle round `aim`
  void FlyTo(glm::vec3 from, glm::vec3 wayPoint, float scouts, bool isWhole = true);   // with full hit points
  void ReturnToShip();
  void Land();
  void CorrectPlace(glm::vec3 reported);   // by its own client
  bool IsHeld = false;                     // its captain has lost the connection: it waits

  void Step();
  bool IsGone() const { return !mShip || (mIsSpent && !mIsFalling); }   // nobody needs it any more

 private:
  struct Body : AirforceController {
    EAirforceType type = WaterAirforce;
    EAirforceType GetAirforceType() const override { return type; }
    bool IsTeam() const override;
    bool IsMainActor() const override;
    using AirforceController::DieDropUpdate, AirforceController::StartDieDrop;
    void SetWhole(float most) { mMaxHP = mCurHP = most; }
  };
  void SetState(EAirforceState state);
  void Fly(float seconds);
  glm::vec3 OnCircle(float angle) const;
  float Pace() const { return mType == WaterAirforce ? 0.1f : 0.2f; }   // radians of its circle a second
  void ShowZone();
  void Report();
  void LookForLand();
  void Fall();

  const Weak<ShipController> mShip;
  const EAirforceType mType;
  const Ref<Body> mPlane;
  EAirforceState mState = AirforceState_InShip;
  float mSpeed = 10, mSpeedHome = 100, mScouts = 0;   // units a second; units across, by the server's figures
  glm::vec3 mTarget{0}, mCentre{0};
  float mRadius = 25, mAngle = 0;   // of its circle; radians
  bool mCircles = false, mHasPassed = false, mHasToldLand = false, mIsFalling = false, mIsSpent = false;
  std::optional<glm::vec3> mReported;
  double mLastReport = -100;
  SeaCircle mZone;   // on the water
  Weak<AudioSource> mEngine;
  AirGuns mGuns;
  Attached mSmoke;
};
