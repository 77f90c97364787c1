// The draw that is a hunt for fish.
#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/player/currencies.h"
#include "data/tables/meta_data.h"
#include "events/draw/ActivityDrawUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdLotteryCorePool.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/captain/purse.h"
#include "tools/standin/servers/lobby_here.h"
using namespace PROTO_LOTTERY_CORE;

namespace {
struct DrawsOfFish : Lobby, testing::Test {
  DrawsOfFish() {
    OpenMetaData();
    room.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Level = 60};
    room.time = [this] { return now; };
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    ForgetServerTime(), SetServerTime(now);
    standin::Happen(standin::EachLogin, room);
    TypeEvent<TSCM_LOTTERY_CORE_WAY>() += {this, &DrawsOfFish::Note};
    standin::Earn(room, WARSHIP::ECurrencyType_Diamond, 1'000'000);
  }
  ActivityDrawUILogic& Show() {
    const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_ActivityFishing);
    auto& screen = Open<ActivityDrawUILogic>(int(activity->id));
    Pass(0.3f);
    return screen;
  }
  void Note(const TSCM_LOTTERY_CORE_WAY& answer) {
    constexpr int kDiamonds = 2102;
    for (const std::uint32_t prize : answer.LotteryAward)
      if (const auto row = GetMetaData<StdLotteryCorePool>(int(prize)); row->ItemID == kDiamonds) mWon += row->ItemCnt;
  }
  static int Diamonds() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond); }
  int PriceOf(ActivityDrawUILogic& screen, const char* button) {   // what a draw takes
    const int before = Diamonds();
    mWon = 0;
    for (int i = 0; i < 2; ++i) Touch(screen, Format("{0}/btnDraw", button));   // the second one does nothing
    Pass(6);
    return before + mWon - Diamonds();
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
  std::int64_t now = 1'766'563'200;
  int mWon = 0;   // diamonds, by the last draw
};
}   // namespace

TEST_F(DrawsOfFish, ManyShotsCostLessWhileTheMermaidIsThere) {
  auto& screen = Show();
  EXPECT_EQ(TextsOf(screen, "lblCost"), "30, 232, 1890");
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaTen"), 232);
  now += 601, SetServerTime(now);
  Pass(0.2f);
  EXPECT_EQ(TextsOf(screen, "lblCost"), "30, 290, 2700");
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaOne"), 30);
  EXPECT_EQ(PriceOf(screen, "goprefabDrwaHundred"), 2700);
}

TEST_F(DrawsOfFish, GiftsForManyDrawsAreTakenOnce) {
  auto& screen = Show();
  PriceOf(screen, "goprefabDrwaHundred"), PriceOf(screen, "goprefabDrwaTen");
  EXPECT_EQ(TextOf(screen, "lblProgress"), "110/200");
  Touch(screen, "goPersonal");
  for (int i = 0; i < 2; ++i) Touch(&CellOf(screen, "goPersonProgressContent/Strip/Grid", 0)), Pass(0.2f);
  EXPECT_EQ(Datas<LotteryCore>().GetLotteryInfo(151)->StageGotAward.size(), 1u);
}
