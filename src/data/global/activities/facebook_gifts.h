// Gifts for likes, invitations and shares on Facebook, and the player's friends there.
#pragma once
#include "data/global/store.h"

namespace PROTO_FACEBOOK {
struct TGift;
}

inline namespace GlobalDatas {
struct FacebookData : Facet {
  using TGift = PROTO_FACEBOOK::TGift;

  List<Ref<TGift>> mGifts;                   // in the order of the rules
  Dict<std::string, std::string> mFriends;   // whom the player knows there: names by their ids

  void ReloadDataGift(const List<Ref<TGift>>& gifts);
  void UpdateGiftState(const List<Ref<TGift>>& gifts);   // only of those that are there
  List<Ref<TGift>> GiftsOf(int type) const;              // EGiftType
};
}
