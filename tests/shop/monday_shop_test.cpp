// The Monday shop as a player meets it: choose goods, answer the question, pay less.
#include "shop/monday/ShopMondayUILogic.h"

#include "core/game_manager.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/shops/monday_shop.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMondayShopGoods.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_MONDAYSHOP;

namespace {
constexpr std::int64_t kMonday = 1766995200;   // a noon in December
// Opens the shop for a player with 10000 gold at a moment that stands still. Client and room are
// given the same time, so a test decides by itself when a day or a second goes by.
struct MondaySale : Lobby, testing::Test {
  MondaySale() {
    if (!FindMetaData<StdItem_Stuff>(1201012)) OpenMetaData();
    SetServerTime(kMonday);
    room.time = [] { return kMonday; };
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "1", .Gold = 10000};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    Open<ShopMondayUILogic>();
    Frame();
    Frame();
  }
  // The time set here is shared by the whole process and must not reach the next test.
  ~MondaySale() override { ForgetServerTime(); }
  // Cards that aren't in use stay in the grid as inactive children, so the first active one is
  // wanted. An empty shop throws, which ends the test with a clear reason.
  SceneObject& FirstCard() {
    for (const auto& card : GetUIGameObject(CellOf(shop, "TypeGrid", 0), "StuffGrid")->Children())
      if (card->IsActive()) return *card;
    throw GameError("nothing is on sale");
  }
  std::string Price(SceneObject& card) { return GetUIComponet<Label>(card, "PriceNumberNow")->text; }
  // Answers stand in a shuffled order, so the number is turned into its place on the screen: with
  // an order of 2, 3, 1, answer 1 is in cell 2. In these tests 1 is the right answer and 3 a wrong
  // one.
  void Answer(int number) {
    const List<int> order = Datas<MondayShop>().GetRandomQuestIndex(Datas<MondayShop>().ShopMondayQuestId());
    Touch(&CellOf(shop, "AnswerGrid", int(std::ranges::find(order, number) - order.begin())));
    Touch(shop, "AnswerBtn");
  }

  standin::LobbyHere server;
  standin::Room& room = server.room;
  // Bound before the constructor's body opens the shop, so Open must show the same instance that
  // GetUI gives here. The reference to room needs server declared above it in the same way.
  ShopMondayUILogic& shop = GetUI<ShopMondayUILogic>();
};
}

// Follows the price from 2400 to 1200. Nothing changes for 1.5 seconds; after 2 seconds the card
// shows the new price, and after 2.6 the detail beside it does, too.
TEST_F(MondaySale, ARightAnswerLowersThePriceInSteps) {
  SceneObject& parts = FirstCard();
  EXPECT_EQ(Price(parts), "2400");
  Touch(&parts);
  EXPECT_EQ(TextOf(shop, "StuffInfo/MoneyNumber"), "2400");
  Answer(1);
  Pass(1.5f);
  EXPECT_EQ(Price(parts), "2400");
  Pass(0.5f);
  EXPECT_EQ(Price(parts), "1200");
  EXPECT_EQ(TextOf(shop, "StuffInfo/MoneyNumber"), "2400");
  Pass(0.6f);
  EXPECT_EQ(TextOf(shop, "StuffInfo/MoneyNumber"), "1200");
  EXPECT_FALSE(IsShown(shop, "AnswerBtn"));

  Touch(shop, "BuyButton");
  Pass(1);
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(1);
  // 10000 less the 1200 shown last. That is the price of the whole lot of ten, which the label
  // then counts as 10 of 50.
  EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold), 8800);
  EXPECT_TRUE(GetUIComponet<Label>(parts, "LimitLabel")->text.ends_with("10/50"));
}

// The question names 1200, but a new day ends the rebate before he says yes. He must neither pay
// 2400 unasked nor get the goods for the old price.
TEST_F(MondaySale, ARebateThatEndsWhileHeIsAskedTakesNothing) {
  SceneObject& parts = FirstCard();
  Touch(&parts);
  Answer(1);
  Pass(3);
  const int goods = int(Datas<MondayShop>().ShopModaySelGoodId);
  Touch(shop, "BuyButton");
  Pass(1);   // for 1200
  standin::Happen(standin::EachMorning, room);
  EXPECT_EQ(Price(parts), "2400") << "he is told";
  Touch(GetUI<DialogUILogic>(), "OKButton");
  Pass(1);
  EXPECT_EQ(Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold), 10000);
  EXPECT_EQ(Toasts().back(), Localise("ID_eError_Shop_PriceError"));

  // Buys ten pieces with the room's clock set to some seconds after the moment at which the day
  // changed, and returns the gold that went.
  const auto paid = [&](int later) {   // by a client that had sent his touch before it heard of the new day
    const int before = Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
    room.time = [=] { return kMonday + later; };
    SendModayShopBuyRequest(goods, 10);
    Pass(31);
    return before - Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
  };
  // One second after the change the old price still holds, for a request that was on its way;
  // after ten seconds the full price is taken.
  EXPECT_EQ(paid(1), 1200);
  EXPECT_EQ(paid(10), 2400);
}

TEST_F(MondaySale, WhatHeLooksAtStaysWhileAnotherPageCoversIt) {
  // Covers the shop with another page and comes back. The check in the middle makes sure that the
  // shop was really hidden, without which staying the same would prove nothing.
  const auto leaveAndReturn = [&](const char* other) {
    OpenByName(other);
    Pass(1);
    ASSERT_FALSE(shop.IsVisible());
    GameManager::UIManager().BackUIFrame();
    Pass(1);
  };
  Touch(&FirstCard());
  Touch(shop, "PlusButton");
  const std::string price = TextOf(shop, "StuffInfo/MoneyNumber");
  leaveAndReturn("EmailUILogic");
  EXPECT_TRUE(IsShown(shop, "AnswerBtn"));
  EXPECT_EQ(TextOf(shop, "StuffInfo/MoneyNumber"), price);
  // This time the shop itself is left, so opening it again is a new visit, and the chosen goods
  // and their question must be gone.
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  Open<ShopMondayUILogic>();
  Pass(1);
  EXPECT_FALSE(IsShown(shop, "AnswerBtn")) << "another visit begins anew";
}

TEST_F(MondaySale, AWrongAnswerLowersNothing) {
  const std::string before = TextsOf(shop, "PriceNumberNow");
  Touch(&FirstCard());
  Answer(3);
  // Longer than the 2.6 seconds in which a right answer would have lowered both prices.
  Pass(3);
  EXPECT_EQ(TextsOf(shop, "PriceNumberNow"), before);
  EXPECT_EQ(TextOf(shop, "StuffInfo/MoneyNumber"), "2400");
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_ShopMondayStateChange);
  Frame();
  Frame();
  EXPECT_FALSE(shop.IsVisible()) << "when the sale ends, the screen goes";
}
