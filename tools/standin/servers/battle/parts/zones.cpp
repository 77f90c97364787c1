/*
 * Gives each zone's buff, once a second, to the ships inside that lack it, and tells when a zone
 * has ended; Add sets the time when it begins, and the ends told are kept for TellState to repeat.
 */
#include "tools/standin/servers/battle/parts/zones.h"

namespace standin {
const Joins<Zones> kZones;

std::uint32_t Zones::Add(Zone zone) {
  const double begins = mSea.now + zone.falls / 1000.;
  mZones[mNext] = {begins, std::move(zone)};
  return mNext++;
}

void Zones::EachSecond() {
  for (auto entry = mZones.begin(); entry != mZones.end();) {
    const auto& [begins, zone] = entry->second;
    const Ship& by = *mSea.Find(zone.by);
    for (Ship& ship : mSea.ships)
      if (mSea.now >= begins && ship.IsAfloat() && (ship.camp == by.camp) == zone.helps &&
          glm::distance(ship.place, zone.centre) < zone.radius && !ship.buffs.contains(zone.buff.id))
        Give(ship, zone.buff, by);
    const bool isOver = mSea.now >= begins + zone.lasts;
    if (isOver && zone.end) {
      // Copies end and unit, since the entry is erased below while mEnds lives on.
      mEnds.push_back([end = zone.end, unit = entry->first] { end(unit); });
      mEnds.back()();
    }
    entry = isOver ? mZones.erase(entry) : std::next(entry);
  }
}
// His line may have been lost as they ended. To others it is no news.
void Zones::TellState(const SeaCaptain&) {
  for (const auto& end : mEnds) end();
}
}
