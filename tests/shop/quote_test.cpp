// What goods cost, and what is asked for them.
#include "data/global/shops/quote.h"

#include <gtest/gtest.h>

#include "core/text/durations.h"
#include "data/global/items/storage.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopDiscount.h"
using namespace PROTO_SHOP;

namespace {
constexpr int kHalf = 71, kFourFifths = 72, kFree = 73;   // vouchers
// Sets up vouchers and the rows that say which shop takes them. A voucher's number is the tenths
// that remain to be paid: 5 is half, 8 four fifths, 0 nothing. ForgetPlayer comes first because
// Storage is shared, and vouchers from an earlier test would lower the prices here.
struct Quotes : testing::Test {
  Quotes() {
    ForgetPlayer();
    SetMetaData(StdItem_Stuff{.id = kHalf, .item_to_xxx_param1 = 5});
    SetMetaData(StdItem_Stuff{.id = kFourFifths, .item_to_xxx_param1 = 8});
    SetMetaData(StdItem_Stuff{.id = kFree, .item_to_xxx_param1 = 0});
    // Two vouchers in order, the weaker one first, so that goods and draws choose differently. The
    // -1 stands where no further voucher follows.
    SetMetaData(StdShopDiscount{
        .ID = 1, .shop_id = 4, .discount_item1 = kFourFifths, .discount_item2 = kHalf, .discount_item3 = -1});
    // A second row for the same shop that names goods 9, so a general row and an exact one
    // compete.
    SetMetaData(
        StdShopDiscount{.ID = 2, .shop_id = 4, .Appoint_item = 9, .discount_item1 = kFree, .discount_item2 = -1});
    // Shop 6 has just this one row, and it names goods 9. The cases ask for goods 5 there.
    SetMetaData(
        StdShopDiscount{.ID = 3, .shop_id = 6, .Appoint_item = 9, .discount_item1 = kHalf, .discount_item2 = -1});
    SetMetaData(StdShopDiscount{.ID = 4, .shop_id = 5, .discount_item1 = kHalf, .discount_item2 = -1});
    SetMetaData(
        StdShopDiscount{.ID = 5, .shop_id = 5, .Appoint_item = 9, .discount_item1 = kFree, .discount_item2 = -1});
  }
  static void Hold(int kind, std::uint32_t count) {
    Datas<Storage>().AddStorageItem(
        PROTO_ITEM::TCltItemInfo{.ItemID = std::uint32_t(kind), .StdItemId = std::uint32_t(kind), .Count = count});
  }
  // A rebate is given in tenths too, so the default of 10 is the full price.
  static Quote Of(Sale sale, std::uint32_t shop, std::uint32_t kind, std::uint32_t price, std::uint32_t tenths = 10) {
    return Quote(sale, shop, TShopItem{.ShopItemID = 1},
                 TShopGoods{.ItemStdID = kind, .Price = price, .Discount = tenths});
  }
};
}

TEST_F(Quotes, VouchersLowerWhatIsAsked) {
  Hold(kHalf, 2);
  Hold(kFourFifths, 1);
  Hold(kFree, 1);
  // Traced: 95 at 8 tenths is 76, though he also holds a half. A draw of 2800 at 9 tenths is 2520,
  // and half of that 1260. A pick of 99 at 8 tenths is 79.2, shown as 79.
  const struct {
    const char* what;
    Quote quote;
    std::uint32_t shown, asked;
  } cases[]{
      {"the first column that is held", Of(Sale::Goods, 4, 5, 95), 76, 76},
      {"the strongest, after the rebate", Of(Sale::Draw, 4, 5, 2800, 9), 1260, 1260},
      {"that for exactly these goods", Of(Sale::Goods, 4, 9, 95), 0, 0},
      {"the only row, whatever it names", Of(Sale::Goods, 6, 5, 100), 50, 50},
      {"draws keep to its name", Of(Sale::Draw, 6, 5, 100), 100, 100},
      {"draws that he chooses, too", Of(Sale::Draw, 5, 5, 100), 100, 100},
      {"another shop's vouchers", Of(Sale::Goods, 3, 5, 95), 95, 95},
      {"goods ignore the rebate", Of(Sale::Goods, 3, 5, 100, 5), 100, 100},
      {"whatever he holds, and no rebate", Of(Sale::Fixed, 4, 9, 95, 0), 95, 95},
      {"picks are asked for in full", Of(Sale::Pick, 4, 5, 99, 8), 79, 99},
      {"no overflow", Of(Sale::Draw, 3, 5, 4'000'000'000u, 9), 3'600'000'000u, 3'600'000'000u},
  };
  for (const auto& [what, quote, shown, asked] : cases) {
    EXPECT_EQ(quote.price, shown) << what;
    EXPECT_EQ(quote.Request().Price, asked) << what;
  }
  // Two halves and one of four fifths make 3; the free one belongs to goods 9 and is left out.
  EXPECT_EQ(cases[0].quote.vouchersHeld, 3u);
  EXPECT_EQ(cases[0].quote.ofThisKind, 1u);
  EXPECT_EQ(cases[1].quote.ofThisKind, 2u);
}

// A free draw needs no clock, or one that has run out; while it runs, only the added count makes a
// draw free. kNoFreeDraw outweighs both counts.
TEST_F(Quotes, DrawsMayBeFree) {
  const auto price = [](TShopGoods goods) {
    goods.Price = 280;
    goods.Discount = 10;
    return Quote(Sale::Draw, 3, TShopItem{}, goods).price;
  };
  const auto soon = std::uint64_t(GameUtil::InitTimer(60));
  EXPECT_EQ(price({.CurFreeCount = 1}), 0u);
  EXPECT_EQ(price({.CurFreeTime = soon, .CurFreeCount = 1, .CountdownTimeFlag = true}), 280u);
  EXPECT_EQ(price({.CurFreeTime = soon, .CountdownTimeFlag = true, .CurFreeCountAdd = 1}), 0u);
  EXPECT_EQ(price({.CurFreeCountAdd = 1}), 280u) << "those to come count where there is a clock";
  EXPECT_EQ(price({.CurFreeTime = kNoFreeDraw, .CurFreeCount = 1, .CountdownTimeFlag = true, .CurFreeCountAdd = 1}),
            280u);
}
