// The wheels of fortune.
#include "events/wheel/WheelOfFortureUILogic.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/player/player.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdLuckyShootingConsumption.h"
#include "tables/StdLuckyShootingPackage.h"
#include "tables/StdLuckyShootingReward.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/common/tips/ItemPreviewUILogic.h"

namespace {
// Tests the wheels of fortune, from the tables behind them to the screen on which they are drawn.
// Some tests change table rows and ask for prices, chests or tasks directly; others open the
// screen, touch it and look at what the player's data holds afterwards. The server sits inside the
// fixture and answers the touches, so a draw makes the whole way there and back. Rows and data
// changed by hand reach an open screen only after ReloadDatas.
struct Wheel : Lobby, testing::Test {
  Wheel() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .Name = "Mara", .Level = 99};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    // The role sent above carries no VIP level, so it is written into the player's data, ahead of
    // the login events.
    Datas<Player>().PlayerVIPLevel = 9;
    standin::Happen(standin::EachLogin, room);
  }
  // Adds up the prizes in the player's data and not in the server's. As it counts across wheels, a
  // draw that went to the wrong one shows up too.
  int Won() const {   // on all wheels
    int won = 0;
    for (const auto& [_, wheel] : Datas<LuckyShooting>().GetAllLuckyShootData())
      won += int(wheel->mShootingInfo->HitRecords.size());
    return won;
  }
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Wheel, TheLastPriceStaysForAllFurtherDraws) {
  int last = 0;
  const auto first = EveryRow<StdLuckyShootingConsumption>()[0];
  const auto wheel = std::uint32_t(first->activityid);
  // Starting from 0 also rules out the -1 of an unknown wheel. After the loop `last` is the price
  // of draw 11, which draw 99 must still cost.
  for (int draw = 1; draw < 12; ++draw) {
    EXPECT_GE(PriceOfWheel(wheel, draw), last);
    last = PriceOfWheel(wheel, draw);
  }
  EXPECT_EQ(PriceOfWheel(wheel, 99), last);
  EXPECT_EQ(PriceOfWheel(77'777, 1), -1) << "no such wheel";
}

TEST_F(Wheel, ItHasAsManyChestsAsPlacesForThem) {
  const auto wheel = EveryRow<StdLuckyShootingActivity>()[0];
  const int places = wheel->giveNum;
  ASSERT_GT(places, 0);
  // With 5 places these rows sit at 0, 1 and 6: two lie outside 1 to 5 and one doubles a place
  // that is taken, so 5 chests remain.
  for (const int place : {0, 1, places + 1})
    SetMetaData(StdLuckyShootingReward{.id = 990'000 + place, .activityid = wheel->id, .num = 1, .sort = place});
  EXPECT_EQ(int(ChestsOfWheel(std::uint32_t(wheel->id)).size()), places);
  StdLuckyShootingActivity larger = *wheel;
  // With 5 places before, 7 are wanted now. The row added at 6 fills one of the new places, but 7
  // has none, and a gap leaves the wheel without chests altogether.
  larger.giveNum = places + 2;
  SetMetaData(larger);
  EXPECT_TRUE(ChestsOfWheel(std::uint32_t(wheel->id)).empty()) << "one is missing";
}

TEST_F(Wheel, OfTwoPrizesForAPlaceTheFirstHasIt) {
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  const std::string names = TextsOf(screen, "ItemName");
  const auto& info = *Datas<LuckyShooting>().GetAllLuckyShootData().begin()->second->mShootingInfo;
  StdLuckyShootingPackage last = *GetMetaData<StdLuckyShootingPackage>(int(info.ItemIndexs.back()));
  // Moves the last prize onto the first one's place, so that one place is claimed twice and
  // another by nobody. Neither may change what is shown.
  last.position = GetMetaData<StdLuckyShootingPackage>(int(info.ItemIndexs.front()))->position;
  SetMetaData(last);
  screen.ReloadDatas();
  EXPECT_EQ(TextsOf(screen, "ItemName"), names) << "and the other place keeps what it showed";
}

TEST_F(Wheel, ThePrizeIsHisOnceTheLightStands) {
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  Touch(screen, "DrawButton");
  Touch(screen, "DrawButton");   // while it runs
  // Long enough for the light to come to rest. A second draw from the second touch would make two
  // prizes.
  Pass(9);
  EXPECT_EQ(Won(), 1);
}

TEST_F(Wheel, WhoseFingerWasOnItsWayToAWheelThatEndsDoesNotPayForTheNext) {
  const auto wheels = Datas<Activities>().GetActivityByActivityTypeList(PROTO_ACTIVITY::ID_YaoJiang);
  ASSERT_GT(wheels.size(), 1u);
  // The wheels are handles to shared records, so a type of 0 takes the first one out of the list.
  // The screen therefore opens on another wheel.
  const std::uint32_t type = std::exchange(wheels[0]->type, 0);   // that one takes money
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  // Swaps them: the first wheel comes back and the others go, while the screen stays open.
  for (const auto& wheel : wheels) wheel->type = wheel == wheels[0] ? type : 0;
  screen.ReloadDatas();
  // The first touch follows the reload at once and was meant for the old wheel, so it wins
  // nothing. Nine seconds later the same touch counts.
  for (const int won : {0, 1}) {
    TouchAtOnce(screen, "DrawButton");
    Pass(9);
    EXPECT_EQ(Won(), won);
  }
}

TEST_F(Wheel, WhoLeavesWhileItRunsHasHisPrize) {
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  Touch(screen, "DrawButton");
  Touch(screen, "CloseButton");
  // Much shorter than the nine seconds given to a full run, so the prize must be booked on leaving
  // and not when the light would have stopped.
  Pass(0.5f);
  EXPECT_EQ(Won(), 1);
}

TEST_F(Wheel, ItsRarePrizesCanBeSeenBefore) {
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  Touch(screen, "PreviewButton");
  Pass(0.5f);
  std::string rare;   // the last places come first
  for (const auto& prize : SortedBy(&StdLuckyShootingPackage::pvevieworder, EveryRow<StdLuckyShootingPackage>()))
    if (prize->packageid == 1 && prize->quality >= 5)
      rare += (rare.empty() ? "" : ", ") + ToText(GetMetaData<StdItem_Stuff>(prize->itemid)->item_name);
  // Without this the test would also pass if no prize were rare and both texts were empty.
  EXPECT_NE(rare, "");
  EXPECT_EQ(TextsOf(GetUI<ItemPreviewUILogic>(), "lblName"), rare);
}

TEST_F(Wheel, WhatBringsTicketsIsListedAndPaid) {
  using namespace PROTO_LUCKYSHOOTING;
  constexpr std::uint32_t kTask = 1'999'001;
  const auto wheelFor = [](bool isForMoney) {
    return FirstRow<StdLuckyShootingActivity>([=](auto& wheel) { return (wheel.consumptiontype == 1) == isForMoney; });
  };
  SetMetaData(StdTaskManage{.protoID = kTask, .src = 5, .ConditionP1 = 3});
  // Both wheels are sent the same task, but the one for money must list none.
  for (const bool isForMoney : {true, false}) {
    const auto id = std::uint32_t(wheelFor(isForMoney)->id);
    Receive(SM_LUCKYSHOOTING_TASKLIST,
            {.activityid = id, .list = {PROTO_LUCKYSHOOTING::Task{ToText(id), kTask, 1, 3}}});
    EXPECT_EQ(TasksOfWheel(id).size(), isForMoney ? 0u : 1u);
  }
  auto& screen = Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  // The wheel shown first may be the one for money, which has no tasks, so up to two tabs are
  // tried until the button appears.
  for (int tab = 0; !IsShown(screen, "TaskButton") && tab < 2; ++tab) {
    Touch(&CellOf(screen, "Wheels", tab));
    Pass(0.3f);
  }
  Touch(screen, "TaskButton");
  Pass(0.3f);
  List<Command> asked;
  // Replaced only now, so that nothing sent while opening the screen is recorded. The touch must
  // send this one command and no other.
  gLink.send = [&](Command command, std::string) { asked.push_back(command); };
  Touch(GetUIGameObject(CellOf(screen, "Tasks/Rows", 0), "GoToButton"));
  EXPECT_EQ(asked, List<Command>{PROTO_TASKMANAGE::CM_GET_TASK_AWARD});
}

TEST_F(Wheel, APrizeOfAWheelThatHeHasLeftIsFetched) {
  Open<WheelOfFortureUILogic>();
  Pass(0.5f);
  int fetched = 0;
  // Counts the one command and ignores the rest. The old function is kept and put back at the end,
  // because this one refers to a local variable.
  const auto serve = std::exchange(gLink.send, [&](Command command, const std::string&) {
    fetched += command == PROTO_LUCKYSHOOTING::CM_LUCKYSHOOTING_EFFECT_END;
  });
  // No wheel has this id, so there is no light to wait for: the prize must be fetched at once,
  // without a Pass in between.
  room.Send(PROTO_LUCKYSHOOTING::SM_LUCKYSHOOTING_HITITEM, {.activityid = 77'777, .hititem = 1});
  EXPECT_EQ(fetched, 1);
  gLink.send = serve;
}
