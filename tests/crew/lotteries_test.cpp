// Events in which commanders and their equipment are won.
#include "crew/lotteries/CommanderEquipDrawUILogic.h"
#include "crew/lotteries/CommanderOpenBoxUILogic.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreRecharge.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/cells/CellLotteryDrawBtn.h"
using namespace PROTO_LOTTERY_CORE;

namespace {
// The first three are ids of lotteries in StdLotteryCore, the last two are ids of items in the
// pack.
constexpr int kArmoury = 141, kChests = 131, kOrders = 101, kOrderPiece = 1500021, kHalfPriced = 1500013;

struct Draws : Lobby, testing::Test {
  Draws() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30, .Gold = 1000};
    room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 5000;
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  }
  // Makes the activity from the lottery's own row and opens the page on it directly, so no
  // announcement by the server is needed. The stop is passed on unchanged as StopTime; 86400 is a
  // day in seconds.
  template <class Event>
  Event& Begin(int lottery, std::uint32_t stop = 86400) {
    const auto row = GetMetaData<StdLotteryCore>(lottery);
    Open<Event>(Ref<PROTO_ACTIVITY::TActivity>(
        PROTO_ACTIVITY::TActivity{.id = std::uint32_t(row->LotteryActivity), .StopTime = stop}));
    Frame();
    Frame();
    return GetUI<Event>();
  }
  // Reads the server's purse, so it tells what was really charged, whatever the page shows.
  std::uint32_t Diamonds() { return room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond; }
  // Pays past the page: the recharge row for a single chest leads to the product, and the finished
  // order goes straight to the server without a touch.
  void PayForChest() {           // in the store
    constexpr int kSingle = 1;   // type
    const auto row = FirstRow<StdLotteryCoreRecharge>(
        [](auto& one) { return one.StdLotteryCoreStdID == kChests && one.type == kSingle; });
    const auto product = Datas<Recharge>().GetRechargeById(row->Recharge);
    const std::string order = Format(R"("orderId": "{0}", "roleId": "{1}", "itemId": "{2}", "amount": {3})",
                                     standin::NewOrder(room), room.role, product->ItemID, product->Price);
    // Format takes braces for places to fill, so the order's own are put around it afterwards.
    standin::TakePayment(room, "{" + order + "}");
  }
  // A lottery without counts gives 0, so tests may ask before the first draw.
  static int Drawn(int lottery) {
    const auto counts = GetLotteryDrawCntInfo(Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(lottery)));
    return counts ? int(counts->StageCnt) : 0;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Draws, SayWhetherTheyEnd) {
  // The highest 32-bit value, 4294967295, marks an event without an end.
  constexpr std::uint32_t kNever = ~0u;
  const std::string always = "ID_Period_NevelExpire";
  EXPECT_NE(TextOf(Begin<CommanderEquipDrawUILogic>(kArmoury), "lblTime"), always);
  CloseByName("CommanderEquipDrawUILogic");
  Frame();
  EXPECT_EQ(TextOf(Begin<CommanderEquipDrawUILogic>(kArmoury, kNever), "lblTime"), always);
  EXPECT_EQ(TextOf(Begin<CommanderOpenBoxUILogic>(kChests, kNever), "lblTime"), always);
}

