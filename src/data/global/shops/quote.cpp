// Finds the voucher for goods, and works out what is left of their price.
#include "data/global/shops/quote.h"

#include "core/text/durations.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/shops/chosen_draws.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/shop_ids.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopDiscount.h"
using namespace PROTO_SHOP;

// Works out the price of one piece of goods for a kind of sale. The constructor applies the
// rebate, then either makes a due draw free or lets FindVoucher lower the price. FindVoucher picks
// the table row for the goods, lists the vouchers of that row that the player holds, and chooses
// one by the kind of sale. Last comes mAsked, the price that Request sends. A Quote is a snapshot,
// so it goes stale once goods or storage change.
static std::uint32_t Tenths(std::uint32_t price, std::int64_t tenths) {
  // Widened to 64 bits so that the product can't overflow; the division rounds down: 99 at 7
  // tenths is 693 / 10 = 69.
  return std::uint32_t(std::int64_t(price) * std::clamp<std::int64_t>(tenths, 0, 10) / 10);
}
bool IsFreeDraw(const TShopGoods& goods) {
  if (!goods.CountdownTimeFlag) return goods.CurFreeCount != 0;
  // Must come before the timer: cast to a signed number, this marker would turn into -1 and no
  // longer be a time ahead.
  if (goods.CurFreeTime == kNoFreeDraw) return false;
  const bool isDue = GameUtil::DelayTimer(std::int64_t(goods.CurFreeTime)) == 0;
  // Added free draws don't wait for the timer; the regular ones do.
  return goods.CurFreeCountAdd != 0 || (goods.CurFreeCount != 0 && isDue);
}

// The row for exactly these goods, else the last one for all of the shop; draws that he chooses need their own.
static Row<StdShopDiscount> VouchersFor(std::uint32_t shop, int goods) {
  Row<StdShopDiscount> found;
  for (const auto& row : ShopDiscountDatas(shop)) {
    if (row->Appoint_item == goods) return row;
    if (row->Appoint_item == 0 && shop != ShopId::ChosenDraws) found = row;
  }
  return found;
}

// Only a draw is in both groups, so its voucher works on the price after the rebate: 100 at 8
// tenths is 80, and a voucher of 5 tenths makes it 40.
static bool HasRebate(Sale sale) { return sale == Sale::Draw || sale == Sale::Pick; }
static bool TakesVouchers(Sale sale) { return sale == Sale::Goods || sale == Sale::Draw; }

Quote::Quote(Sale sale, std::uint32_t shop, const TShopItem& item, const TShopGoods& goods)
    : currency(goods.CurrencyType ? int(goods.CurrencyType) : WARSHIP::ECurrencyType_Diamond),
      price(HasRebate(sale) ? Tenths(goods.Price, goods.Discount) : goods.Price),
      mShop(shop),
      mItem(item.ShopItemID),
      mGoods(goods.ItemStdID),
      mFull(price) {
  if (sale == Sale::Draw && IsFreeDraw(goods))
    price = mFull = 0;
  else if (TakesVouchers(sale))
    FindVoucher(sale, shop, int(goods.ItemStdID));
  // Has to follow FindVoucher, which may have lowered the price. A pick at 8 tenths shows 80 but
  // asks for 100.
  mAsked = sale == Sale::Pick ? goods.Price : price;
}

namespace {
// held is never 0, as HeldOf leaves out kinds that the player has none of.
struct Voucher {
  Row<StdItem_Stuff> kind;
  std::uint32_t held;
};
}
static List<Voucher> HeldOf(const Row<StdShopDiscount>& row) {   // in the order of the columns
  List<Voucher> vouchers;
  if (!row) return vouchers;
  for (const int id : GetPropertyList<std::int32_t>(row, "discount_item")) {
    // The first -1 ends the list; later columns aren't read.
    if (id == -1) break;
    const auto kind = GetMetaData<StdItem_Stuff>(id);
    if (const auto held = kind ? Datas<Storage>().GetStuffCountByStdID(std::uint32_t(id)) : 0)
      vouchers.push_back({kind, held});
  }
  return vouchers;
}
static std::uint32_t Sum(const List<Voucher>& vouchers) {
  std::uint32_t sum = 0;
  for (const Voucher& voucher : vouchers) sum += voucher.held;
  return sum;
}
std::uint32_t VouchersHeld(std::uint32_t shop) {
  // Passed as goods that no row is meant to name, so that VouchersFor falls back to the row for
  // the whole shop. ChosenDraws has no such fallback.
  constexpr int kNoneInParticular = -1;
  return Sum(HeldOf(VouchersFor(shop, kNoneInParticular)));
}

bool HasFreeVoucher(std::uint32_t shop) {
  const auto rows = ShopDiscountDatas(shop);
  const auto isFree = [&](const Ref<TShopGoods>& goods) {
    return AnyOf(rows, [&](auto& row) {
      return row->Appoint_item == int(goods->ItemStdID) &&
             AnyOf(HeldOf(row), [](auto& voucher) { return voucher.kind->item_to_xxx_param1 == 0; });
    });
  };
  const auto data = Datas<Shops>().GetShopData(shop);
  return data && data->itemList &&
         AnyOf(data->itemList->items, [&](auto& item) { return AnyOf(item->ShopGoods, isFree); });
}

// Where a shop has but one row, its vouchers are good for all goods, whichever it names.
static Row<StdShopDiscount> OnlyRowOf(Sale sale, std::uint32_t shop) {
  const auto rows = ShopDiscountDatas(shop);
  const bool counts = rows.size() == 1 && (sale == Sale::Goods || shop == ShopId::ChosenDraws);
  return counts ? rows[0] : Row<StdShopDiscount>();
}
void Quote::FindVoucher(Sale sale, std::uint32_t shop, int goods) {
  const auto only = OnlyRowOf(sale, shop);
  const List<Voucher> held = HeldOf(only ? only : VouchersFor(shop, goods));
  if (held.empty()) return;
  // The parameter is the tenths still to pay, so the smallest is the strongest. Holding 9 and then
  // 5, a draw uses the 5, while goods take the 9 that comes first.
  const auto strongest = std::min_element(held.begin(), held.end(), [](auto& a, auto& b) {
    return a.kind->item_to_xxx_param1 < b.kind->item_to_xxx_param1;
  });
  const Voucher& used = sale == Sale::Draw ? *strongest : held[0];
  voucher = used.kind;
  ofThisKind = used.held;
  vouchersHeld = Sum(held);
  price = Tenths(mFull, voucher->item_to_xxx_param1);
}

TCM_SHOP_BUY Quote::Request(std::uint32_t count) const {
  return {.ShopID = mShop, .ShopItemID = mItem, .ItemID = mGoods, .BuyCount = count, .Price = mAsked};
}
Quote Quote::WithoutVoucher() const {
  Quote quote = *this;
  // Without a voucher both prices stay as they are; resetting them regardless would make a pick
  // ask for the rebated price instead of the full one.
  if (voucher) quote.price = quote.mAsked = mFull;
  quote.voucher = Row<StdItem_Stuff>();
  quote.vouchersHeld = quote.ofThisKind = 0;
  return quote;
}
