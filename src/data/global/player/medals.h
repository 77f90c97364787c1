// The wall of medals and honours.
#pragma once
#include "data/global/store.h"

namespace PROTO_MEDAL_WALL {
struct THonor;
struct TMedalAchieveMent;
struct TMedalDrop;
struct TMedalRankUp;
}

inline namespace GlobalDatas {
struct Medals : Facet {
  Dict<std::uint32_t, Ref<PROTO_MEDAL_WALL::TMedalAchieveMent>> MedalList;   // by MedalStdID
  Dict<std::uint32_t, Ref<PROTO_MEDAL_WALL::TMedalDrop>> MedalFeatList;      // how many of each
  Dict<std::uint32_t, Ref<PROTO_MEDAL_WALL::THonor>> HonorList;              // by HonorStdID
  List<Ref<PROTO_MEDAL_WALL::TMedalDrop>> MedalDropList;                     // what came last
  List<Ref<PROTO_MEDAL_WALL::TMedalRankUp>> MedalRankUpList;                 // to be announced, the last one first

  void UpdateMedalList(const Ref<PROTO_MEDAL_WALL::TMedalAchieveMent>& medal);
  void UpdateMedalFeatList(const Ref<PROTO_MEDAL_WALL::TMedalDrop>& medal);
  void UpdateHonorList(const Ref<PROTO_MEDAL_WALL::THonor>& honor);
  List<Ref<PROTO_MEDAL_WALL::THonor>> GetIsActiveHomor(int shipType) const;   // those that help such ships
};
}