TEST_F(Draws, TenPiecesOfEquipmentLeaveAMomentAfterTheTouchAndFillTheBar) {
  auto& armoury = Begin<CommanderEquipDrawUILogic>(kArmoury);
  // Cell 1 draws ten. The second touch comes before the first has led to a draw and must add
  // nothing: two requests would make 20 draws for 1440 diamonds instead of 10 for 720.
  for (int touches = 0; touches < 2; ++touches) Touch(GetUIGameObject(CellOf(armoury, "grdDrawBtn", 1), "btnDraw"));
  Pass(1);
  EXPECT_EQ(Drawn(kArmoury), 0);
  Pass(1);
  EXPECT_EQ(Drawn(kArmoury), 10);
  EXPECT_EQ(Diamonds(), 5000u - 720);
  EXPECT_EQ(TextOf(armoury, "lblDrawCount"), "10");
  CloseByName("ItemToastUILogic");
  Frame();
  Frame();
  Touch(Weak<SceneObject>(&CellOf(armoury, "grdReward", 0)));
  Frame();   // the first stage asks for ten
  EXPECT_EQ(GetLottoryStageRewardState(GetMetaData<StdLotteryCore>(kArmoury),
                                       Datas<LotteryCore>().GetLotteryInfo(kArmoury), 0),
            LotteryStage_Taken);
}

TEST_F(Draws, AChestIsOpenedOnceAtATimeAndShowsItsCardsAfterwards) {
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  // The place is noted while the button is in view. The second touch goes to that place and not to
  // the button, so it meets whatever lies there once the chest is opening.
  const glm::vec2 place = PlaceOnScreen(*GetUIGameObject(*chests.GetGameObject(), "priceOne/btnDraw"));
  Touch(chests, "priceOne/btnDraw");
  TouchAt(place);
  EXPECT_EQ(Drawn(kChests), 1);
  EXPECT_TRUE(IsShown(chests, "goOpenBox"));
  Pass(3);
  EXPECT_FALSE(IsShown(chests, "goOpenBox"));
}

TEST_F(Draws, AChestsPrizesStayOpenUnderAnotherPage) {
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  Touch(chests, "btnRewardShow");
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_TRUE(IsShown(chests, "prefabRewardShow"));
}

TEST_F(Draws, ACommanderWhomThePlayerHasIsMarked) {
  constexpr std::uint32_t kGuChangfeng = 1400101;   // his card, the second of the main prizes
  const auto isMarked = [] {
    SceneObject& prize = CellOf(GetUI<CommanderOpenBoxUILogic>(), "grdMain", 1);
    const bool saysSo = GetUIGameObject(prize, "lblNumber")->Get<Label>()->text == "ID_Shop_Have";
    EXPECT_EQ(GetUIGameObject(prize, "Again")->IsActive(), saysSo);
    return saysSo;
  };
  Begin<CommanderOpenBoxUILogic>(kChests);
  EXPECT_FALSE(isMarked());
  standin::Give(room, kGuChangfeng, 1);
  GetUI<CommanderOpenBoxUILogic>().ReloadDatas();
  EXPECT_TRUE(isMarked());
}

TEST_F(Draws, ACommanderWhomThePlayerHasIsntCalledNewButNamesWhatCameInstead) {
  constexpr std::uint32_t kGuChangfeng = 1400101, kCommissions = 1490021;
  for (const auto& prize : RowsWhere(&StdLotteryCorePool::LotteryLib, kChests)) {
    StdLotteryCorePool changed = *prize;
    // His card gets weight 1 and the rest of the pool 0, so both draws are bound to bring him.
    changed.Weight = changed.ItemID == int(kGuChangfeng);
    SetMetaData(changed);
  }
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  // The number is the expected stock and also tells the rounds apart: 0 when he is new, 20 when he
  // comes again and is exchanged.
  for (const std::uint32_t commissions : {0, 20}) {
    Touch(chests, "priceOne/btnDraw");
    Pass(7);
    EXPECT_EQ(standin::HeldOf(room, kCommissions), commissions);
    EXPECT_EQ(IsOpenByName("CommonderToastUILogic"), commissions == 0);
    EXPECT_EQ(IsOpenByName("GoodsChangeUILogic"), commissions > 0);
    for (const char* shown : {"CommonderToastUILogic", "GoodsChangeUILogic", "ItemToastOneUILogic"}) CloseByName(shown);
    OnDelegateReceiveItemToastClickClose();
    Pass(1);
  }
  ForgetSetMetaData();
}

