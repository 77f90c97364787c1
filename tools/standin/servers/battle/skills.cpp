// What captains' skills do: most change their own ship for a while, or the next enemy that she strikes.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/sea_battle.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
void SeaBattle::OnSkill(std::uint32_t index, std::uint32_t skill) {
  Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat()) return;
  Tell(PROTO_ARENA_SKILL::SM_SKILL_FIRE, {.skill_stdid = skill, .UnitIndex = index});
  const auto buff = GetMetaData<StdBuffer>(int(skill), false);   // it has the skill's number
  if (buff && buff->bad)
    ship->curse = skill;
  else if (buff)
    Give(*ship, skill, index);
}

void SeaBattle::OnStrike(std::uint32_t index, std::uint32_t target, std::uint32_t shell) {
  constexpr float kPart = 0.15f;   // of a fresh ship's strength
  Ship *by = mSea.Find(index), *victim = mSea.Find(target);
  if (!by || !victim || !victim->IsAfloat() || by->camp == victim->camp) return;
  Harm(*victim, by, victim->figures.hitPoints * kPart, 0, shell);
}
}
