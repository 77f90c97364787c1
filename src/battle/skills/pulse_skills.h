// Shells that the server lets a ship fire for a while: pulses, and the shock of a chain. One skill opens that time; its
// shells have a skill of their own, or are fired by further presses.
#pragma once
#include "battle/skills/AimedSkill.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_DEATH_CHAIN_RNAGE_ATK;
struct TSM_SKILL_DEATH_CHAIN_RNAGE_INFO;
struct TSM_SKILL_EMP_ATTACK;
struct TSM_SKILL_EMP_INFO;
}

struct PulseMode {   // as the server last told it
  bool isOn = false;
  std::uint32_t shellMax = 0, shellCount = 0;
  float radii = 0;   // hundredths of a unit
};

class EMPActiveSkill : public CycleSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_EMP_INFO& info);
  const PulseMode& Mode() const { return mMode; }
  float EffectTime() const;   // seconds of it that are left,
  float EffectTimeMax() const { return mSeconds; }
  bool CanTrigger() const override { return CycleSkill::CanTrigger() && (IsRemote() || !mMode.isOn); }

 protected:
  bool Allowed() const override;

 private:
  PulseMode mMode;
  float mSeconds = 0;
  double mSince = 0;
};

class EMPAttackSkill : public CycleSkill {
 public:
  EMPAttackSkill() : CycleSkill({.fireFirst = true}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_EMP_INFO& info);
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_EMP_ATTACK& attack);
  const PulseMode& Mode() const { return mMode; }
  bool CanTrigger() const override { return CycleSkill::CanTrigger() && (IsRemote() || mMode.isOn); }

 protected:
  bool Allowed() const override;
  void Fire() override;
  virtual int AskedFor() const { return ST_EMPActiveSkill; }   // the skill that the server knows them by

 private:
  PulseMode mMode;
};

// A boss fires them whenever it likes.
class EmpBossMissileAttackSkill : public EMPAttackSkill {
 public:
  bool CanTrigger() const override { return CycleSkill::CanTrigger(); }

 protected:
  bool Allowed() const override { return true; }
  int AskedFor() const override { return ST_EMPBossAttackSkill; }
};

// The first press asks for time to aim, the next fires.
class DeathChainAOEAttackSkill : public CycleSkill {
 public:
  DeathChainAOEAttackSkill() : CycleSkill({.fireFirst = true}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_DEATH_CHAIN_RNAGE_INFO& info);
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_DEATH_CHAIN_RNAGE_ATK& attack);
  std::string SkillName() const override;
  bool OnTriggerSkill(bool all) override;
  void ResetSkill() override;
  float EffectTime() const;   // seconds that are left to aim,
  float EffectTimeMax() const { return mSeconds; }

 protected:
  void Fire() override;

 private:
  bool mIsAiming = false;
  float mSeconds = 0;
  double mSince = 0;
};
