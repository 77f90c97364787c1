/*
 * Works out what a skill is, how long it takes and how strong it is from table rows found by its
 * id, so a SeaSkill carries only its own state. AllSkills tries a run of ids for the ship's type,
 * and WithUses limits the hits that wait longest. UsualSkills shortens that list, and GiveSkills
 * puts it into a ship's message through InfoOf.
 */
#include "tools/standin/servers/battle/ship_skills.h"

#include "battle/skills/skill_types.h"
#include "data/tables/growth.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
Row<StdSkill> SeaSkill::Rules() const { return FindMetaData<StdSkill>(int(id)); }
int SeaSkill::Type() const { return Rules() ? Rules()->type : -1; }
bool SeaSkill::IsFired() const {
  constexpr int kFired = 2;
  return Rules() && Rules()->skill_type == kFired;
}
bool SeaSkill::IsShown() const {   // others that aren't fired only change figures
  return IsFired() || (Type() > ST_CommonSkill && Type() != ST_ActiveSkill);
}
float SeaSkill::Takes() const {
  return Rules() ? SkillLevelUpOrJinJieUtil::CalcSkillCD(*Rules(), int(level), int(rank)) * (1 - sooner) : 0;
}
float SeaSkill::Value(int place) const {
  const std::string group = Format("propid{0}", place);
  // A result of 0 is taken as "doesn't grow", and the plain parameter is read instead.
  const float grown = Rules() ? Grown(*Rules(), group, int(level), int(rank)) : 0;
  return grown != 0 || !Rules() ? grown : GrowthParameter(*Rules(), group, 1);   // one that doesn't grow
}
// Level and rank count from 1: with parameters 100, 10 and 50, level 3 and rank 2 give 100 + 20 +
// 50 = 170. A 0 would wrap round, as both are unsigned.
float SeaSkill::Figure() const {
  const auto row = Rules();
  return row ? row->Param1 + row->Param2 * float(level - 1) + row->Param3 * float(rank - 1) : 0;
}
float SeaSkill::Lasts() const {
  const auto buff = FindMetaData<StdBuffer>(int(id));
  return buff ? Grown(*buff, "Duration", int(level), int(rank)) / 1000 : 0;
}

// Times go out in milliseconds: ready at 12.5 and now 10 give a cd of 2500, and a moment already
// past gives 0.
TSkillInfo InfoOf(const SeaSkill& skill, double now) {
  return {.StdSkillID = skill.id,
          .StdSkillRank = skill.rank,
          .StdSkillLevel = skill.level,
          .cd = float(std::max(skill.ready - now, 0.) * 1000),
          .std_cd = std::uint32_t(std::lround(skill.Takes() * 1000)),
          .count_left = skill.left,
          .std_anger = std::uint32_t(skill.Rules() ? skill.Rules()->RageNeed : 0)};
}

SeaSkill WithUses(SeaSkill skill) {
  constexpr std::uint32_t kFew = 3;
  if (skill.Rules() && skill.Rules()->cd_par1 >= 60000) skill.left = kFew;
  return skill;
}

List<SeaSkill> AllSkills(int ship) {
  constexpr int kOfEachType = 12;
  List<SeaSkill> skills;
  const auto row = FindMetaData<StdWarship>(ship);
  for (int number = 1; row && number <= kOfEachType; ++number) {
    // Type 3 tries 20301 to 20312; ids without a row drop out, since IsFired is false for them.
    const SeaSkill skill{.id = std::uint32_t(20000 + 100 * row->type + number)};
    if (skill.IsFired() && IsServed(skill.Type())) skills.push_back(WithUses(skill));
  }
  return skills;
}
List<SeaSkill> UsualSkills(int ship) {
  constexpr std::size_t kMost = 5;
  List<SeaSkill> skills = AllSkills(ship);
  if (skills.size() > kMost) skills.resize(kMost);
  return skills;
}
void GiveSkills(TSM_INIT_WARSHIP& message) {
  for (const SeaSkill& skill : UsualSkills(int(message.Warship->StdWarShipID)))
    message.Skills.push_back(InfoOf(skill, 0));
}
}
