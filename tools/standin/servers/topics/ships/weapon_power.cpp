// Compares it with the first of its kind.
#include "tools/standin/servers/topics/ships/weapon_power.h"

#include <cmath>

#include "data/gains/AProperty.h"
#include "data/tables/queries.h"
#include "tables/StdWeapon.h"

// Rates a weapon by its first figure divided by its reload time, on a scale where the one-star
// weapon of the same type and ship type has 1200 at rank 1 and level 1.
static float HarmOf(const Row<StdWeapon>& weapon, std::uint32_t rank, std::uint32_t level) {   // its first figure
  const AProperty figures(weapon, rank, level);
  const auto harm = figures.GetPropDetail(0);
  float seconds = 1;
  // The last of these that the weapon has sets the divisor; with none of them it stays 1.
  for (const int reload : {30, 31, 32, 35, 36, 39, 9794})
    if (const auto detail = figures.GetPropDetailWithPropId(reload)) seconds = detail->mList[0];
  return harm && seconds > 0 ? harm->mList[0] / seconds : 0;
}
std::uint32_t WeaponPower(Row<StdWeapon> weapon, std::uint32_t rank, std::uint32_t level) {
  constexpr float kOfTheFirst = 1200;
  const auto first = weapon ? FirstRow<StdWeapon>([&](const StdWeapon& row) {
    return row.weapon_star == 1 && row.Type == weapon->Type && row.WarshipType1 == weapon->WarshipType1;
  })
                            : Row<StdWeapon>();
  const float usual = first ? HarmOf(first, 1, 1) : 0;
  // Twice the usual harm gives 2400. Without a usual harm to divide by, the answer is 0.
  return usual > 0 ? std::uint32_t(std::lround(kOfTheFirst * HarmOf(weapon, rank, level) / usual)) : 0;
}
