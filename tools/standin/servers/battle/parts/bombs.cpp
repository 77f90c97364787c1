#include "tools/standin/servers/battle/parts/bombs.h"

namespace standin {
const Joins<Bombs> kBombs;

void Bombs::Drop(const Strip& strip, double seconds) { mFalling.push_back({mSea.now + seconds, strip}); }

static bool IsBelow(const Strip& strip, const Ship& ship) {
  const glm::vec2 off = ship.place - strip.centre, along = Ahead2(strip.heading);
  const float room = ship.figures.length / 4;
  return std::abs(glm::dot(off, along)) < strip.half.y + room &&
         std::abs(glm::dot(off, {along.y, -along.x})) < strip.half.x + room;
}

void Bombs::Step(float) {
  const auto isDown = [&](const auto& bombs) { return mSea.now >= bombs.first; };
  for (const auto& [due, strip] : List<std::pair<double, Strip>>(mFalling))
    for (Ship& ship : mSea.ships) {
      Ship* by = mSea.Find(strip.by);
      if (mSea.now >= due && ship.IsAfloat() && ship.camp != by->camp && IsBelow(strip, ship))
        mBattle.Harm({ship, by, strip.damage, kBomber});
    }
  std::erase_if(mFalling, isDown);
}
}
