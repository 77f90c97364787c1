// How strong the server thinks the player's ships are: a score for each part of their development. Some parts count for
// one ship, others for all ships of a class or for the whole fleet.
#pragma once
#include "data/global/store.h"

namespace PROTO_WARSHIP {
struct TPublicFightCapacity;
struct TSM_FIGHT_CAPACITY_PUBLIC;
struct TSM_FIGHT_CAPACITY_WARSHIP;
struct TWarshipFightCapacity;
}

inline namespace GlobalDatas {
struct FightCapacity : Facet {
  Dict<std::uint32_t, Ref<PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP>> ShipCapacityDic;   // by StdWarshipID
  Dict<std::int32_t, Dict<std::uint32_t, Ref<PROTO_WARSHIP::TPublicFightCapacity>>>
      ShipPublicCapacityDic;                            // by EFIGHT_CAPACITY_TYPE, then by what they belong to
  Dict<std::uint32_t, std::uint32_t> ShipCapatityDic;   // whole scores by StdWarshipID, as last listed

  void AddShipCapacity(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP& data);
  void AddShipPublicCapacity(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_PUBLIC& data);

  // None when it isn't known.
  Ref<PROTO_WARSHIP::TWarshipFightCapacity> GetShipCapcity(std::uint32_t ship, int type) const;
  Ref<PROTO_WARSHIP::TPublicFightCapacity> GetPublicCapacity(int type, std::uint32_t param) const;

  std::uint32_t GetShipCapacityNum(std::uint32_t ship, int type) const;   // of one part; 0: unknown
  std::uint32_t GetShipTotalFightCapacity(std::uint32_t ship) const;
};
}
