// What the store keeps of shops and their goods.
#pragma once
#include "data/global/store.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}
namespace PROTO_SHOP {
struct TSM_SHOP_ITEM_LIST;
struct TSM_SHOP_STATUS;
}

inline namespace GlobalDatas {
struct sShopDatas {
  Ref<PROTO_SHOP::TSM_SHOP_STATUS> statu;         // none until it comes
  Ref<PROTO_SHOP::TSM_SHOP_ITEM_LIST> itemList;   // likewise
  std::int64_t EndTime = -1;                      // Unix seconds of the next refresh; -1: none is known
};
struct ShopRedPointData {   // goods that are free
  int ShopID = 0, ShopItemID = 0, ItemStdID = 0;
};
struct LimitedGoodsData {
  std::int64_t EndTime = -1;   // Unix seconds
  Ref<PROTO_RECHARGE::TItemInfo> LimitedGoodsInfo;
};
}
