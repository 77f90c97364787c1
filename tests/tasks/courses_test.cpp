// Courses on the stand-in's lobby: what the next type costs, and how a round's prize opens the next round.
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/meta_data.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NOVICE_GUIDANCE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/WARSHIP.h"
#include "tables/StdNoviceGuidance.h"
#include "tables/StdNoviceGuidancePurchase.h"
#include "tables/StdNoviceGuidanceRound.h"
#include "tables/StdTaskManage.h"
#include "tasks/courses/GuideSelectShipUILogic.h"
#include "tasks/courses/GuideTaskUILogic.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/deeds.h"
#include "ui/framework/lookup.h"

namespace {
// Plays the courses through the client's screens against a lobby server in the same process. The
// fixture lays its own rows over the game's tables, gives the server a captain who was created
// just now and has 500 gold, and tells the client of him. From then on the tests touch the screens
// or send requests, and read what the client has learnt from the answers. Client and server each
// keep a record of the captain, so a test that changes his age has to change both.
struct Courses : Lobby, testing::Test {
  Courses() {
    OpenMetaData();
    for (int type : {1, 2, 3})
      SetMetaData(StdNoviceGuidance{.Id = type, .GuidanceOrder = type, .type = type, .IsOpen = 1});
    // The rows are for the first, second and third type that is opened, whichever these are: the
    // first costs nothing, the next two 300 each.
    SetMetaData(StdNoviceGuidancePurchase{.Id = 1, .UnlockLevel = 1});
    for (int id : {2, 3})
      SetMetaData(
          StdNoviceGuidancePurchase{.Id = id, .GuidanceCurrency = 2, .GuidanceCurrencyNum = 300, .UnlockLevel = id});
    // Round 101 asks for 101 - 100 = 1 sunk ship, round 102 for 2. Each has one task, 1010 or
    // 1020, and gives one piece of the item with its own number, so Held(101) shows whether the
    // first prize has come.
    for (int id : {101, 102}) {
      SetMetaData(StdTaskManage{
          .protoID = 10 * id, .src = 19, .completeCondition = int(standin::Goal::SINK), .ConditionP1 = id - 100});
      SetMetaData(StdNoviceGuidanceRound{
          .Id = id, .type = 1, .GroupTask1 = 10 * id, .GuidanceReward1 = id, .GuidanceRewardNub1 = 1});
    }
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Gold = 500, .CreateTime = std::uint32_t(room.time())};
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    SetServerTime(room.time());
    Datas<Player>().HaveArriveDepotSence = true;
  }
  ~Courses() override { ForgetPlayer(); }
  static void Press(const UIBase& screen, const char* node) { Touch(GetUIGameObject(*screen.GetGameObject(), node)); }
  static int Gold() { return Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Gold); }
  static std::uint32_t Held(std::uint32_t kind) { return Datas<Storage>().GetStuffCountByStdID(kind); }

  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

TEST_F(Courses, EachDayOpensAnotherTypeForItsPrice) {
  auto& screen = Open<GuideSelectShipUILogic>();
  Frame();
  Frame();
  const auto choose = [&](int card) { Touch(&CellOf(screen, "grdTask", card)); };
  // Card 1 is type 2. It is the first to be opened and so is free, though it isn't the first in
  // the list.
  choose(1);
  EXPECT_FALSE(IsShown(screen, "lblCostNum") || IsShown(screen, "lblCostTips"));
  Press(screen, "btnSelect");
  EXPECT_TRUE(Datas<NoviceGuidance>().IsUnlocked(2));
  choose(0);
  EXPECT_TRUE(IsShown(screen, "lblCostTips"));
  Press(screen, "btnSelect");   // not before tomorrow
  EXPECT_FALSE(Datas<NoviceGuidance>().IsUnlocked(1));
  EXPECT_EQ(Gold(), 500);
  // One day is taken off in the client's record, from which the screen is drawn, and in the
  // server's as well, so that both agree that the second day has come. The card is chosen again to
  // have its price drawn: 500 - 300 leaves 200.
  Datas<Player>().PlayerInfo->CreateTime -= 24 * 3600;
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->CreateTime -= 24 * 3600;
  choose(0);
  EXPECT_EQ(TextOf(screen, "lblCostNum"), "x300") << "its day has come, and it has its price";
  EXPECT_FALSE(IsShown(screen, "lblCostTips"));
  Press(screen, "btnSelect");
  EXPECT_TRUE(Datas<NoviceGuidance>().IsUnlocked(1));
  EXPECT_EQ(Gold(), 200);
}

