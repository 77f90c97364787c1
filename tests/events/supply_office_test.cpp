// What draws cost, and what comes of them.
#include "events/supply_office/MilitarySuppliesRaffleAssembleUILogic.h"

#include <random>

#include "core/lookups/items.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/supply_office.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "engine/widgets/touch_count.h"
#include "events/supply_office/LotteryShipJackpotPreviewUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "shop/draws/ShopRewardUILogic.h"
#include "shop/preview/ShopDisplayUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreDiscount.h"
#include "tables/StdLotteryCoreStyle5.h"
#include "tables/StdLotteryShop.h"
#include "tables/StdShopDiscount.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_LOTTERY_CORE;

namespace {
struct SupplyOffice : CaptainHere {
  static constexpr int kFirstVoyage = 101, kMirage = 104, kHighSkies = 105, kArmoury = 141;
  SupplyOffice() {
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
    // Five activities, 2061 to 2065, are entered straight into the client's data, with no message
    // from the room. The stop time still fits into 32 unsigned bits.
    for (int i = 0; i < 5; ++i)
      Datas<Activities>().AddActivityEntry(
          i, PROTO_ACTIVITY::TActivity{.id = std::uint32_t(2061 + i), .type = 26, .StopTime = 4'000'000'000});
  }
  // A lottery names two price rows, the first for a single draw and the second for ten.
  static Row<StdLotteryCoreConsume> Consume(int lottery, ELotteryWay way) {
    const auto row = GetMetaData<StdLotteryCore>(lottery);
    return GetMetaData<StdLotteryCoreConsume>(way == ELotteryWay_sigle ? row->LotteryStyleID1 : row->LotteryStyleID2);
  }
  // Worked out anew at each call from the present tables and holdings, so a price taken before a
  // draw may differ from one taken after it.
  static DrawPrice PriceOf(int lottery, ELotteryWay way) {
    return DrawPrice(*GetMetaData<StdLotteryCore>(lottery), Consume(lottery, way), way, DrawRule::Office);
  }
  // Sets an exact count by giving or taking the difference: from 5 held to 3, it takes 2. The two
  // branches keep the unsigned subtraction from going below zero, and an equal count does nothing.
  void SetHeld(std::uint32_t item, std::uint32_t count) {
    const std::uint32_t held = standin::HeldOf(room, item);
    if (count > held) standin::Give(room, item, count - held);
    if (count < held) standin::TakeAll(room, {{item, held - count}});
  }
};
}

TEST_F(SupplyOffice, OrdersPayFirstAndDiamondsTheRest) {
  const auto order = std::uint32_t(Consume(kFirstVoyage, ELotteryWay_ten)->ConsumeItemID1);
  SetHeld(order, 3);
  EXPECT_TRUE(PriceOf(kFirstVoyage, ELotteryWay_sigle).IsFree());
  // The flag is true for a single draw and false for ten, and the last argument is the coupon to
  // spend, 0 for none. This draw uses up the free one, so the prices below are the ordinary ones.
  SendLOTTERY_CORE_WAY(kFirstVoyage, true, 0);
  const DrawPrice single = PriceOf(kFirstVoyage, ELotteryWay_sigle), ten = PriceOf(kFirstVoyage, ELotteryWay_ten);
  ASSERT_EQ(single.parts.size(), 1u);
  EXPECT_EQ(single.parts[0].count, 1);
  ASSERT_TRUE(ten.IsMixed());
  EXPECT_EQ(ten.parts[0].count, 3);
  // Three of the ten draws are paid with orders and seven with diamonds: a full ten costs 2800, so
  // 7 × 280 = 1960.
  EXPECT_EQ(ten.parts[1].count, 1960);
  SendLOTTERY_CORE_WAY(kFirstVoyage, false, 0);
  EXPECT_EQ(Held(order), 0u);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), 3680 - 1960);
}

TEST_F(SupplyOffice, ItShowsHowMuchHeHasOfWhatTheOpenPageTakes) {
  const auto shows = [](const UIBase& office, int money) {   // a currency, or an item
    // The cells are named by the number of the currency or item they show, so one comparison
    // serves for both.
    for (const auto& cell : GetUIGameObject(*office.GetGameObject(), "RoleCommon")->Children())
      if (cell->IsActive() && cell->name == ToText(money)) return true;
    return false;
  };
  const int order = Consume(kFirstVoyage, ELotteryWay_ten)->ConsumeItemID1;
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);
  Pass(0.5f);
  EXPECT_TRUE(shows(office, WARSHIP::ECurrencyType_Military));
  EXPECT_TRUE(shows(office, order));
  TapCell(office, "TabGrid", 3);
  EXPECT_FALSE(shows(office, order)) << "these draws cost diamonds";
}

