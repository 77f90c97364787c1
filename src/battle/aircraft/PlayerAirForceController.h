// A bomber or torpedo bomber. It changes its place with the formation, dips towards the sea to attack, and may end as a
// dive into its target.
#pragma once
#include "battle/aircraft/GroupPlane.h"
#include "core/callback.h"

class PlayerAirForceController : public GroupPlane {
 public:
  enum AirForceFormationType { None = -1, CommonChange, ArcChange, FromSouToZeroToFinal, FromSouToFarToFinal, Max };
  using GroupPlane::GroupPlane;
  void UpdateNetPropertys(const FightProps& Props) override;
  void UpdateRuntimeNetPropertys(const FightProps& Props);   // during a flight: hit points and clocks stay
  glm::vec3 GetFireTargetPos() const override;               // of its group
  void StartFly(Weak<SceneObject> Anchor, glm::vec3 Slot, float Delay) override;
  void EndFly(glm::vec3 Place) override;
  void OnDie() override;
  void OnRevive(bool Init, int ReLiveType) override;

  // Attack runs: it dips, and the call comes at the lowest point.
  void TriggerFire(Callback Fire) { StartRun(), mFireCallback = std::move(Fire); }
  void TriggerDrop(Callback Drop) { StartRun(), mDropCallback = std::move(Drop); }
  void ClearCallBack();   // ends it
  float FireHeightOffset() const { return mFireHeightOffset; }
  static float FireCamCurve(float Time);   // how the camera dips with them

  // Formations: ChangeType is one of those above; Reset takes the last one again.
  void SetLocalPosition(glm::vec3 Slot, float Delay, int ChangeType, bool Reset) override;
  bool OtherSkillNotFinish = true;   // false: a change of formation or a skill still moves it

  void SetAIFlyData() { mCurHP = mMaxHP; }
  void SetDieToAttack(glm::vec3 Target) { mDieAttackPos = Target; }   // shot down, it dives there

 protected:
  void Follow(float seconds) override;
  void Fall() override;
  void Sunk() override { mDieAttackPos.reset(); }

 private:
  void StartRun() { mFireTime = 0, bReadyFire = true; }
  void UpdateRun(float seconds);
  void MoveToSlot(float seconds);
  float ArcHeight(float height, float seconds);
  bool bReadyFire = false;
  float mFireTime = 0, mFireHeightOffset = 0;   // of the run
  Callback mFireCallback, mDropCallback;
  float mForwardTime = 0.5f;   // seconds of level flight that are left
  float mRandom = 0;           // phase of its bobbing
  AirForceFormationType mFormationType = None;
  bool mIsSecondStep = false;
  float mMaxDis = 0, mMinHeight = 0, mChangeLocDelayTime = 0;
  std::optional<glm::vec3> mDieAttackPos;
};
