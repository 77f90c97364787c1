// How often the player has drawn paints, and which boxes he got for it.
#pragma once
#include "data/global/store.h"

namespace PROTO_PAINTING_SHOP {
struct TExtraRewardInfo;
struct TShopInfo;
}

inline namespace GlobalDatas {
struct PaintDraws : Facet {
  List<Ref<PROTO_PAINTING_SHOP::TShopInfo>> shops;
  List<Ref<PROTO_PAINTING_SHOP::TExtraRewardInfo>> boxes;
  std::uint32_t chosenGift = 0;   // of the box that was claimed last; 0: it has no choice
};
}
