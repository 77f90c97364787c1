// A week with a free gift each day.
#include "data/global/activities/paid_week.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "tables/StdRechargeLogin.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/framework/screen.h"

namespace {
// The client and its server on the second day of a paid week, with the activity told but nothing
// yet known of its gifts.
struct PaidWeek : Lobby, testing::Test {
  PaidWeek() {
    constexpr std::uint32_t kWeek = 2041, kDay = 86400;
    OpenMetaData();
    Datas<Player>().PlayerVIPLevel = 0;
    ForgetServerTime();
    SetServerTime(room.time());
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 12};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    Datas<Player>().HaveArriveDepotSence = true;
    PROTO_ACTIVITY::TActivity week{.id = kWeek, .type = PROTO_ACTIVITY::ID_Recharge_Login};
    // With the start at now - 86400, today is day 2, and the week stops six days from now.
    week.StartTime = week.ShowStartTime = std::uint32_t(room.time()) - kDay;   // yesterday
    week.StopTime = week.ShowStopTime = week.StartTime + 7 * kDay;
    week.Status = PROTO_ACTIVITY::EActivityStatus_Open;
    room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys = {week};
    room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  }
  // Has to be declared before room, which refers into it: members are set up in this order, and
  // before the constructor's body uses them.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}   // namespace

// Both open gifts are taken, the later one first, so the order is free and the news lasts until
// none is left.
TEST_F(PaidWeek, OnTheSecondDayTwoGiftsWait) {
  EXPECT_FALSE(HasPaidWeekNews()) << "nothing is known yet";
  standin::Happen(standin::EachLogin, room);
  EXPECT_TRUE(HasPaidWeekNews());
  OpenByName("RechargeLoginActivityUILogic");
  Pass(0.3f);
  UIBase& screen = *GameManager::UIManager().GetTopUI();
  // Days count from 1 and cells from 0, so day 2 is cell 1.
  const auto canTake = [&](int day) {
    return GetUIComponet<Button>(CellOf(screen, "Days/LoginGrid", day - 1), "btn_ReceiveButton")->isEnabled;
  };
  EXPECT_TRUE(canTake(1) && canTake(2));
  EXPECT_FALSE(canTake(3));
  Touch(GetUIGameObject(CellOf(screen, "Days/LoginGrid", 1), "btn_ReceiveButton"));
  EXPECT_FALSE(canTake(2));
  EXPECT_TRUE(canTake(1));
  Touch(GetUIGameObject(CellOf(screen, "Days/LoginGrid", 0), "btn_ReceiveButton"));
  EXPECT_FALSE(HasPaidWeekNews());
}

// Counts the orders to buy and holds them back, while other commands still reach the server.
TEST_F(PaidWeek, OneTouchBuysOneGift) {
  using namespace PROTO_RECHARGE_LOGIN;
  // The row with the lowest day, which is the one shown in cell 0 and touched below.
  const auto day = SortedBy(&StdRechargeLogin::Day, RowsWhere(&StdRechargeLogin::ActivityId, 2041))[0];
  webShopGoodsUnit goods;
  goods.id = day->BdcShopId;
  goods.payType = MallPrice::Free;
  Datas<WebShop>().mOtherGoods[goods.id] = goods;
  standin::Happen(standin::EachLogin, room);
  OpenByName("RechargeLoginActivityUILogic");
  Pass(0.3f);
  int bought = 0;
  const auto answers = gLink.send;
  gLink.send = [&](Command command, const std::string& body) {
    if (command == PROTO_SOCIAL_GMDP_SHOP::CSM_GMDP_SHOP_BUY)
      ++bought;
    else
      answers(command, body);
  };
  // Lets the server permit the purchase, then returns the total so far, not what this call added:
  // 0 before the touch, and still 1 when permission comes again after it.
  const auto allowed = [&] {
    Receive(SM_RECHARGE_LOGIN_CHECK_BUY,
            {.RechargeLoginStdID = std::uint32_t(day->Id), .IsPayReward = true, .CanBuy = true});
    Pass(3);
    return bought;
  };
  EXPECT_EQ(allowed(), 0) << "he has asked for nothing";
  Touch(GetUIGameObject(CellOf(*GameManager::UIManager().GetTopUI(), "Days/LoginGrid", 0), "btn_BuyButton"));
  Pass(3);
  EXPECT_EQ(bought, 1);
  EXPECT_EQ(allowed(), 1) << "told once more";
  // The function set above refers to locals of this test, so it must be gone before they are.
  gLink.send = answers;
}