TEST_F(Draws, AReplyWithNothingToShowEndsTheDraw) {
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  Touch(chests, "priceOne/btnDraw");
  Pass(3);
  CloseByName("ItemToastOneUILogic");
  Pass(1);
  // This reply has the current counts but no prizes. If the page went on waiting for cards, the
  // touch below would be lost and the count would stay at 1.
  room.Send(SCM_LOTTERY_CORE_WAY, {.LotteryInfo = Datas<LotteryCore>().GetLotteryInfo(kChests)});
  Pass(3);
  Touch(chests, "priceOne/btnDraw");
  EXPECT_EQ(Drawn(kChests), 2);
}

TEST_F(Draws, HalfPriceHalvesTheOrdersAndTheDiamondsOfTenDraws) {
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {
      PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kOrderPiece, .Count = 3},
      PROTO_ITEM::TCltItemInfo{.ItemID = 2, .StdItemId = kHalfPriced, .Count = 1}};
  room.Tell(PROTO_ITEM::SM_ITEM_PACK);
  const auto lottery = GetMetaData<StdLotteryCore>(kOrders);
  const DrawPrice price(*lottery, GetMetaData<StdLotteryCoreConsume>(lottery->LotteryStyleID2), ELotteryWay_ten,
                        DrawRule::Office);
  // Has to end the test on failure, because the parts are indexed next.
  ASSERT_EQ(price.parts.size(), 2u);
  // Half of the 3 pieces is 1.5, which is charged as 2; 980 diamonds are half of 1960.
  EXPECT_EQ(price.parts[0].count, 2) << "a part of an order is a whole one";
  EXPECT_EQ(price.parts[1].count, 980);
}

TEST_F(Draws, AChestTellsBeforehandThatItTakesAVoucher) {
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items = {
      PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kHalfPriced, .Count = 2}};
  room.Tell(PROTO_ITEM::SM_ITEM_PACK);
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  // The voucher takes ten chests from 1000 to 500, while the single one stays at 100.
  EXPECT_EQ(TextsOf(chests, "lblCurrencyPrice"), "100, [s]1000[/s] 500");
  EXPECT_EQ(TextOf(chests, "priceTen/lblVoucher"), VoucherText(kHalfPriced, 2));
}

TEST_F(Draws, OnlyTheSupplyOfficeGivesFirstDrawsForNothing) {
  const auto lottery = GetMetaData<StdLotteryCore>(kArmoury);
  StdLotteryCoreConsume price = *GetMetaData<StdLotteryCoreConsume>(lottery->LotteryStyleID1);
  // Changed in a copy that is stored before the page opens. The 0 must not make the armoury's draw
  // free: 80 diamonds go and 4920 are left.
  price.ShowDisCount = 0;
  SetMetaData(price);
  auto& armoury = Begin<CommanderEquipDrawUILogic>(kArmoury);
  EXPECT_FALSE(IsShown(armoury, "lblFree"));
  Touch(GetUIGameObject(CellOf(armoury, "grdDrawBtn", 0), "btnDraw"));
  Pass(2);
  EXPECT_EQ(Diamonds(), 5000u - 80);
}

TEST_F(Draws, ChestsThatArePaidInTheStoreOpen) {
  standin::Happen(standin::EachLogin, room);
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  ASSERT_TRUE(IsShown(chests, "payTen"));
  // No button is touched: the payment alone opens the chest, and the diamonds stay as they were.
  PayForChest();
  EXPECT_EQ(Drawn(kChests), 1);
  EXPECT_TRUE(IsShown(chests, "goOpenBox"));
  EXPECT_EQ(Diamonds(), 5000u);
}

