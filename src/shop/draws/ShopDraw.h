// One kind of draw, as its buttons offer it: what it costs and asks for is worked out from the store each time.
#pragma once
#include "data/global/shops/quote.h"

struct ShopDraw {
  std::uint32_t shop = 0, item = 0, goods = 0;   // ShopID, ShopItemID, ItemStdID
  Sale sale = Sale::Draw;
  bool operator==(const ShopDraw&) const = default;

  Ref<PROTO_SHOP::TShopGoods> Goods() const;   // none: the shop doesn't offer it any more
  Quote QuoteNow() const;
  enum Kind { Unknown = -1, One, Ten, Target };
  Kind GetKind() const;
};
