// Small games whose state is no more than what the server tells: the shooting range and the machines for capsules.
#pragma once
#include "data/global/store.h"

namespace PROTO_GASHAPON {
struct TAwardInfo;
}
namespace PROTO_SHOOTING {
struct TSM_SHOOTINGINFO;
}

inline namespace GlobalDatas {
struct Gacha {                                           // a machine for capsules, and the one that it holds
  std::uint32_t buycnt = 0;                              // draws
  std::uint32_t gachaID = 0, gachaLv = 0;                // its kind, 1 to 5, and its level, 1 to 7; 0: there is none
  std::uint32_t appendNum = 0;                           // how often the player has tried to raise it
  Ref<PROTO_GASHAPON::TAwardInfo> awardInfo;             // what it gives; none until the player asks
  List<std::pair<std::uint32_t, std::uint32_t>> taken;   // awards (StdCapsuleAward), and the place in each, from 0
  Dict<std::uint32_t, std::uint32_t> bought;             // how many, by StdCapsuleCommodity
};

struct SmallGames : Facet {
  Ref<PROTO_SHOOTING::TSM_SHOOTINGINFO> StInfo;
  Dict<std::uint32_t, Gacha> GachaDic;   // by machine
};
}
