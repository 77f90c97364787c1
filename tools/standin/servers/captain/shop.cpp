// The captain's shop: what he buys arrives, and there is less of it.
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SHOP;
using namespace WARSHIP;

namespace standin {
// Runs a shop with one fixed set of offers, whatever shop id the client names. Goods builds the
// list in the room's SM_SHOP_ITEM_LIST message when it is empty, and both Show and Buy work on
// that same list, so counts of purchases last until Refresh clears it. Buying takes the money,
// counts the purchase, hands over the item and sends the changed entry.
struct Offer {
  std::uint32_t item, currency, price;
};
constexpr Offer kOffers[] = {{1200101, ECurrencyType_Diamond, 20}, {1200201, ECurrencyType_Diamond, 10},
                             {1200501, ECurrencyType_Gold, 800},   {1200601, ECurrencyType_Gold, 1500},
                             {1203009, ECurrencyType_Gold, 300},   {1490001, ECurrencyType_Gold, 600}};

// Every shop sells the same.
static TSM_SHOP_ITEM_LIST& Goods(Room& room) {
  TSM_SHOP_ITEM_LIST& goods = room.Said(SM_SHOP_ITEM_LIST);
  // Filling only an empty list keeps the CurBuyCount of earlier purchases.
  if (goods.items.empty())
    for (const Offer& offer : kOffers)
      goods.items.push_back(TShopItem{.ShopItemID = offer.item,
                                      .ShopGoods = {TShopGoods{.ItemStdID = offer.item,
                                                               .BuyCount = 1,
                                                               .MaxBuyCount = 10,
                                                               .CurrencyType = offer.currency,
                                                               .Price = offer.price,
                                                               .Discount = 100}}});
  return goods;
}
static void Show(Room& room, std::uint32_t shop) {
  constexpr std::uint32_t kDay = 24 * 60 * 60;
  // The list is shared, so it is stamped with the asked shop's id before each sending.
  Goods(room).ShopID = shop;
  room.Send(SM_SHOP_ITEM_LIST, Goods(room));
  // The next refresh is always given as a full day, 86400 seconds; no time is counted down.
  room.Send(SM_SHOP_STATUS, {.ShopID = shop, .Opened = true, .NextRefresf = kDay});
}
static void Show(Room& room, const TCM_SHOP_GET& ask) { Show(room, ask.ShopID); }
static void Refresh(Room& room, const TCM_SHOP_REFRESH& ask) {
  // Emptying the list makes Goods build it anew, with nothing bought yet.
  Goods(room).items.clear();
  Show(room, ask.ShopID);
}
static void Buy(Room& room, const TCM_SHOP_BUY& ask) {
  for (const auto& item : Goods(room).items) {
    if (item->ShopItemID != ask.ShopItemID) continue;
    // Goods gives each item exactly one entry, so index 0 exists.
    TShopGoods& goods = *item->ShopGoods[0];
    // Three pieces at 20 cost 60. If Pay fails, nothing is counted or given.
    if (!Pay(room, goods.CurrencyType, goods.Price * ask.BuyCount)) return;
    goods.CurBuyCount += ask.BuyCount;
    Give(room, goods.ItemStdID, ask.BuyCount);
    room.Send(SM_SHOP_UPDATE, {.ShopID = ask.ShopID, .item = item});
  }
}

const Answers kShop{{CM_SHOP_GET, Show}, {CM_SHOP_REFRESH, Refresh}, {CM_SHOP_BUY, Buy}};
}
