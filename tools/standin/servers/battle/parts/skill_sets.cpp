/*
 * Splits a ship's skills into teams and lets only the open team be pressed. The teams are read
 * from her skills once, when they are first needed; after that only the index of the open one
 * changes. Skills::Use asks Allows before it spends anything. A press of the skill that swaps
 * teams applies its buff first and then opens the next team, and clients are sent the whole set of
 * button swaps, as they also are at the start.
 */
#include "tools/standin/servers/battle/parts/skill_sets.h"

#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
const SkillRows kSkillSets{{ST_AllRoundGod, OnPress(&SkillSets::Attack), AtStart(&SkillSets::TellOpen)}};

bool ChangesSets(const SeaSkill& skill) {
  constexpr int kOfTwoSets = 10;   // Skill_Origin
  return skill.Type() == ST_AllRoundGod || (skill.Rules() && skill.Rules()->Skill_Origin == kOfTwoSets);
}
// Only skills that are fired can belong to a team. Those with 0 are open whichever team is chosen.
static int TeamOf(const SeaSkill& skill) {   // 0: nobody learns it
  const auto rules = skill.Rules();
  return rules && rules->Skill_Source == ESkillSource_Skill && skill.IsFired() ? rules->skill_team : 0;
}

// The entry is filled only when it is new, so a skill that comes to her later brings no further
// team. Teams stand in the order of their first skill in her list, without doubles, and without a
// skill that changes sets the list stays empty.
auto SkillSets::Of(const Ship& ship) -> Sets& {
  const auto [found, isNew] = mSets.try_emplace(ship.index);
  Sets& sets = found->second;
  if (isNew && std::ranges::any_of(mBattle.The<Skills>().Of(ship), ChangesSets))
    for (const SeaSkill& skill : mBattle.The<Skills>().Of(ship))
      if (const int team = TeamOf(skill); team && !sets.teams.Contains(team)) sets.teams.push_back(team);
  return sets;
}
List<std::uint32_t> SkillSets::SkillsOf(const Ship& ship, int team) {
  List<std::uint32_t> skills;
  for (const SeaSkill& skill : mBattle.The<Skills>().Of(ship))
    if (TeamOf(skill) == team) skills.push_back(skill.id);
  return skills;
}

bool SkillSets::Allows(Ship& ship, const SeaSkill& skill) {
  const Sets& sets = Of(ship);
  const int team = TeamOf(skill);
  // Fewer than two teams means there is nothing to choose between, so every skill passes; this
  // also keeps an empty list from being indexed.
  return sets.teams.size() < 2 || !team || team == sets.teams[sets.open];
}
void SkillSets::Change(Ship& ship, SeaSkill& by) {
  Sets& sets = Of(ship);
  // With two teams the index goes 0, 1, 0; the test also keeps the modulo from dividing by zero.
  if (sets.teams.size() > 1) sets.open = (sets.open + 1) % sets.teams.size();
  TellOpen(ship, by);
}

// Places belong to the first team. What the other one has more than that gets places of its own, which empty again.
void SkillSets::TellOpen(Ship& ship, SeaSkill& by) {
  const Sets& sets = Of(ship);
  if (sets.teams.size() < 2) return;
  const List<std::uint32_t> first = SkillsOf(ship, sets.teams[0]), second = SkillsOf(ship, sets.teams[1]);
  const List<std::uint32_t>& open = sets.open ? second : first;
  TSM_SKILL_SWAP_SKILL message{.time = Now(), .skill_stdid = by.id, .UnitIndex = ship.index};
  const auto place = [&](std::uint32_t whose, std::uint32_t skill) {
    message.swapskill.push_back(TSWAPSKILL{.skill_stdid = whose, .skill_stdid_swap = skill});
  };
  // If the first team is 1, 2 and the second 5, 6, 7, the second being open gives 1 to 5, 2 to 6
  // and 7 to 7. With the first open it is 1 to 1, 2 to 2 and 7 to 0, which empties the extra
  // place.
  for (std::size_t i = 0; i < std::max(first.size(), second.size()); ++i)
    place(i < first.size() ? first[i] : second[i], i < open.size() ? open[i] : 0);
  for (std::size_t i = 0; i < std::min(first.size(), second.size()); ++i)   // where clients show them at first
  {
    place(second[i], second[i]);
    place(second[i], 0);
  }
  place(first[0], open[0]);   // the last one tells them which team is open
  Tell(SM_SKILL_SWAP_SKILL, message);
}
}