TEST_F(SupplyOffice, EachPartOfAPriceStandsBesideItsOwnPicture) {
  // With 3 orders the price of ten has two parts, as this test needs. With none or with ten it
  // would have a single part and no second picture.
  SetHeld(std::uint32_t(Consume(kFirstVoyage, ELotteryWay_ten)->ConsumeItemID1), 3);
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);   // First Voyage
  Pass(0.5f);
  const auto icon = [&](const char* name) { return GetUIComponet<Texture>(*office.GetGameObject(), name)->path; };
  EXPECT_EQ(TextOf(office, "BuyTwo/MoneyPrice"), "3");
  EXPECT_EQ(TextOf(office, "BuyTwo/SecondPrice"), "1960");
  EXPECT_NE(icon("BuyTwo/MoneyPriceIcon"), icon("BuyTwo/SecondPriceIcon"));
  // The single draw is still free here, so it has no second part to show.
  EXPECT_FALSE(IsShown(office, "BuyOne/SecondPrice"));
}

TEST_F(SupplyOffice, AMonthCardLeavesItsExactShareOfThePrice) {
  constexpr int kCard = 98, kMonthCard = 3;   // its id, its type
  room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards = {
      PROTO_DIAMOND::TCard{.Id = PROTO_DIAMOND::ECardId(kCard), .RemainDays = 1, .CardType = kMonthCard}};
  // A copy of the row, since the table's own is not to be edited in place. It takes effect with
  // SetMetaData.
  StdLotteryCoreConsume ten = *Consume(kFirstVoyage, ELotteryWay_ten);
  ten.CardID = kMonthCard;
  // In parts of ten thousand: 2800 × 8500 / 10000 = 2380.
  ten.CardDiscount = 8500;
  SetMetaData(ten);
  room.Tell(PROTO_DIAMOND::SM_CARD_LIST);
  SendLOTTERY_CORE_WAY(kFirstVoyage, true, 0);   // the first is free
  // Orders would pay first and make parts[0] an item, so none may be left when the diamonds are
  // checked.
  SetHeld(std::uint32_t(ten.ConsumeItemID1), 0);
  EXPECT_EQ(PriceOf(kFirstVoyage, ELotteryWay_ten).parts[0].count, 2380);
  SendLOTTERY_CORE_WAY(kFirstVoyage, false, 0);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), 3680 - 2380);
}

TEST_F(SupplyOffice, WhoseMonthCardHasEndedReadsTheFullPriceFirst) {
  constexpr int kCard = 98, kMonthCard = 3;   // its id, its type
  // Replaces the whole list of cards with this one and tells the client. One day left means that
  // the card still counts, 0 that it has ended.
  const auto tellCard = [&](std::uint32_t days) {
    room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards = {
        PROTO_DIAMOND::TCard{.Id = PROTO_DIAMOND::ECardId(kCard), .RemainDays = days, .CardType = kMonthCard}};
    room.Tell(PROTO_DIAMOND::SM_CARD_LIST);
  };
  StdLotteryCoreConsume ten = *Consume(kFirstVoyage, ELotteryWay_ten);
  ten.CardID = kMonthCard;
  ten.CardDiscount = 8500;
  SetMetaData(ten);
  SetHeld(std::uint32_t(ten.ConsumeItemID1), 0);
  SendLOTTERY_CORE_WAY(kFirstVoyage, true, 0);   // the first is free
  tellCard(1);
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);
  Pass(0.5f);
  EXPECT_EQ(TextOf(office, "BuyTwo/MoneyPrice"), "2380");
  // The card ends while the page still reads 2380.
  tellCard(0);
  const int before = Money(WARSHIP::ECurrencyType_Diamond);
  // The first tap pays nothing, because the price has changed since it was shown. It only brings
  // the label up to 2800, and the next tap agrees to that.
  Tap(office, "BuyTwo");
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), before);
  EXPECT_EQ(TextOf(office, "BuyTwo/MoneyPrice"), "2800");
  Tap(office, "BuyTwo");
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), before - 2800);
}