TEST_F(Courses, ANewcomerGoesOnWhereHeBegan) {
  using namespace PROTO_NOVICE_GUIDANCE;
  Datas<WholeDatas>().GuideFinish = false;
  // IsLock = true marks a type that is open: the test after this one leaves it out for type 2 and
  // finds that type not unlocked.
  room.Kept(SM_NOVICE_GUIDANCE_WARSHIP_INFO).WarshipInfo = {WarshipInfo{.WarshipTypeID = 2, .IsLock = true}};
  auto& screen = Open<GuideSelectShipUILogic>();
  Frame();
  Frame();
  EXPECT_TRUE(GetUIGameObject(CellOf(screen, "grdTask", 1), "Selected")->IsActive());
  Press(screen, "btnSelect");
  Frame();
  EXPECT_TRUE(GetUI<GuideTaskUILogic>().IsVisible());
}

TEST_F(Courses, WhereNoMoreAreSoldALockedOneIsLookedAt) {
  using namespace PROTO_NOVICE_GUIDANCE;
  auto& types = room.Kept(SM_NOVICE_GUIDANCE_WARSHIP_INFO).WarshipInfo;
  types = {WarshipInfo{.WarshipTypeID = 2}};
  // Five types are open and type 2 is not. No price is shown for it, and the button leads on to
  // its tasks without opening it.
  for (std::uint32_t type : {1, 3, 4, 5, 6}) types.push_back(WarshipInfo{.WarshipTypeID = type, .IsLock = true});
  auto& screen = Open<GuideSelectShipUILogic>();
  Frame();
  Frame();
  Touch(&CellOf(screen, "grdTask", 1));
  EXPECT_FALSE(IsShown(screen, "lblCostNum"));
  Press(screen, "btnSelect");
  Frame();
  EXPECT_TRUE(GetUI<GuideTaskUILogic>().IsVisible());
  EXPECT_FALSE(Datas<NoviceGuidance>().IsUnlocked(2));
}

TEST_F(Courses, ATypeWithoutLessonsShowsNoneOfAnother) {
  using namespace PROTO_NOVICE_GUIDANCE;
  constexpr int kNew = 7;
  // The new type gets no rounds. It is looked for in the last cell, whose index is the number of
  // rows less one, as the game's own rows may be more than the three above.
  SetMetaData(StdNoviceGuidance{.Id = kNew, .type = kNew, .IsOpen = 1});
  room.Kept(SM_NOVICE_GUIDANCE_WARSHIP_INFO).WarshipInfo = {WarshipInfo{.WarshipTypeID = 1, .IsLock = true},
                                                            WarshipInfo{.WarshipTypeID = kNew, .IsLock = true}};
  room.Tell(SM_NOVICE_GUIDANCE_WARSHIP_INFO);
  auto& screen = Open<GuideTaskUILogic>(1);
  Frame();
  Frame();
  EXPECT_TRUE(IsShown(screen, "btnGetReward"));
  Touch(&CellOf(screen, "grdShipType", int(EveryRow<StdNoviceGuidance>().size()) - 1));
  EXPECT_FALSE(IsShown(screen, "btnGetReward"));
  EXPECT_EQ(TextOf(screen, "lblConditionTips"), "");
  // Going back shows that the button was hidden for the empty type alone and not for good.
  Touch(&CellOf(screen, "grdShipType", 0));
  EXPECT_TRUE(IsShown(screen, "btnGetReward"));
}

TEST_F(Courses, ARoundsPrizeOpensTheNextRound) {
  OnSendToServerGuidanceUnlockWarShip(1);
  // The source is the src of the two tasks in the fixture; the client needs their state before it
  // can show the rounds.
  Send(PROTO_TASKMANAGE::CM_LIST_SOURCE, {.source_id = 19});
  auto& screen = Open<GuideTaskUILogic>(1);
  Frame();
  Frame();
  // Counts the tabs whose lock is hidden, among the first two.
  const auto openRounds = [&] {
    int open = 0;
    for (int i : {0, 1}) open += !GetUIGameObject(CellOf(screen, "grdTaskTabList", i), "sprLock")->IsActive();
    return open;
  };
  EXPECT_EQ(openRounds(), 1);
  standin::Did(room, standin::Goal::SINK);
  // The prize is asked for twice and must come once; the first claim is also what opens round 102.
  for (int i = 0; i < 2; ++i) OnSendToServerGuidanceWarShipGetReward(*GetMetaData<StdNoviceGuidanceRound>(101));
  EXPECT_EQ(Held(101), 1u);
  EXPECT_EQ(openRounds(), 2);
  // One ship has been sunk and two are needed, so the open round gives nothing yet.
  OnSendToServerGuidanceWarShipGetReward(*GetMetaData<StdNoviceGuidanceRound>(102));   // two ships are asked for
  EXPECT_EQ(Held(102), 0u);
}
