// Bombers and torpedo bombers of carriers. One button leads a group: out, down to attack, home. Each plane drops its own
// weapon, by a skill of its own.
#pragma once
#include "battle/aircraft/air_types.h"
#include "battle/skills/WeaponSkill.h"
#include "battle/skills/weapon_groups.h"

class AirforceController;
class ShipAirforceManager;

class TorpedoFlyGroupSkill : public WeaponGroupSkill {
 public:
  explicit TorpedoFlyGroupSkill(EAirforceType type = TorpedoAirforce) : WeaponGroupSkill({}), mType(type) {}
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool IsReady() const override;
  bool CanTrigger() const override { return IsRemote() || (IsReady() && CurCD() >= SkillCD() && !IsBroken()); }
  bool OnTriggerSkill(bool all) override;
  std::string SkillName() const override;   // what the next press does
  std::string SkillIcon() const override;
  void UpdateCanAttackCount(std::uint32_t Count) { mCanAttackCount = Count; }   // the server says how often

 private:
  enum class Next { TakeOff, Attack, GoHome };
  Next NextStep() const;
  void Attack();
  const EAirforceType mType;
  Weak<ShipAirforceManager> mGroup;
  std::uint32_t mCanAttackCount = 1;
  int mAttackedIn = 0;   // the flight
};
struct BomberFlyGroupSkill : TorpedoFlyGroupSkill {
  BomberFlyGroupSkill() : TorpedoFlyGroupSkill(BomberAirforce) {}
};

class AirforceDropSkill : public WeaponSkill {
 public:
  bool IsReady() const override;

 protected:
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells) override;

 private:
  AirforceController& Plane() const;
  void Drop(const PROTO_ARENA_LOGIC::ShellInfo& shell);
};
