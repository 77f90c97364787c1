// Bombers and torpedo bombers of carriers. One button leads a group: out, down to attack, home. Its steps travel to all
// clients; what the planes drop comes back to their own client too, so that everyone sees the same weapons fall.
#pragma once
#include "battle/aircraft/air_types.h"
#include "battle/skills/WeaponSkill.h"
#include "battle/skills/skill_actions.h"
#include "battle/skills/weapon_groups.h"

class PlayerAirForceController;
class ShipAirforceManager;

struct AirforceGroupSkillAction : ActionBase {
  enum Step { TakesOff = 1, FliesHome, IsOnDeck, Attacks, Drops };
  int PlayerIndex = 0, SkillGroupID = 0, SkillIndex = -1, TorpedoFlyState = 0;   // the ship, the group's skill; a Step
  // Of each plane that drops: where, which way, the shell's number, and which one in the group
  List<glm::vec3> FirePos, TargetPos;
  List<std::int32_t> BulletGUIDs, FireSkillID;
  void DeclareFields(Fields& fields) override;
  void Execute(int index) override;
};

class TorpedoFlyGroupSkill : public WeaponGroupSkill {
 public:
  explicit TorpedoFlyGroupSkill(EAirforceType type = TorpedoAirforce) : WeaponGroupSkill({}), mType(type) {}
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void UpdateSkill() override;
  bool IsReady() const override;
  bool CanTrigger() const override { return IsRemote() || (IsReady() && CurCD() >= SkillCD() && !IsBroken()); }
  bool OnTriggerSkill(bool all) override;
  void ReloadSkill() override;   // it may attack once more before it flies home
  void Rearm();                  // the same, with new weapons for its planes
  // In the air only the next press waits; on deck the first plane that is loaded counts.
  float Numberator() const override;
  float Denominator() const override;
  float NumeratorPercent() const override;
  std::string WhatIsMissing() const override;
  std::string SkillName() const override;   // what the next press does
  std::string SkillIcon() const override;
  bool ShowsOtherWeapons() const;                                               // not while the other group is flown
  void UpdateCanAttackCount(std::uint32_t count) { mCanAttackCount = count; }   // the server says how often
  void TakeOff();                                                               // it lets them
  void ExecuteRemoteAction(const AirforceGroupSkillAction& action);

 private:
  using Action = AirforceGroupSkillAction;
  void Tell(Action::Step step) const;
  void Attack();
  void TellDrops();
  void GoHome(bool atOnce);
  bool MayAttack() const;
  bool TakesCamera();
  bool IsAnyoneNear() const;   // of the enemies
  enum class Next { TakeOff, Attack, GoHome };
  Next NextStep() const;
  Row<StdSkill> Texts() const;
  const EAirforceType mType;
  Weak<ShipAirforceManager> mGroup;
  std::uint32_t mCanAttackCount = 0;
  double mTookOff = -100, mWaitingTime = -100;     // by the clock; the last try to attack
  bool bGobackShip = false, bHaveAttack = false;   // the next press sends them home; they are on their way down
  bool bCheckAllDie = false;
  double mWasAway = -100;   // when the camera was last elsewhere
};
struct BomberFlyGroupSkill : TorpedoFlyGroupSkill {
  BomberFlyGroupSkill() : TorpedoFlyGroupSkill(BomberAirforce) {}
};

// What one plane drops
struct AirforceSkillAction {
  glm::vec3 FirePos{0}, FireDir{0};
  int BulletGUID = 0;
};

class AirforceDropSkill : public WeaponSkill {
 public:
  void UpdateSkill() override;
  bool IsReady() const override;
  bool CanTrigger() const override;
  bool IsBroken() const override;
  // Of a lost plane: until there is a new one
  float Numberator() const override;
  float Denominator() const override;
  float NumeratorPercent() const override;
  bool ShowHP() const override;
  float HpAmount() const override;
  bool HasOtherWeapons() const;                // those of the other group
  void ReloadSkill() override { Count = 1; }   // on deck it gets another one
  void Drop(const AirforceSkillAction& action);
  void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg) override;

 protected:
  void LoadSpecial() override;
  Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const override;   // of torpedo planes
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>&) override {}

 private:
  PlayerAirForceController& Plane() const;
  AirforceSkillAction mDrop;
};