TEST_F(SupplyOffice, WithoutAnItemInTheRulesMoneyPays) {
  constexpr int kItemsElseMoney = 3, kItemsThenMoney = 4;
  SendLOTTERY_CORE_WAY(kFirstVoyage, true, 0);   // the first is free
  // Both rules are tried with no item named in the row. Each must then give one part in money, and
  // the server must take just that amount.
  for (const int type : {kItemsElseMoney, kItemsThenMoney}) {
    StdLotteryCoreConsume single = *Consume(kFirstVoyage, ELotteryWay_sigle);
    single.ConsumeType = type;
    single.ConsumeItemID1 = single.ConsumeItemCnt1 = 0;
    SetMetaData(single);
    const DrawPrice price = PriceOf(kFirstVoyage, ELotteryWay_sigle);
    ASSERT_EQ(price.parts.size(), 1u);
    // Read again in each round, as the draw of the round before has already cost diamonds.
    const int before = Money(WARSHIP::ECurrencyType_Diamond);
    SendLOTTERY_CORE_WAY(kFirstVoyage, true, price.voucher);
    EXPECT_EQ(before - Money(WARSHIP::ECurrencyType_Diamond), price.parts[0].count);
  }
}

// A part of an item counts as a whole one, and no coupon is spent for nothing.
TEST_F(SupplyOffice, CouponsMakeItemsFewer) {
  constexpr std::uint32_t kHalf = 1500013;
  SendLOTTERY_CORE_WAY(kMirage, true, 0);   // the first is free
  // Leaves him one coupon of kHalf and none of the others: the comparison yields 1 or 0, which is
  // the count to hold.
  for (const int voucher : GetPropertyList<int>(GetMetaData<StdLotteryCoreDiscount>(1), "discount_item"))
    if (voucher > 0) SetHeld(std::uint32_t(voucher), std::uint32_t(voucher) == kHalf);
  const auto order = std::uint32_t(Consume(kMirage, ELotteryWay_ten)->ConsumeItemID1);
  // Eleven orders cover ten draws entirely, so no diamonds enter the price.
  SetHeld(order, 11);
  // Half of one order counts as a whole one, so the coupon would save nothing and isn't chosen.
  EXPECT_EQ(PriceOf(kMirage, ELotteryWay_sigle).voucher, 0u);
  const DrawPrice ten = PriceOf(kMirage, ELotteryWay_ten);
  ASSERT_EQ(ten.parts.size(), 1u);
  // Half of ten orders. After the draw 11 - 5 = 6 are left, and the coupon is spent.
  EXPECT_EQ(ten.parts[0].count, 5);
  SendLOTTERY_CORE_WAY(kMirage, false, ten.voucher);
  EXPECT_EQ(Held(order), 6u);
  EXPECT_EQ(Held(kHalf), 0u);
}

TEST_F(SupplyOffice, WhatIsShownIsWhatIsTaken) {
  // A fixed seed, so that the step named in a failure message leads to the same state in the next
  // run.
  std::mt19937 dice(7);
  const auto one = [&](std::uint32_t below) { return std::uint32_t(dice() % below); };
  room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards.push_back(PROTO_DIAMOND::TCard{});   // it makes no draw cheaper
  for (int i = 0; i < 100; ++i) {
    const int lotteries[] = {kFirstVoyage, 102, kMirage, kHighSkies, kArmoury};
    const int lottery = lotteries[one(5)];
    const ELotteryWay way = one(2) ? ELotteryWay_sigle : ELotteryWay_ten;
    const auto consume = Consume(lottery, way);
    // From 0 to 13 held, which covers paying ten draws with no items, with some and with enough.
    if (consume->ConsumeItemID1 > 0) SetHeld(std::uint32_t(consume->ConsumeItemID1), one(14));
    // Each coupon is held about one time in four, and never more than one of it. The check at the
    // end of the round relies on this when it expects none left after use.
    for (const int voucher : GetPropertyList<int>(GetMetaData<StdLotteryCoreDiscount>(1), "discount_item"))
      if (voucher > 0) SetHeld(std::uint32_t(voucher), one(4) == 0);
    for (const auto& card : room.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards) card->RemainDays = one(2);
    room.Tell(PROTO_DIAMOND::SM_CARD_LIST);
    // Added in each round, so that even a full 2800 for ten draws at First Voyage can be paid.
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 3000);

    const DrawRule rule = lottery == kArmoury ? DrawRule::Plain : DrawRule::Office;
    // The price is fixed before the draw, from the same holdings that the server will charge.
    const DrawPrice price(*GetMetaData<StdLotteryCore>(lottery), consume, way, rule);
    const int diamonds = Money(WARSHIP::ECurrencyType_Diamond);
    const std::uint32_t items = consume->ConsumeItemID1 > 0 ? Held(std::uint32_t(consume->ConsumeItemID1)) : 0;
    int money = 0, taken = 0;
    // A part with a currency is money, one without is items. The two sums are compared with what
    // each purse lost.
    for (const auto& part : price.parts) (part.currency ? money : taken) += part.count;
    SendLOTTERY_CORE_WAY(std::uint32_t(lottery), way, price.voucher);
    EXPECT_EQ(diamonds - Money(WARSHIP::ECurrencyType_Diamond), money) << lottery << " in step " << i;
    if (consume->ConsumeItemID1 > 0)
      EXPECT_EQ(int(items - Held(std::uint32_t(consume->ConsumeItemID1))), taken) << lottery << " in step " << i;
    if (price.voucher) EXPECT_EQ(Held(price.voucher), 0u);
  }
}

