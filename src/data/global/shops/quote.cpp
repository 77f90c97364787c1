// Finds the voucher for goods, and works out what is left of their price.
#include "data/global/shops/quote.h"

#include "data/global/items/storage.h"
#include "data/global/shops/shops.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopDiscount.h"
using namespace PROTO_SHOP;

static std::uint32_t Tenths(std::uint32_t price, std::int64_t tenths) {
  return std::uint32_t(std::int64_t(price) * std::clamp<std::int64_t>(tenths, 0, 10) / 10);
}
static bool IsFreeDraw(const TShopGoods& goods) {
  const bool isDue = !goods.CountdownTimeFlag || goods.CurFreeTime == 0;
  return goods.CurFreeCountAdd != 0 || (goods.CurFreeCount != 0 && isDue);
}

// The row for exactly these goods, else the last one for all of the shop.
static Row<StdShopDiscount> VouchersFor(std::uint32_t shop, int goods) {
  Row<StdShopDiscount> found;
  for (const auto& row : ShopDiscountDatas(shop)) {
    if (row->Appoint_item == goods) return row;
    if (row->Appoint_item == 0) found = row;
  }
  return found;
}

Quote::Quote(Sale sale, std::uint32_t shop, const TShopItem& item, const TShopGoods& goods)
    : currency(int(goods.CurrencyType)),
      price(sale == Sale::Goods ? goods.Price : Tenths(goods.Price, goods.Discount)),
      priceWithout(price),
      mShop(shop),
      mItem(item.ShopItemID),
      mGoods(goods.ItemStdID) {
  if (sale == Sale::Draw && IsFreeDraw(goods))
    price = priceWithout = 0;
  else if (sale != Sale::Pick)
    FindVoucher(sale, shop, int(goods.ItemStdID));
  mAsked = sale == Sale::Pick ? goods.Price : price;
}

void Quote::FindVoucher(Sale sale, std::uint32_t shop, int goods) {
  const auto row = VouchersFor(shop, goods);
  if (!row) return;
  for (const int id : GetPropertyList<std::int32_t>(row, "discount_item")) {
    if (id == -1) break;
    const auto kind = GetMetaData<StdItem_Stuff>(id);
    const std::uint32_t held = kind ? Datas<Storage>().GetStuffCountByStdID(std::uint32_t(id)) : 0;
    if (held == 0) continue;
    vouchersHeld += held;
    const bool isStronger = sale == Sale::Draw && voucher && kind->item_to_xxx_param1 < voucher->item_to_xxx_param1;
    if (!voucher || isStronger) voucher = kind;
  }
  if (voucher) price = Tenths(priceWithout, voucher->item_to_xxx_param1);
}

TCM_SHOP_BUY Quote::Request(std::uint32_t count) const {
  return {.ShopID = mShop, .ShopItemID = mItem, .ItemID = mGoods, .BuyCount = count, .Price = mAsked};
}
