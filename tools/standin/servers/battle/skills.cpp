// What captains' skills do. They show on their ship, or on the enemy that she hunts, for as long as the rules say;
// ships don't fight better for them here.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/sea_battle.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
void SeaBattle::OnSkill(std::uint32_t index, std::uint32_t skill) {
  Tell(PROTO_ARENA_SKILL::SM_SKILL_FIRE, {.skill_stdid = skill, .UnitIndex = index});
  const auto row = GetMetaData<StdBuffer>(int(skill), false);   // it has the skill's number
  Ship* ship = mSea.Find(index);
  if (!row || !ship || row->bad) return;
  const float seconds = row->Duration_par1 / 1000;
  ship->blessings[skill] = mSea.now + seconds;
  Tell(SM_ADDBUFF,
       {.UnitIndex = index,
        .buff =
            TBuffInfo{
                .id = skill, .stdid = skill, .dura = std::uint32_t(seconds * 1000), .sourceid = index, .pilecount = 1},
        .SourceIndex = index});
}

void SeaBattle::EndBlessings(Ship& ship) {
  for (auto one = ship.blessings.begin(); one != ship.blessings.end();) {
    const bool isOver = mSea.now >= one->second || !ship.IsAfloat();
    if (isOver) Tell(SM_DELBUFF, {.UnitIndex = ship.index, .id = one->first});
    one = isOver ? ship.blessings.erase(one) : std::next(one);
  }
}

void SeaBattle::OnStrike(std::uint32_t index, std::uint32_t target, std::uint32_t shell) {
  constexpr float kPart = 0.15f;   // of a fresh ship's strength
  Ship *by = mSea.Find(index), *victim = mSea.Find(target);
  if (!by || !victim || !victim->IsAfloat() || by->camp == victim->camp) return;
  Harm(*victim, by, victim->figures.hitPoints * kPart, 0, shell);
}
}
