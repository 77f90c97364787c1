// The week's battles against the computer. A ship, a commander or a pet that fought in one can't join the others.
#pragma once
#include "data/global/store.h"

namespace PROTO_FESTIVAL_PVE {
struct TSCM_WEEK_PVE_INFO;
struct TWeekPveInfo;
}

inline namespace GlobalDatas {
struct WeekPve : Facet {
  using TWeekPveInfo = PROTO_FESTIVAL_PVE::TWeekPveInfo;

  void UpdateWeekPve(const PROTO_FESTIVAL_PVE::TSCM_WEEK_PVE_INFO& msg);
  Ref<TWeekPveInfo> GetWeekPveInfo(std::uint32_t id) const;
  bool WeekPveIsPass(std::uint32_t id) const;
  bool WeekPveCanUseShip(std::uint32_t id, std::uint32_t ship) const;

  // Who fought in it; 0: nobody yet.
  std::uint32_t GetWeekPveInfoUsedPokemon(std::uint32_t id) const;
  std::uint32_t GetWeekPveInfoUsedCommander(std::uint32_t id) const;
  std::uint32_t GetWeekPveInfoUsedShip(std::uint32_t id) const;
  // Who fought in the others.
  List<std::uint32_t> GetWeekPveInfoUsedPokemons(std::uint32_t id) const;
  List<std::uint32_t> GetWeekPveInfoUsedCommanders(std::uint32_t id) const;
  List<std::uint32_t> GetWeekPveInfoUsedShips(std::uint32_t id) const;

 private:
  List<std::uint32_t> InOthers(std::uint32_t id, std::uint32_t TWeekPveInfo::* used) const;
  List<Ref<TWeekPveInfo>> mBattles;
};
}
