// What he has paid for outlasts a night, and a game that ends amid it.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/WARSHIP.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdSaleShop.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace standin;

namespace {
// Gives each test a fresh lobby with one captain, his room and a full purse. A test sends requests
// through Ask or calls the servers' functions directly, then lets a morning, a login or some
// minutes pass, and looks at what the room keeps.
struct Interrupted : testing::Test {
  Interrupted() {
    // Answers have to go somewhere; the tests that care what is told put a recorder of their own
    // here.
    lobby.captain.send = [](Command, const std::string&) {};
    // A million of each currency from 1 to 30 keeps requests from failing for want of money, so
    // the tests compare amounts before and after instead of expecting absolute ones.
    for (std::uint32_t currency = 1; currency <= 30; ++currency) Earn(room, currency, 1'000'000);
  }
  // Body is deduced from the command alone: type_identity_t takes the second parameter out of
  // deduction, which lets callers write plain braces with named fields.
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  // Must stand before room, which is a reference into it; members are initialized in the order of
  // declaration.
  LobbyHere lobby;
  Room& room = lobby.room;
};
}

TEST_F(Interrupted, ARecruitIsAsFarInTheMorningAsHeWasAtNight) {
  using namespace PROTO_MEMBER_RECRUIT;
  (*FindAnswer(CSM_MEMBER_RECRUIT_INFO))(room, "");
  auto& offers = room.Kept(SCM_MEMBER_RECRUIT_INFO).RecruitInfo;
  const std::uint32_t house = offers[0]->RecruitStdID;
  for (int i = 0; i < 3; ++i) Ask(CSM_MEMBER_RECRUIT, {.RecruitStdId = house});
  const std::uint32_t value = offers[0]->RecruitValue;
  // Without this, a value that stayed at zero would pass the comparisons below.
  ASSERT_GT(value, 0u);
  for (int day = 0; day < 5; ++day) {
    Happen(EachMorning, room);
    const auto offer = FindBy(offers, &TRecruitInfo::RecruitStdID, house);
    ASSERT_TRUE(offer) << day;
    EXPECT_EQ(offer->RecruitValue, value);
  }
}

TEST_F(Interrupted, HisFirstPaymentBringsSomethingWhateverBecameOfItsPack) {
  const auto held = [&] { return AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond); };
  const std::uint32_t before = held();
  TakePayment(room, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "gift_68", "amount": 6800}})",
                           NewOrder(room), room.role));
  // A tenth of the amount: 6800 / 10 = 680.
  EXPECT_EQ(held(), before + 680);
}

// Two of the store's windows were open.
TEST_F(Interrupted, ACardThatIsHisForGoodIsPaidBack) {
  // Pays for the same card under a new order number each time, so the second call is a second
  // purchase and not the first one repeated, and returns what the purse gained.
  const auto gain = [&] {
    const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond);
    TakePayment(room, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "first_card_5", "amount": 4500}})",
                             NewOrder(room), room.role));
    return AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond) - before;
  };
  // The first payment buys the card itself; the second finds it already his and gives back 4500 /
  // 10 = 450.
  EXPECT_EQ(gain(), 0u);
  EXPECT_EQ(gain(), 450u);
}

TEST_F(Interrupted, AMonthCardPaysForEachDay) {
  using namespace PROTO_DIAMOND;
  Ask(CM_CARD_BUY_DIAMOND, {.CardId = ECardId_Month});
  auto& letters = room.Kept(PROTO_EMAIL::SM_LIST).Emails;
  letters.clear();
  Ask(CM_GET_CARD_DIAMOND, {.CardId = ECardId_Month});   // on the first day only
  for (int day = 0; day < 40; ++day) Happen(EachMorning, room);
  // With the day he fetched himself that makes 30; the other 11 of the 40 mornings bring nothing.
  // It is an ASSERT because the next line reads letters[0].
  ASSERT_EQ(letters.size(), 29u);
  EXPECT_EQ(letters[0]->items.size(), FindBy(room.Kept(SM_CARD_LIST).Cards, &TCard::Id, ECardId_Month)->Items.size());
}

