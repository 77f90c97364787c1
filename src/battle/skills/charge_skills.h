// Commanders' skills that run on charges. The server counts them; here their clocks run on between its reports.
#pragma once
#include "battle/skills/CycleSkill.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_IMPULSEENERGY_INFO;
struct TSM_SKILL_SPECIAL_SHELL_INFO;
}

constexpr float kLongPassed = 1e6f;   // seconds: their clocks don't matter meanwhile

// Counts whole seconds down from the server's last report.
class ReportedTime {
 public:
  void Report(std::uint32_t milliseconds);
  float Left() const;
  float Whole() const { return mSeconds; }

 private:
  float mSeconds = 0;
  double mReported = 0;
};

// Loads special shells, and can't be used again while any are left.
class TessarinoSkill : public CycleSkill {
 public:
  TessarinoSkill() : CycleSkill({.moveButton = false, .hasEffect = true}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SPECIAL_SHELL_INFO& info);
  std::uint32_t LastCount = 0;
  bool AutoComputeState() const { return LastCount > 0; }
  float NextCDTime() const { return AutoComputeState() ? mActive.Left() : 0; }   // seconds until the shells are void
  float NextTimeAll() const { return mActive.Whole(); }
  float CurCD() const override { return AutoComputeState() ? kLongPassed : CycleSkill::CurCD(); }

 protected:
  bool Allowed() const override { return !AutoComputeState(); }

 private:
  ReportedTime mActive;
};

// While its energy lasts each use costs a charge and needs no time to cool down.
class RavensholtSkill : public CycleSkill {
 public:
  RavensholtSkill() : CycleSkill({.moveButton = false, .hasEffect = true}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_IMPULSEENERGY_INFO& info);
  std::uint32_t CurBeans = 0, MaxBeans = 0, BeansCDMax = 0;   // the last: seconds that a charge takes
  bool EnergyState = false;
  float BeansCDTime() const { return EnergyState ? mNext.Left() : 0; }   // until the next charge
  float RecoverProgress() const;                                         // 0 to 1
  float CurCD() const override { return EnergyState ? kLongPassed : CycleSkill::CurCD(); }
  bool OnTriggerSkill(bool all) override;
  void ResetSkill() override;

 protected:
  bool Allowed() const override { return !EnergyState || CurBeans > 0; }

 private:
  ReportedTime mNext;
};
