// Gifts for likes, invitations and shares on Facebook.
#pragma once
#include "data/global/store.h"

namespace PROTO_FACEBOOK {
struct TGift;
}

inline namespace GlobalDatas {
struct FacebookData : Facet {
  using TGift = PROTO_FACEBOOK::TGift;

  List<Ref<TGift>> mGifts;   // in the order of the rules

  void ReloadDataGift(const List<Ref<TGift>>& gifts);
  void UpdateGiftState(const List<Ref<TGift>>& gifts);   // only of those that are there
  List<Ref<TGift>> GiftsOf(int type) const;              // EGiftType
};
}