TEST_F(SupplyOffice, AnAnswerLeadsToNoFurtherRequest) {
  int asked = 0;
  // The old sender is copied into the lambda before the assignment, so the call inside reaches the
  // server and not the lambda itself.
  gLink.send = [&, answer = gLink.send](Command command, const std::string& body) {
    ++asked;
    answer(command, body);
  };
  for (const auto& tab : SupplyTabs()) {
    auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(tab->LotteryShop);
    Pass(1);
    // Reads the counter and sets it back to 0, so each tab has its own limit. What is asked while
    // the office closes counts towards the next tab.
    EXPECT_LE(std::exchange(asked, 0), 3) << tab->LotteryShop;
    office.Close();
    Pass(1);
  }
}

TEST_F(SupplyOffice, ThePreviewListsTheShipsOfTheSeason) {
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(2);   // Mirage
  Pass(1);
  Touch(office, "ItemShow");
  Pass(1);
  const auto& preview = GetUI<ShopDisplayUILogic>();
  ASSERT_TRUE(preview.IsVisible());
  EXPECT_TRUE(CellOf(preview, "ShipGrid", 9).IsActive());
  // CellOf throws for a cell that doesn't exist. With cell 9 active and cell 10 missing, the list
  // has exactly ten ships.
  EXPECT_THROW(CellOf(preview, "ShipGrid", 10), GameError);
}

TEST_F(SupplyOffice, ASeasonTellsThePoolsAndTheGroupsThatItHas) {
  StdLotteryCoreStyle5 pools = *GetMetaData<StdLotteryCoreStyle5>(kFirstVoyage);
  // Without a second pool the season has one guarantee left, so cell 0 must be there and cell 1
  // must not. The row is changed before the office opens and reads it.
  pools.poolid2 = 0;
  SetMetaData(pools);
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);   // First Voyage
  Pass(1);
  EXPECT_TRUE(CellOf(office, "Guarantees", 0).IsActive());
  EXPECT_THROW(CellOf(office, "Guarantees", 1), GameError);
  Touch(office, "ItemShow");
  Pass(1);
  const std::string groups = TextsOf(GetUI<LotteryShipJackpotPreviewUILogic>(), "Title");
  for (const char* name : {"chuanqi", "xiyou", "putong"})
    EXPECT_NE(groups.find(Localise(Format("ID_Dajunxu_choukayulan_{0}", name))), std::string::npos) << groups;
}

TEST_F(SupplyOffice, TwoQuickTapsDrawOnce) {
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(2);   // Mirage
  Pass(1);
  // Looked up at each call, as there are no counts for this lottery until a draw has been
  // answered.
  const auto counts = [] { return GetLotteryDrawCntInfo(Datas<LotteryCore>().GetLotteryInfo(kMirage)); };
  const auto& lottery = *GetMetaData<StdLotteryCore>(kMirage);
  // The first draw goes to a link that answers nothing, as if the server were still busy. The real
  // link is put back before the second.
  const Link server = std::exchange(gLink, {[](Command, std::string) {}, [] {}});   // it is slow
  office.Draw(lottery, ELotteryWay_sigle);
  gLink = server;
  // Draw is called directly here, so the touch that would come before it is counted by hand.
  // Otherwise both draws would seem to come from one touch.
  ++gTouches;
  office.Draw(lottery, ELotteryWay_sigle);
  // The real server would have answered a second request and so brought counts. That there are
  // none shows that it was held back.
  EXPECT_FALSE(counts());
  // Long enough for the wait on the unanswered draw to end, after which a new one is let through.
  Pass(6);
  ++gTouches;
  office.Draw(lottery, ELotteryWay_sigle);
  Pass(0.5f);
  Confirm();   // he wants it again
  ASSERT_TRUE(counts());
  EXPECT_EQ(counts()->LotteryResCnt, 1u);
}

