// Finds the goods behind a draw.
#include "shop/draws/ShopDraw.h"

#include "data/global/shops/shops.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"

// Looks the draw up by its three ids on each call, so a refresh shows at once; QuoteNow
// dereferences both records and needs them present.
Ref<PROTO_SHOP::TShopGoods> ShopDraw::Goods() const { return Datas<Shops>().GetShopGoodsData(shop, item, goods); }
Quote ShopDraw::QuoteNow() const { return Quote(sale, shop, *Datas<Shops>().GetShopItemData(shop, item), *Goods()); }
ShopDraw::Kind ShopDraw::GetKind() const {
  const auto row = GetMetaData<StdItem_Stuff>(int(goods));
  return row ? Kind(row->item_to_xxx_param4) : Unknown;
}
