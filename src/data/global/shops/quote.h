// What goods of a shop cost the player right now, with rebates and vouchers. Buttons, colours and requests take it from
// here; it is made anew whenever goods or the storage change:
//   const Quote quote(Sale::Goods, shopId, *item, *item->ShopGoods[0]);
//   ShowPrice(quote, count, *mPrice, *mMoneyIcon);
//   SendToServerShopBuy(quote.Request(count));
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdItem_Stuff;
namespace PROTO_SHOP {
struct TCM_SHOP_BUY;
struct TShopGoods;
struct TShopItem;
}

// CurFreeTime of goods: Unix seconds of the next free draw, 0 for now, or this.
inline constexpr std::uint64_t kNoFreeDraw = ~0ull;

enum class Sale {
  Goods,   // the price as it stands; the first voucher that the player has
  Draw,    // less the rebate; his strongest voucher, and draws that are free
  Pick,    // less the rebate, which the server works out too: it is asked for the full price
  Fixed    // the price as it stands, whatever the player holds
};

std::uint32_t VouchersHeld(std::uint32_t shop);         // that do for all of its goods
bool HasFreeVoucher(std::uint32_t shop);                // for some of them in particular
bool IsFreeDraw(const PROTO_SHOP::TShopGoods& goods);   // right now

struct Quote {
  Quote(Sale sale, std::uint32_t shop, const PROTO_SHOP::TShopItem& item, const PROTO_SHOP::TShopGoods& goods);
  PROTO_SHOP::TCM_SHOP_BUY Request(std::uint32_t count = 1) const;
  Quote WithoutVoucher() const;

  int currency;                     // ECurrencyType; diamonds where the goods name none
  std::uint32_t price;              // of one; 0: it is free
  Row<StdItem_Stuff> voucher;       // none: none applies
  std::uint32_t vouchersHeld = 0;   // of all kinds that would do
  std::uint32_t ofThisKind = 0;     // as many as the voucher

 private:
  void FindVoucher(Sale sale, std::uint32_t shop, int goods);
  std::uint32_t mShop, mItem, mGoods;
  std::uint32_t mFull, mAsked;   // the price without a voucher; the one that the server expects
};