TEST_F(Interrupted, ABidForAShipThatHasComeMeanwhileIsPaidBack) {
  const auto sale = GetMetaData<StdSaleShop>(1);
  const auto money = std::uint32_t(sale->currency_type1), before = AmountOf(room, money);
  Ask(PROTO_SALE_SHOP::CM_ASK_BUY, {.StdIndexId = 1, .CostCount = std::uint32_t(sale->price + sale->offer)});
  // The money must be gone first, or the last line would hold even if nothing had been paid back.
  ASSERT_LT(AmountOf(room, money), before);
  Give(room, std::uint32_t(sale->item_id), 1);
  lobby.world.MoveClock("2 minutes");
  EXPECT_EQ(AmountOf(room, money), before);
}

TEST_F(Interrupted, AMonthsRollCallOwesNoPrize) {
  using namespace PROTO_SIGN_IN;
  const auto& letters = room.Kept(PROTO_EMAIL::SM_LIST).Emails;
  const std::size_t before = letters.size();
  Happen(EachMorning, room);
  auto& month = *room.Kept(SM_UPDATE_MONTH_SIGN).MonthSign;
  // Another month than the current one, still within 1 to 12: 3 becomes 4, and 12 becomes 12 % 12
  // + 1 = 1.
  month.Cur_Month = month.Cur_Month % 12 + 1;
  month.MonthSignCount = 28;
  // The first of these finds the old month and sends what it owed; the second must not send it
  // again.
  for (int day = 0; day < 2; ++day) Happen(EachMorning, room);
  EXPECT_EQ(letters.size(), before + 1);
}

TEST_F(Interrupted, AWheelOwesNoPrize) {
  using namespace PROTO_LUCKYSHOOTING;
  const auto wheel =
      std::uint32_t(FirstRow<StdLuckyShootingActivity>([](auto& row) { return row.consumptiontype == 1; })->id);
  for (int i = 0; i < 20; ++i) {   // the light never stops: he closes the game
    Ask(CM_LUCKYSHOOTING, {.activityid = wheel});
    Happen(EachLogin, room);
  }
  // The rounds went on though no spin was reported as ended; the logins in between had to settle
  // them.
  EXPECT_GE(room.Kept(SM_LUCKYSHOOTING_INFO, wheel).LuckyShootingRounds, 2u);
}

TEST_F(Interrupted, WhatHeDrewAsHisLineBrokeIsNamedAtHisNextLogin) {
  constexpr std::uint32_t kPaintTicket = 1190023, kChest = 1202003, kBook = 1483014, kInk = 1490071;
  for (const std::uint32_t item : {kPaintTicket, kChest, kBook, kInk, std::uint32_t(kFuelItem)}) Give(room, item, 100);
  const auto draw = std::ranges::find_if(ServerList("shops/server/goods"),
                                         [](const ServerRow& row) { return row.Number("ShopID") == 1; });
  const Command items = PROTO_SHOP::SM_SHOP_SHOW_ITEM;
  // One row for each way to draw: its name for the failure text, the request, and the message that
  // must name the gain at login. Books and star cards have messages of their own; the other rows
  // share items.
  const struct {
    const char* what;
    std::function<void()> draw;
    Command names;
  } all[] = {
      {"ships",
       [&] {
         Ask(PROTO_SHOP::CM_SHOP_BUY, {.ShopID = 1,
                                       .ShopItemID = draw->Number("ShopItemID"),
                                       .ItemID = draw->Number("ItemStdID"),
                                       .BuyCount = 1,
                                       .Price = draw->Number("Price")});
       },
       items},
      {"a lottery's prizes",
       [&] {
         Ask(PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_WAY,
             {.StdLotteryCorelID = std::uint32_t(FirstRow(&StdLotteryCore::Type, 10)->Id),
              .LotteryWay = PROTO_LOTTERY_CORE::ELotteryWay_sigle});
       },
       items},
      {"paints",
       [&] {
         Ask(PROTO_PAINTING_SHOP::CSM_PAINTING_LOTTERY_WAY,
             {1, PROTO_PAINTING_SHOP::ELotteryWay(PROTO_PAINTING_SHOP::ELotteryWay_ten)});
       },
       items},
      {"pets", [&] { Ask(PROTO_POKEMON::CM_POKEMON_LOTTERY, {.lottery_way = PROTO_POKEMON::ELotteryWay_only}); },
       items},
      {"the jackpot", [&] { Ask(PROTO_JACKPOT::CM_JACKPOT_LAUNCH, {}); }, items},
      {"the wheel",
       [&] {
         const auto wheel = FirstRow(&StdLuckyShootingActivity::consumptiontype, 1);
         Ask(PROTO_LUCKYSHOOTING::CM_LUCKYSHOOTING, {.activityid = std::uint32_t(wheel->id)});
       },
       items},
      {"the range", [&] { (*FindAnswer(PROTO_SHOOTING::CM_SHOOTING))(room, ""); }, items},
      {"a frame", [&] { Ask(PROTO_FRAME::CM_FRAME_GET, {.stdframeid = 2}); }, items},
      {"a chest", [&] { Ask(PROTO_ITEM::CM_ITEM_USE, {.ItemID = ItemOfKind(room, kChest)->ItemID, .Count = 1}); },
       items},
      {"a book", [&] { Ask(PROTO_LABORATORY::CM_LABORATORY_MANUAL_AUTHENTICATE, {.ManualStdID = kBook, .Cnt = 1}); },
       PROTO_LABORATORY::SM_LABORATORY_MANUAL_APPEND},
      {"star cards",
       [&] { Ask(PROTO_STARMAP::CM_STARMAP_STARCARD_LOTTERY, {.LotteryType = PROTO_STARMAP::ELotteryWay_ten}); },
       PROTO_STARMAP::SM_STARMAP_STARCARD_LOTTERY_CARDINFO},
  };
  std::set<Command> told;
  lobby.captain.send = [&](Command command, const std::string&) { told.insert(command); };
  // This draw is the row's function and hides the iterator above, which the first row still
  // reaches through its capture.
  for (const auto& [what, draw, names] : all) {
    draw();
    // Two logins without a word from him must both name the gain, as the first could have been cut
    // off; the third comes after Heard and must be silent about it.
    for (const bool isHeard : {false, false, true}) {   // his login may break, too
      if (isHeard) Heard(room, LatestGain(room));
      told.clear();
      lobby.world.Enter(lobby.captain);
      EXPECT_EQ(told.contains(names), !isHeard) << what;
    }
  }
}

