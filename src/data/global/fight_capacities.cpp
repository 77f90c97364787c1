// Adds up what counts for a ship.
#include "data/global/fight_capacities.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
using namespace PROTO_WARSHIP;

// Sums a ship's own points and the shared ones, which lie under her type or, for the parts named
// here, under 0.
static bool CountsForAll(std::uint32_t part) {
  return part == EFIGHT_CAPACITY_Title || part == EFIGHT_CAPACITY_HeadSkin || part == EFIGHT_CAPACITY_SpecialEffect;
}

std::uint32_t FightCapacities::GetShipTotalFightCapacity(std::uint32_t id) const {
  std::uint32_t total = 0;
  if (const Points* own = ShipCapacityDic.TryGet(id))
    for (auto& [part, points] : *own) total += points;
  const auto ship = GetMetaData<StdWarship>(int(id));
  for (auto& [part, shared] : ShipPublicCapacityDic) {
    // Without a row her type is unknown, and just her own points count.
    if (!ship || part == EFIGHT_CAPACITY_StarMap) continue;   // hers is known once ships wear star maps
    // Own 100 and 20 with a shared 5 make 125.
    if (const auto* points = shared.TryGet(CountsForAll(part) ? 0 : ship->type)) total += *points;
  }
  return total;
}