TEST_F(Draws, WhatChestsHeldIsToldWhereverHeIsMeanwhile) {
  standin::Happen(standin::EachLogin, room);
  Begin<CommanderOpenBoxUILogic>(kChests);
  // The page is closed before the payment here, and half a second into the opening further down.
  // Both times the prizes have to appear in a toast that outlives the page.
  CloseByName("CommanderOpenBoxUILogic");
  Frame();
  PayForChest();
  Pass(1);
  EXPECT_TRUE(IsOpenByName("ItemToastUILogic")) << "closed before the answer";
  CloseByName("ItemToastUILogic");
  Pass(1);
  Touch(Begin<CommanderOpenBoxUILogic>(kChests), "priceOne/btnDraw");
  Pass(0.5f);
  CloseByName("CommanderOpenBoxUILogic");
  Pass(1);
  EXPECT_TRUE(IsOpenByName("ItemToastOneUILogic")) << "closed while it opened";
}

TEST_F(Draws, ATicketThatIsGoneIsntPaidInDiamondsUnseen) {
  const auto row = GetMetaData<StdLotteryCoreConsume>(GetMetaData<StdLotteryCore>(kArmoury)->LotteryStyleID1);
  const auto ticket = std::uint32_t(row->ConsumeItemID1);
  standin::Give(room, ticket, 1);
  auto& armoury = Begin<CommanderEquipDrawUILogic>(kArmoury);
  const auto button = GetUIGameObject(CellOf(armoury, "grdDrawBtn", 0), "btnDraw");
  // The ticket goes while the page still names it as the price. The first touch may not charge
  // anything; the second one pays the 80 diamonds.
  standin::TakeAll(room, {{ticket, 1}});
  Touch(button);
  Pass(2);
  ASSERT_EQ(Diamonds(), 5000u) << "he has read of a ticket";
  Touch(button);
  Pass(2);
  EXPECT_EQ(Diamonds(), 5000u - 80);
}

TEST_F(Draws, AChestWhoseAnswerNeverComesMayBeOpenedAgain) {
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  // Mutes the link and keeps the real sender, so the first request never reaches the server. The
  // sender has to be back before the second touch.
  const auto serve = std::exchange(gLink.send, [](Command, const std::string&) {});
  Touch(chests, "priceOne/btnDraw");
  // Longer than the page waits for an answer, so the button must work again. Only the second
  // request is counted, hence 1 and not 2.
  Pass(31);
  gLink.send = serve;
  Touch(chests, "priceOne/btnDraw");
  Answer();   // the first one may still come
  Pass(1);
  EXPECT_EQ(Drawn(kChests), 1);
}

TEST_F(Draws, AnotherChestOpensOnceItsCardsWereTappedAway) {
  auto& chests = Begin<CommanderOpenBoxUILogic>(kChests);
  // The count straight after the touch shows whether the tap at the end of the round before has
  // freed the page, so one round wouldn't be enough.
  for (int drawn = 1; drawn < 4; ++drawn) {
    Touch(chests, "priceOne/btnDraw");
    EXPECT_EQ(Drawn(kChests), drawn);
    Pass(4);
    GameManager::UIManager().BackUIFrame();
    Pass(0.5f);
    ASSERT_TRUE(IsOpenByName("ItemToastOneUILogic")) << "the back key leaves what he hasn't read";
    TouchAt({0, -300});
    Pass(1);
  }
}

TEST_F(Draws, WhatHeHasMadeIsToldOutsideTheWorkshop) {
  constexpr std::uint32_t kPlate = 1201012;
  const auto isHidden = PROTO_ITEM::EShowType_NULL;   // the workshop would show it
  // The gift lies between a start and an end of the hidden type, and SM_ITEM_COMPOSE then names
  // the item and its count. With no workshop open, a toast has to tell the player.
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = true, .type = isHidden});
  standin::Give(room, kPlate, 2);
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = false, .type = isHidden});
  room.Send(PROTO_ITEM::SM_ITEM_COMPOSE, {.StdItemId = kPlate, .Count = 2});
  Pass(1);
  EXPECT_TRUE(IsOpenByName("ItemToastUILogic"));
}
