// The wish pool: a mini-game whose prizes lie behind modules to shoot at, and one of which is the player's wish.
#pragma once
#include "data/global/store.h"

namespace PROTO_WISHPOOL {
struct TShootItem;
struct TSM_WISHPOOL_INFO;
struct TWishItem;
}

inline namespace GlobalDatas {
struct WishPool : Facet {
  Ref<PROTO_WISHPOOL::TSM_WISHPOOL_INFO> WishPoolInfo;   // none before the server has told
  int WishPoolFirstLogin = 0;                            // how often it told since the lobby was entered
  bool WishPoolRedPointSstatus = false;                  // there are points for it that he hasn't seen

  Ref<PROTO_WISHPOOL::TShootItem> GetWishPoolShootItem(std::uint32_t pos) const;
  Ref<PROTO_WISHPOOL::TWishItem> GetWishPoolWishItem(std::uint32_t wishItemId) const;
  void ResetWishPoolWish(std::uint32_t wishItemId);   // the wish came true
};
bool HasWishPoolNews();
}
