// Shops that are treated apart, by the ids that servers and rules give them.
#pragma once
#include <cstdint>

namespace ShopId {
enum : std::uint32_t {
  Requisitions = 1,   // draws for one type of ship, in the supply office
  DailyDeals = 2,
  Materials = 4,
  ChosenDraws = 5,   // they give what the player names
  PointExchange = 7,
  FleetDraws = 10,
  Fleet = 12,
  NewCaptains = 13,
  CardHolders = 14,
  Honour = 23,
  VipSpecials = 82,
  Ladder = 85,
  RankSpecials = 92,
  Partner = 290,
  Points = 8814,
  Merit = 8899,
  Vip = 88275,
};
}
