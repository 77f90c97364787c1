#include "tools/standin/servers/battle/parts/skills.h"

#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
const Words kSkills{{CM_SKILL_FIRE, &Skills::OnFire}};

static std::map<int, PressCall>& AllRows() {
  static std::map<int, PressCall> rows;
  return rows;
}
void AddSkillRow(int type, PressCall press) {
  if (!AllRows().emplace(type, std::move(press)).second)
    throw GameError(Format("two answers to skills of type {0}", type));
}
int TypeOf(std::uint32_t skill) {
  const auto row = GetMetaData<StdSkill>(int(skill), false);
  return row ? row->type : -1;
}

void Skills::OnFire(Ship& ship, const TCM_SKILL_FIRE& press) {
  const std::uint32_t skill = press.skill_stdid;
  Tell(SM_SKILL_FIRE, {.skill_stdid = skill, .UnitIndex = ship.index});
  const auto row = AllRows().find(TypeOf(skill));
  row == AllRows().end() ? Apply(ship, skill) : row->second(mBattle, ship, skill);
}

void Skills::Apply(Ship& ship, std::uint32_t skill) {
  const auto buff = GetMetaData<StdBuffer>(int(skill), false);
  if (buff && buff->bad)
    mCurses[ship.index] = skill;
  else if (buff)
    Give(ship, skill, ship);
}
void Skills::OnStruck(Ship& victim, Ship& by, int) {
  if (const auto curse = mCurses.extract(by.index)) Give(victim, curse.mapped(), by);
}
}
