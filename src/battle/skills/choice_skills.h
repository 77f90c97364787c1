// Skills that let the player choose: another skill, or whom to save. The server tells what there is to choose from.
#pragma once
#include "battle/skills/CycleSkill.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_SELECT_INFO;
struct TSM_SKILL_SUMMON_INFO;
}

// Each use costs a layer; layers come back one by one.
class StageSelectOneFromMultipleSkill : public CycleSkill {
 public:
  void StageSelectSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SELECT_INFO& info);
  std::uint32_t SkillLayer = 0, SkillLayerMax = 0;
  float RecoverProgress() const;   // 0 to 1: of all layers

 protected:
  bool Allowed() const override { return SkillLayer > 0; }

 private:
  List<std::uint32_t> mTimes;   // milliseconds that each layer takes
  float mPassed = 0;            // seconds, at the last news
  float mLastProgress = 0;      // before them: it stays when they don't name a time for each layer
  double mNews = 0;
};

// Asks which ships there are to summon. Who closes the list can ask again.
class SelectSummonSkill : public CycleSkill {
 public:
  SelectSummonSkill() : CycleSkill({.moveButton = false, .hasClock = false}) {}
  void SetSummonSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SUMMON_INFO& info);

 protected:
  bool Allowed() const override { return mIsKnown && !mHasChosen; }
  void Fire() override;

 private:
  bool mIsKnown = false, mHasChosen = false;
};

// Raises a sunken friend nearby.
class SelectReviveSkill : public CycleSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void UpdateSkill() override;
  bool OnTriggerSkill(bool all) override;
  void SetSelectReviveSkill(float range) { mRange = range * 20; }   // told in steps of 20 units
  bool InMyArea(const ShipController& ship) const;
  const List<std::uint32_t>& Sunken() const { return mSunken; }   // friends that it reaches, by unit

 protected:
  bool Allowed() const override;

 private:
  float mRange = 0;   // units
  List<std::uint32_t> mSunken;
};