TEST_F(SupplyOffice, AFreeDrawLightsItsTabUntilItIsTaken) {
  const auto highSkies = GetMetaData<StdLotteryShop>(5);
  EXPECT_TRUE(HasSupplyNews(*highSkies));
  SendLOTTERY_CORE_WAY(kHighSkies, true, 0);
  for (const int voucher : GetPropertyList<int>(GetMetaData<StdLotteryCoreDiscount>(1), "discount_item"))
    if (voucher > 0) SetHeld(std::uint32_t(voucher), 0);   // one of them would make it free again
  EXPECT_FALSE(HasSupplyNews(*highSkies));
}

TEST_F(SupplyOffice, EachTabWithAFreeDrawIsLit) {
  constexpr int kShips = 1;
  // Coupons could keep a tab lit after its free draw is gone, so all of them are taken away first.
  for (const auto& row : ShopDiscountDatas(kShips))
    for (const int voucher : GetPropertyList<int>(row, "discount_item"))
      if (voucher > 0) SetHeld(std::uint32_t(voucher), 0);
  SendToServerShopGetItemList(kShips);
  // Every tab starts with a free draw except those of type Supply_Chosen.
  for (const auto& tab : SupplyTabs()) EXPECT_EQ(HasSupplyNews(*tab), tab->Type != Supply_Chosen) << tab->LotteryShop;
  const auto cruisers = Datas<Shops>().GetShopData(kShips)->itemList->items[0];
  // Buying one of the first item uses up its free draw, and tab 3 goes dark.
  SendToServerShopBuy({.ShopID = kShips,
                       .ShopItemID = cruisers->ShopItemID,
                       .ItemID = cruisers->ShopGoods[0]->ItemStdID,
                       .BuyCount = 1});
  const auto isLit = [] { return HasSupplyNews(*GetMetaData<StdLotteryShop>(3)); };
  EXPECT_FALSE(isLit());
  // Coupons that only lower the price come first, because none is taken back in between. A free
  // one held earlier would keep the tab lit and spoil their check.
  for (const bool isFree : {false, true})
    for (const int voucher : GetPropertyList<int>(ShopDiscountDatas(kShips)[1], "discount_item"))
      if (voucher > 0 && (GetMetaData<StdItem_Stuff>(voucher)->item_to_xxx_param1 == 0) == isFree) {
        SetHeld(std::uint32_t(voucher), 1);
        EXPECT_EQ(isLit(), isFree) << "a voucher that only lowers the price is no news";
      }
}

TEST_F(SupplyOffice, WhatADrawOfGoodsBroughtIsClosedByItsOwnButton) {
  constexpr int kCruiserSupplies = 3;
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(kCruiserSupplies);
  Pass(1);
  const auto cruisers = Datas<Shops>().GetShopData(1)->itemList->items[0];
  office.Draw(ShopDraw{1, cruisers->ShopItemID, cruisers->ShopGoods[0]->ItemStdID});
  Pass(60);   // a great prize takes its time
  // The result is a part of the office and not a screen of its own, so it may be null and is
  // tested before use. This is also why the office's button closes it while the office stays open.
  const auto result = office.GetSubUI<ShopRewardUILogic>();
  ASSERT_TRUE(result && result->IsVisible());
  Touch(office, "DoneButton");
  EXPECT_FALSE(result->IsVisible());
  EXPECT_TRUE(office.IsVisible());
}

TEST_F(SupplyOffice, AShipThatIsDrawnAfterGoodsHasNoCardBehindTheResult) {
  constexpr int kCruiserSupplies = 3;
  // A ship that he doesn't have yet, so that receiving it is news to the client.
  const int ship = FirstRow<StdItem_Stuff>([](const StdItem_Stuff& item) {
                     return item.item_type == EItemType_Warship && !Datas<Warships>().HasShipOf(item.id);
                   })->id;
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(kCruiserSupplies);
  Pass(1);
  const auto cruisers = Datas<Shops>().GetShopData(1)->itemList->items[0];
  office.Draw(ShopDraw{1, cruisers->ShopItemID, cruisers->ShopGoods[0]->ItemStdID});
  Pass(60);   // a great prize takes its time
  Touch(office, "DoneButton");
  Pass(1);
  // Counted once the goods' result is closed, so that just one more screen may appear after the
  // next draw.
  const int before = GameManager::UIManager().GetCurrentUICount();
  // Gives the ship before the draw is answered, so the client learns of it while it still waits
  // for the result. Other commands pass through unchanged.
  gLink.send = [&, answer = gLink.send](Command command, const std::string& body) {
    if (command == CSM_LOTTERY_CORE_WAY)
      standin::Give(room, std::uint32_t(ship), 1);   // a prize comes before the result
    answer(command, body);
  };
  office.Draw(*GetMetaData<StdLotteryCore>(kFirstVoyage), ELotteryWay_sigle);
  Pass(1);
  ASSERT_TRUE(Datas<Warships>().HasShipOf(ship));
  EXPECT_EQ(GameManager::UIManager().GetCurrentUICount(), before + 1) << "the result alone";
}

