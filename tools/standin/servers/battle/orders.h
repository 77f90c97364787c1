// What ships do whose captain has given them an order: where they make for, and at whom they may fire.
#pragma once
#include "tools/standin/servers/battle/sea.h"

namespace standin {
Order OrderOf(std::uint32_t action);                        // an ActionId of StdFleetBossAction
const Ship* FlagshipOf(const Sea& sea, const Ship& ship);   // null: she is sunk, or it is herself
bool FollowOrder(Sea& sea, Ship& ship);                     // false: there is nothing to follow
bool MayFireAt(const Sea& sea, const Ship& ship, const Ship& enemy);
}
