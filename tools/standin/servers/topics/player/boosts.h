// What raises something ashore: what battles pay and burn, how many a fleet takes. Whoever counts asks:
//   Raised(fleet, Boost::FleetPlaces, 50)
// Each source answers beside its feature: `const Boosts kSciences{RaisedBySciences};`
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
enum class Boost {
  // By so many per cent. The first ones are numbered as StdItem_Buff.value_type, all as StdSLGEffect.EffectType.
  Experience = 1,
  Gold,
  Honour,
  Fuel,       // that battles save
  Learning,   // in the port's academy
  Luck,       // rare prizes of a fleet's wheel
  // Convoys, and the war on the world map
  EscortStrength = 11,
  EscortTime,
  Cargo,
  RaidRisk,
  RaidedPay,
  EscortPay,
  WarAttack = 21,
  WarStrength,
  JointAttack,
  Stations,   // how well teams defend their place
  MapSpeed,
  Recovery,
  GatherTime,
  OilYield = 31,
  StationYield,
  OccupyReward,
  Merit = 41,
  Stipend,
  Research,
  PortWork,
  // By so many
  FleetPlaces = 101,
  FleetReserves,
  Escorts,   // a day, as the next two
  DailyFuel,
  WarOrders,
  // VIP levels: shops/recipes/recharge.py
  WarFunds,   // a day, as the next one
  FuelPurchases,
  Friends,
  BuildQueues   // in the home port
};
struct Boosts {
  explicit Boosts(int (*by)(Room&, Boost));
};
std::uint32_t Raised(Room& room, Boost kind, std::uint32_t base);
std::uint32_t PercentOf(Room& room, Boost kind);                     // of all sources
std::uint32_t Lowered(Room& room, Boost kind, std::uint32_t base);   // what takes less time, or comes less often

// Items that boost for a while
void StartBoost(Room& room, std::uint32_t stdItemId, std::uint32_t count);
std::int64_t BoostEnd(Room& room, std::uint32_t stdItemId);   // in the past: it doesn't run
}
