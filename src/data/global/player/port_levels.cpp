/*
 * Adds up the fuel for the port levels gained: from 3 to 5 it counts those of 4 and 5, and levels
 * without a row give nothing.
 */
#include "data/global/player/port_levels.h"

#include "data/tables/meta_data.h"
#include "tables/StdRoleInfo.h"

int GlobalDatas::FuelOfPortLevels(int before, int level) {
  int fuel = 0;
  for (int one = before + 1; one <= level; ++one)
    if (const auto row = FindMetaData<StdRoleInfo>(one)) fuel += row->lvup_stamina_give;
  return fuel;
}
