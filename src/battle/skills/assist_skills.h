// What drops on one ship from above: help or harm for her, and chains that tie her up.
#pragma once
#include "battle/skills/charge_skills.h"
#include "battle/skills/locked_skills.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_DEATH_CHAIN_TARGET;
struct TSM_SKILL_FRIENDLYASSIST_INFO;
}

// Charges buy a time of support. While it lasts each press sends a signal shell at the locked ship, friend or foe.
class KestrovaneSkill : public LockedSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_FRIENDLYASSIST_INFO& info);
  std::string SkillName() const override;
  bool OnTriggerSkill(bool all) override;
  bool Status() const { return mIsOn; }
  std::uint32_t CurBeans = 0, MaxBeans = 0, CostBeans = 0;
  float BeansCD() const { return CurBeans < MaxBeans ? mNext.Left() : 0; }   // seconds until the next charge
  float RecoverProgress() const;                                             // 0 to 1
  float EffectTime() const { return mIsOn ? mEffect.Left() : 0; }            // seconds of support that are left,
  float EffectTimeMax() const { return mEffect.Whole(); }

 protected:
  bool Allowed() const override;
  void Ask(const PROTO_ARENA_SKILL::ShellInfo& shell, std::uint32_t target) const override;
  Row<StdBullet> BulletAt(const ShipController& target) const override;
  void Prepare(HomingBullet& bullet, const ShipController& target) const override;

 private:
  void LockRange(float range) const;   // 0: as far as she can
  bool mIsOn = false;
  ReportedTime mNext, mEffect;
};

class DeathChainSkill : public LockedSkill {
 public:
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_DEATH_CHAIN_TARGET& attack);

 protected:
  bool Allowed() const override;
  void Fire() override;
  void Ask(const PROTO_ARENA_SKILL::ShellInfo&, std::uint32_t) const override {}
  Row<StdBullet> BulletAt(const ShipController& target) const override;
  void Prepare(HomingBullet& bullet, const ShipController& target) const override;
};
