/*
 * Strips wait in a list with the time when they are down, and Step handles those that are due:
 * mines below are cleared first, then enemies are harmed. A strip counts as one shot when it is
 * dropped and as one hit at most, however many ships it harms. The ship that dropped it must still
 * be found by her index then.
 */
#include "tools/standin/servers/battle/parts/bombs.h"

#include "data/global/records.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/tally.h"

namespace standin {
const Joins<Bombs> kBombs;

void Bombs::Drop(const Strip& strip, double seconds) {
  mFalling.push_back({mSea.now + seconds, strip});
  ++mSea.Find(strip.by)->deeds[LinesOf(strip.kind).shots];
}

static bool IsBelow(const Strip& strip, glm::vec2 place, float room = 0) {
  const glm::vec2 off = place - strip.centre, along = Ahead2(strip.heading);
  return std::abs(glm::dot(off, along)) < strip.half.y + room &&
         std::abs(glm::dot(off, {along.y, -along.x})) < strip.half.x + room;
}

void Bombs::Step(float) {
  const auto isDown = [&](const auto& bombs) { return mSea.now >= bombs.first; };
  for (const auto& [due, strip] : Where(mFalling, isDown)) {
    Ship* by = mSea.Find(strip.by);
    mBattle.The<Mines>().Clear(*by, [&](glm::vec2 place) { return IsBelow(strip, place); });
    bool hits = false;
    // Ships get a margin of a quarter of their length: one 40 units long is hit up to 10 units
    // outside the strip.
    for (Ship& ship : mSea.ships)
      if (ship.IsAfloat() && ship.camp != by->camp && IsBelow(strip, ship.place, ship.figures.length / 4)) {
        mBattle.Harm({ship, by, strip.damage, strip.kind});
        hits = true;
      }
    by->deeds[LinesOf(strip.kind).hits] += hits;
  }
  std::erase_if(mFalling, isDown);
}
}
