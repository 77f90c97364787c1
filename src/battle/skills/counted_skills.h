// Skills that are paid for with what the server counts: charges, merit, spirit, rage, a reserve of hit points. The
// client mirrors the counts; only their clocks run on between the server's reports.
#pragma once
#include "battle/skills/charge_skills.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_COW_BEANS_INFO;
struct TSM_SKILL_GHOST_HUNTER_INFO;
struct TSM_SKILL_PROMOTE_INFO;
struct TSM_SKILL_RABBIT_ARMYSOUL_INFO;
struct TSM_SKILL_SECONDSTAGE_INFO;
}

// Asks for its counts once the battle has begun.
class CountedSkill : public CycleSkill {
 public:
  using CycleSkill::CycleSkill;
  void UpdateSkill() override;

 protected:
  virtual void AskForCounts() const {}

 private:
  bool mHasAsked = false;
};

// A torpedo that nobody sees, from a dived submarine.
class GhostHunterSkill : public CountedSkill {
 public:
  GhostHunterSkill() : CountedSkill({.fireFirst = true, .moveButton = false, .askOwner = false}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_GHOST_HUNTER_INFO& info);
  std::uint32_t CurrentBeans = 0, MaxBeans = 0;
  float BeanCD() const { return CurrentBeans < MaxBeans ? mNext.Left() : 0; }   // seconds until the next charge
  float RecoverProgress() const;                                                // 0 to 1

 protected:
  void AskForCounts() const override;
  bool Allowed() const override;
  void Fire() override;

 private:
  float Period() const;   // seconds that a charge takes
  ReportedTime mNext;
};

class MadoxSonSkill : public CountedSkill {
 public:
  MadoxSonSkill() : CountedSkill({.fireFirst = true, .moveButton = false, .askOwner = false}) {}
  void SetInfo(const PROTO_ARENA_SKILL::TSM_SKILL_COW_BEANS_INFO& info);
  std::uint32_t CurrentBeans = 0, CostBeans = 0, MaxBeans = 0;

 protected:
  void AskForCounts() const override;
  bool Allowed() const override { return CurrentBeans > 0 && CurrentBeans >= CostBeans; }
  std::string Hint() const override;
};

// Hits earn merit; enough of it, and she is promoted.
class PromoteSkill : public CountedSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_PROMOTE_INFO& info);
  std::uint32_t CurLayers = 0, MaxLayers = 0, CurHitNum = 0;
  float UseCD() const { return mUse.Left(); }    // seconds until it can be used again,
  float UseMaxCD() const { return mUseMaxCD; }   // of so many
  std::string WhatIsMissing() const override;

 protected:
  void AskForCounts() const override;
  void Fire() override;

 private:
  ReportedTime mUse;
  float mUseMaxCD = 0;
};

// Sunk enemies leave spirit. It can't be used again while it works.
class RabbitArmysoulSkill : public CycleSkill {
 public:
  RabbitArmysoulSkill() : CycleSkill({.hasEffect = true}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_RABBIT_ARMYSOUL_INFO& info);
  std::uint32_t CurSoul = 0, CurCostSoul = 0, MaxSoul = 0;
  float ActiveTimeCd() const { return mActive.Left(); }
  float ActiveTime() const { return mActive.Whole(); }
  bool OnTriggerSkill(bool all) override { return ActiveTimeCd() <= 0 && CycleSkill::OnTriggerSkill(all); }

 protected:
  bool Allowed() const override { return MaxSoul > 0 && CurSoul >= CurCostSoul; }
  std::string Hint() const override;

 private:
  ReportedTime mActive;
};

// The server may open a second stage for a while: then it can be used once more.
class SencondStageSkill : public CycleSkill {
 public:
  SencondStageSkill() : CycleSkill({.moveButton = false}) {}
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SECONDSTAGE_INFO& info);
  std::string SkillName() const override;
  bool IsReady() const override;
  float SurplusTime() const;                           // seconds of the second stage
  float MaxLiveTime() const { return mMaxLiveTime; }   // of so many

 private:
  std::uint32_t mEndTime = 0;   // Unix seconds
  float mMaxLiveTime = 0;
};

// Stores a part of the damage, and gives it back as hit points when it is opened.
class ReserveHPSkill : public CycleSkill {
 public:
  ReserveHPSkill() : CycleSkill({.hasEffect = true}) {}
  std::uint32_t MaxBlood = 0, BloodValue = 0;
  bool OnTriggerSkill(bool all) override;
};

// Damage feeds her rage. With enough of it she hunts one enemy down, until she is told to stop.
class MadoxSkill : public CycleSkill {
 public:
  MadoxSkill() : CycleSkill({.fireFirst = true, .moveButton = false, .askOwner = false}) {}
  std::uint32_t MadValue = 0, MaxMadValue = 0, TargetIndex = 0;
  bool IsOn = false;

 protected:
  bool Allowed() const override;
  std::string Hint() const override;
  void Fire() override;
};