TEST_F(SupplyOffice, WhoReadARebateDoesNotPayTheFullPriceOfGoods) {
  constexpr int kCruiserSupplies = 3;
  const auto cruisers = [] { return Datas<Shops>().GetShopData(1)->itemList->items[0]; };
  // Changes the client's own record in tenths of the price, 5 for half and 10 for the full one.
  // The open screen isn't told and goes on showing the old price until it reloads.
  const auto setRebate = [&](std::uint32_t tenths) {
    for (const auto& goods : cruisers()->ShopGoods) goods->Discount = tenths;
  };
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(kCruiserSupplies);
  Pass(1);
  setRebate(5);
  office.ReloadDatas();
  Pass(2);
  const std::string half = TextOf(office, "BuyTwo/MoneyPrice");
  setRebate(10);
  const int before = Money(WARSHIP::ECurrencyType_Diamond);
  Tap(office, "BuyTwo");
  // The label still read half when he tapped, so nothing is taken and the tap only renews the
  // price.
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), before);
  EXPECT_NE(TextOf(office, "BuyTwo/MoneyPrice"), half);
  setRebate(5);
  office.ReloadDatas();
  Pass(2);
  setRebate(10);
  // The price now changes with no time between the reload and the touch. He can't have read the
  // new one, so this touch must not pay either.
  office.ReloadDatas();   // under his finger
  TouchAtOnce(office, "BuyTwo");
  Pass(0.7f);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), before);
}

TEST_F(SupplyOffice, CountersAreTheSameAfterANewLogin) {
  const auto count = [] {
    const auto counts = GetLotteryDrawCntInfo(Datas<LotteryCore>().GetLotteryInfo(kFirstVoyage));
    // No counts at all read as 0, so the lambda can be used before the first draw too.
    return counts ? int(counts->LotteryResCnt) : 0;
  };
  standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 3000);
  SendLOTTERY_CORE_WAY(kFirstVoyage, false, 0);
  EXPECT_EQ(count(), 10);
  // Empties the client's counts as a new login would. The ten draws can then come back only from
  // the server's answer.
  Datas<LotteryCore>().UpdataAllLotteryCoreInfo({});
  Send(PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_ALL_INFO);
  EXPECT_EQ(count(), 10);
}

TEST_F(SupplyOffice, AnOpenTabAsksForItsCountsOnce) {
  int asked = 0;
  const auto serve = gLink.send;
  gLink.send = [&](Command command, const std::string& body) {
    // The comparison adds 1 for this command and 0 for others, which are still passed on so that
    // the page gets its data.
    asked += command == CSM_LOTTERY_CORE_SINGLE_INFO;
    serve(command, body);
  };
  Open<MilitarySuppliesRaffleAssembleUILogic>(5);   // High Skies
  Pass(3);
  EXPECT_EQ(asked, 1);
  // The sender refers to local variables of this test, so it must not outlive them.
  gLink.send = serve;
}

TEST_F(SupplyOffice, WhoAgreedToAPricePaysNoOther) {
  const auto order = std::uint32_t(Consume(kFirstVoyage, ELotteryWay_ten)->ConsumeItemID1);
  auto& office = Open<MilitarySuppliesRaffleAssembleUILogic>(1);
  Pass(1);
  SetHeld(order, 3);
  office.Draw(*GetMetaData<StdLotteryCore>(kFirstVoyage), ELotteryWay_ten);
  Pass(1);   // 3 orders and 1960 diamonds
  // The orders go while the question is open. The draw would now cost 2800 diamonds and not the
  // 1960 he was asked about, so agreeing must take nothing.
  SetHeld(order, 0);
  const int diamonds = Money(WARSHIP::ECurrencyType_Diamond);
  Confirm();
  Pass(1);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Diamond), diamonds);
}
