/*
 * Counts the seconds of air that a submarine has used, not those she has left, so a ship without
 * an entry is full. Once a second the count rises while she is dived and falls by up to 2 on the
 * surface, and what remains is told in milliseconds. When the count reaches her whole diving time,
 * she is brought up.
 */
#include "tools/standin/servers/battle/parts/air.h"

#include "battle/control/fight_flags.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
const Joins<Air> kAir;

static float Whole(const Ship& ship) {   // seconds; 0: she can't dive
  const auto time = ship.figures.props.find(AtSea::DivingTime);
  return time == ship.figures.props.end() ? 0 : float(time->second) / AtSea::DivingTime.divisor;
}

void Air::TellLeft(const Ship& ship) {
  const float left = std::max(Whole(ship) - mUsed[ship.index], 0.f);
  Tell(SM_UPDATE_DIVE_TIME, {.UnitIndex = ship.index, .DiveTime = std::uint32_t(left * 1000)});
}
void Air::Fill(Ship& ship, float seconds) {
  float& used = mUsed[ship.index];
  if (used <= 0) return;
  used = std::max(used - seconds, 0.f);
  TellLeft(ship);
}

void Air::FillShare(Ship& ship, float share) { Fill(ship, share * Whole(ship)); }

void Air::EachSecond() {
  constexpr float kFills = 2;   // seconds of air in each on the surface
  for (Ship& ship : mSea.ships) {
    if (!ship.IsAfloat() || Whole(ship) <= 0) continue;
    if (!ship.isDived) {
      Fill(ship, kFills);
      continue;
    }
    // With 60 seconds of air, a ship with this flag has used it up after 30.
    mUsed[ship.index] += ship.flags.contains(kSuperDeepDiving) ? 2 : 1;
    TellLeft(ship);
    if (mUsed[ship.index] < Whole(ship)) continue;
    ship.isDived = false;
    Tell(SM_DIVE, {.UnitIndex = ship.index, .Dive = false});
  }
}
}
