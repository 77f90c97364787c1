// An aircraft of a carrier's group. It stands on deck, leaves when its turn comes, keeps its place round the group's
// anchor, and dips towards the sea to attack. Places are x to the right of the anchor, z ahead of it.
#pragma once
#include "battle/aircraft/AirforceController.h"
#include "battle/projectiles/Attached.h"
#include "core/callback.h"
#include "engine/world/trail.h"

class ShipAirforceManager;

// Units down, at a moment of an attack: lowest at 1, up again at `ends`.
float AttackDip(float time, float ends);

class PlayerAirForceController : public AirforceController {
 public:
  PlayerAirForceController(ShipAirforceManager& Group, EAirforceType Type) : mGroup(&Group), mAirforceType(Type) {}
  EAirforceType GetAirforceType() const override { return mAirforceType; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  bool IsDie() const override { return bDie || bFlyDirty || mCurHP <= 0; }
  bool IsReady() const override { return bIsFlying && !IsDie(); }
  bool IsFlying() const override { return bIsFlying && !bDie; }
  bool IsAlive() const { return !IsDie(); }
  bool IsCDReady() const override;
  ShipAirforceManager& Group() const { return *mGroup; }
  void UpdateNetPropertys(const FightProps& props) override;
  glm::vec3 GetFireDirection() const override;   // the group's way
  glm::vec3 GetFireTargetPos() const override;   // where its bomb is to fall

  void StartFly(Weak<SceneObject> anchor, glm::vec3 slot, float delay);   // delay: seconds that it still stands on deck
  void SetAirforcePosition(Weak<SceneObject> anchor, glm::vec3 place, glm::vec3 slot);   // it is up already
  void EndFly();                                                                         // on deck again
  void UpdateFlyOffset(glm::vec2 Offset) { mFlyOffset = Offset; }   // how the group is steered: it banks
  // When it is low
  void TriggerFire(Callback Fire) {
    mFireTime = 0;
    bReadyFire = true;
    mFireCallback = std::move(Fire);
  }
  void TriggerDrop(Callback Drop) {
    mFireTime = 0;
    bReadyFire = true;
    mDropCallback = std::move(Drop);
  }

  // To another place in the formation: straight, in an arc, through the middle, or from far behind
  enum AirForceFormationType { None = -1, CommonChange, ArcChange, FromSouToZeroToFinal, FromSouToFarToFinal };
  void SetLocalPosition(glm::vec3 slot, float delay, int changeType, bool reset);
  bool OtherSkillNotFinish = true;   // false while that, or something that the group throws, keeps it busy

  void OnDie() override;
  void OnRevive(bool init, int reLiveType) override;   // on deck; the server says when
  void OwnerShipReliveResetReliveCD() { mReliveTime = ReliveCD; }
  void SetDieToAttack(glm::vec3 place) { mDieAttackPos = place; }   // it doesn't fall: it throws itself down there

 protected:
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  void StandOnDeck();
  void LeaveDeck();
  void Follow(float seconds);
  void ChangePlace(float seconds);
  float Arc(float seconds);
  float Dip(float seconds);
  void ShowTrail(bool isShown);
  void Fall();
  const Weak<ShipAirforceManager> mGroup;
  const EAirforceType mAirforceType;
  Weak<SceneObject> mAnchor;                // while it flies with the group
  glm::vec3 mLocPos{0}, mChangeLocPos{0};   // its place, and where to it changes that
  AirForceFormationType mAirforceFormationType = None;
  bool mIsSecondStep = false;
  float mChangeLocDelayTime = 0, mMaxDis = 0, mArc = 0;   // seconds; of the way; units down
  float mApart = 1;                                       // times the usual distances
  glm::vec2 mFlyOffset{0};
  bool bIsFlying = false, mIsOnDeck = true, mIsFalling = false;
  bool bFlyDirty = false;                   // lost in this flight: it waits until its group has landed
  float mDelayTime = 0, mForwardTime = 0;   // seconds on deck, then of level flight
  float mRandomValue = 1, mRandom = 0;      // how eager it is; phase of its bobbing
  bool bReadyFire = false;
  float mFireTime = 0;   // of an attack: at 1 it is lowest, at 2 it is over
  Callback mFireCallback, mDropCallback;
  std::optional<glm::vec3> mDieAttackPos;
  Attached mSmoke;
  Weak<Trail> mTrail;
};
