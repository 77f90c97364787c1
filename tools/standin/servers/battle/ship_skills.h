// The skills that ships have: their uses and clocks, and what they give at a level and rank.
#pragma once
#include <limits>

#include "engine/lang.h"

struct StdSkill;
namespace PROTO_ARENA_LOGIC {
struct TSkillInfo;
struct TSM_INIT_WARSHIP;
}

namespace standin {
constexpr std::uint32_t kWithoutEnd = std::numeric_limits<std::uint32_t>::max();

struct SeaSkill {
  std::uint32_t id = 0, rank = 1, level = 1;
  std::uint32_t left = kWithoutEnd;   // uses
  double ready = 0;                   // by the battle's time
  float sooner = 0;                   // the share of each wait that its ship saves

  Row<StdSkill> Rules() const;    // none: there is no such skill
  int Type() const;               // ESkillType; -1: none
  bool IsFired() const;           // else it works all the time
  bool IsShown() const;           // to its captain: it has a button, or a mark of its own
  float Takes() const;            // seconds from one use to the next
  float Value(int place) const;   // of its rule's properties, from 1 on, as it has grown
  float Figure() const;           // the number that its text names, such as damage, as it has grown
  float Lasts() const;            // seconds of the buff that it gives; 0: it gives none
};
PROTO_ARENA_LOGIC::TSkillInfo InfoOf(const SeaSkill& skill, double now);

// What ships of her type can learn and fire, as those do it who have just learnt it.
List<SeaSkill> AllSkills(int ship);
List<SeaSkill> UsualSkills(int ship);                            // the first of them, for a captain who brings none
constexpr std::uint32_t kUsualLevel = 10;                        // of what a battle gives to somebody
void GiveSkills(PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP& message);   // the same, for who plays the server himself
SeaSkill WithUses(SeaSkill skill);   // that captains learn: the strongest ones can be used a few times only
}