TEST_F(Interrupted, WhatHasArrivedIsNotNamedAgainUnlessHisGameEnded) {
  int named = 0;
  lobby.captain.send = [&](Command command, const std::string&) { named += command == PROTO_SHOP::SM_SHOP_SHOW_ITEM; };
  Ask(PROTO_JACKPOT::CM_JACKPOT_LAUNCH, {});
  // Arrived silences a login within the same game, but not the one after BeginGame. The counter
  // isn't reset in between, so the 1 at the end is the total.
  Arrived(room, LatestGain(room));
  lobby.world.Enter(lobby.captain);   // his line broke
  EXPECT_EQ(named, 0);
  BeginGame(room);
  lobby.world.Enter(lobby.captain);
  EXPECT_EQ(named, 1);
}

TEST_F(Interrupted, PrizesThatHeHasReachedFollowHimWhenAnEventBeginsAnew) {
  using namespace PROTO_ACTIVITY;
  constexpr std::uint32_t kCarnival = 777, kCommonShip = 2020, kCarnivalsTasks = 22;
  // Empties the mailbox, drops the event and begins it again, then counts the letters that this
  // brought. Clearing first keeps letters of earlier calls out of the count.
  const auto lettersAfter = [&](std::uint32_t activity, EActivityType type) {
    auto& letters = room.Kept(PROTO_EMAIL::SM_LIST).Emails;
    letters.clear();
    RemoveBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, activity);
    BeginActivity(room, activity, type);
    return letters.size();
  };
  lettersAfter(kCarnival, ID_Carnival);
  lettersAfter(kCommonShip, ID_CastingShip);
  room.Kept(PROTO_THE7DAYACTIVITY::SM_ACTIVITYPROGRESS, kCarnivalsTasks).progress = 10'000;
  room.Kept(PROTO_CASTING_WARSHIPS::SM_OWN_CONTRIBUTE).contribute = 1'000'000;
  EXPECT_EQ(lettersAfter(kCarnival, ID_Carnival), 1u);
  EXPECT_EQ(lettersAfter(kCommonShip, ID_CastingShip), 1u);
  // Beginning once more brings nothing, although the progress set above was not taken back by the
  // test.
  EXPECT_EQ(lettersAfter(kCarnival, ID_Carnival), 0u) << "once";
  EXPECT_EQ(lettersAfter(kCommonShip, ID_CastingShip), 0u) << "once";
}
