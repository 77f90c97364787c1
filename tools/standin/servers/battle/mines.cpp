// Mines of captains' ships: they lie where they were laid, until an enemy comes near.
#include <ranges>

#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// The blast is told to clients as 1500, a hundred times the units, while a mine goes off for ships
// nearer than half of it, 7.5 units.
constexpr float kBlast = 15, kMineHarm = 0.2f;   // units; of a fresh ship's strength
constexpr std::uint32_t kRack = 1, kOfSkill = 2, kMineReach = 78, kFirstMine = 5000;
constexpr std::size_t kMostMines = 200;

void SeaBattle::OnMine(std::uint32_t index, const ShellInfo& mine, std::uint32_t skill) {
  Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat() || !mine.StartPosition) return;
  const Coordinate3D& at = *mine.StartPosition;
  // The sum is finite only if both coordinates are, so one test keeps out a bad value in either.
  // It comes before a number is taken, so a refused mine uses none up.
  if (!std::isfinite(at.px + at.pz) || mMines.size() >= kMostMines) return;
  const std::uint32_t unit = kFirstMine + mMinesLaid++;
  ++ship->deeds[EReportField_MineAtk];
  mMines[unit] = {.owner = index, .place = {at.px, at.pz}};
  Tell(SM_INIT_MINE, {.ShipIndex = index,
                      .UnitIndex = unit,
                      .props = {TFightProp{.id = kMineReach, .value = int(kBlast * 100)}},
                      .type = skill ? kOfSkill : kRack,
                      .skill_id = skill,
                      .Shell_info = mine});
  Tell(SM_APPEAR, {.Index = unit, .Position = mine.StartPosition});
}

void SeaBattle::WatchMines() {
  for (auto mine = mMines.begin(); mine != mMines.end();) {
    // Copied, not referred to: the entry is erased below, before its unit and place in the fight
    // are done with.
    const auto [unit, laid] = *mine;
    Ship& owner = *mSea.Find(laid.owner);
    // The first such ship in the fleet's order, not the nearest. Ships of the owner's own camp
    // pass unharmed.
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
    // A fifth of her full strength, whatever she has left: 2000 for a ship of 10000.
    Harm(*victim, &owner, victim->figures.hitPoints * kMineHarm, 0, 0, kMine);
  }
}
}
