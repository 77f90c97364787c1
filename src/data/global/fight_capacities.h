// How strong the player's ships are, in points, as the server counts them: part by part.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct FightCapacities : Facet {
  using Points = Dict<std::uint32_t, std::uint32_t>;

  Dict<std::uint32_t, Points> ShipCapacityDic;          // by StdWarshipID, then EFIGHT_CAPACITY_TYPE
  // What counts for many ships, such as skills and titles: by EFIGHT_CAPACITY_TYPE, then EWarShipType; 0: for all.
  Dict<std::uint32_t, Points> ShipPublicCapacityDic;

  std::uint32_t GetShipTotalFightCapacity(std::uint32_t StdWarshipID) const;
};
}
