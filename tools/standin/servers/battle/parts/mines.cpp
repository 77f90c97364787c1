#include "tools/standin/servers/battle/parts/mines.h"

#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kBlast = 15, kMineHarm = 0.2f;   // units; of a fresh ship's strength
constexpr std::uint32_t kRack = 1, kOfSkill = 2, kMineReach = 78, kFirstMine = 5000;
constexpr std::size_t kMostMines = 200;

const Words kMines{{CM_MINE_ATTACK, &Mines::OnRack}};
const SkillRows kMineSkills{{ST_QuZhuSpyWaterBombSkill,
                             OnPress(CM_SKILL_DETECTIVE_MINE_ATTACK, &Mines::OnSkill<TCM_SKILL_DETECTIVE_MINE_ATTACK>)},
                            {ST_QuZhuChainWaterBombSkill,
                             OnPress(CM_SKILL_DETONATE_MINE_ATTACK, &Mines::OnSkill<TCM_SKILL_DETONATE_MINE_ATTACK>)}};

void Mines::OnRack(Ship& ship, const TCM_MINE_ATTACK& ask) {
  for (auto& mine : ask.Shells) Lay(ship, *mine);
}

void Mines::Lay(Ship& ship, glm::vec2 place, std::uint32_t skill) {
  Lay(ship, {.StartPosition = Place{place}, .AttackPosition = Place{place}}, skill);
}
void Mines::Lay(Ship& ship, const ShellInfo& mine, std::uint32_t skill) {
  if (!IsPlace(mine.StartPosition) || mMines.size() >= kMostMines) return;
  const std::uint32_t unit = kFirstMine + mLaid++;
  ++ship.deeds[EReportField_MineAtk];
  mMines[unit] = {.owner = ship.index, .place = At(mine.StartPosition)};
  Tell(SM_INIT_MINE, {.ShipIndex = ship.index,
                      .UnitIndex = unit,
                      .props = {TFightProp{.id = kMineReach, .value = int(kBlast * 100)}},
                      .type = skill ? kOfSkill : kRack,
                      .skill_id = skill,
                      .Shell_info = mine});
  Tell(SM_APPEAR, {.Index = unit, .Position = mine.StartPosition});
}

void Mines::Step(float) {
  for (auto mine = mMines.begin(); mine != mMines.end();) {
    const auto [unit, laid] = *mine;
    Ship& owner = *mSea.Find(laid.owner);
    const auto victim = std::ranges::find_if(mSea.ships, [&](const Ship& ship) {
      return ship.camp != owner.camp && ship.IsAfloat() && glm::distance(ship.place, laid.place) < kBlast / 2;
    });
    if (victim == mSea.ships.end()) {
      ++mine;
      continue;
    }
    mine = mMines.erase(mine);
    Tell(SM_SETOFF_MINE, {.UnitIndex = unit});
    ++owner.deeds[EReportField_MineHit];
    mBattle.Harm({*victim, &owner, victim->figures.hitPoints * kMineHarm, kMine});
  }
}
}
