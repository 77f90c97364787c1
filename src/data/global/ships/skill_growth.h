// The skills that players raise: what a step costs, how long they rest, and what commanders and runes make of them.
#pragma once
#include "data/global/items/cost.h"
#include "data/prices/steps.h"
#include "data/tables/growth.h"

struct StdRunes;
namespace PROTO_SKILL {
struct TSkillData;
}
namespace PROTO_SKILL_RUNES {
struct TRunesSlotInfo;
}

namespace SkillLevelUpOrJinJieUtil {
std::string CooldownText(const StdSkill& skill, int level, int rank);   // "Cooldown: 22s"; empty: it has none
std::string GetSkillRankResouce(std::uint32_t rank);                    // the sprite of its colour

Cost CostOfLevel(const StdSkill& skill, std::uint32_t level);   // from there to the next; learning costs as much as 1
Cost CostOfRank(const StdSkill& skill, std::uint32_t rank);
}

// A skill as the player has it. In battle it may be another one: a rune in its slot replaces it, and a commander of its
// type of ships can master it.
struct PlayerSkill {
  explicit PlayerSkill(int id);
  explicit operator bool() const { return bool(own); }   // false: the rules don't know it

  Row<StdSkill> own, used;                       // as it is learnt, and as it is in battle
  Ref<PROTO_SKILL::TSkillData> data;             // none: it isn't learnt
  Ref<PROTO_SKILL_RUNES::TRunesSlotInfo> slot;   // none: it isn't open
  Row<StdRunes> rune;                            // none: its slot is empty
  bool isMastered = false;

  int Level() const;   // 1 while it isn't learnt, and so the rank
  int Rank() const;
  bool IsActive() const;     // fired from a button
  bool IsLocked() const;     // the player can only buy it
  bool IsComplete() const;   // no level and no rank is left
  std::string About() const;
  std::string Kind() const;   // "Active"
  std::string Cooldown() const;
};

// Red points: an active skill of that type of ships can get its next rank. 0: of any type.
bool CanRankUpSkill(int shipType = 0);
bool CanRankUp(const PlayerSkill& skill);
