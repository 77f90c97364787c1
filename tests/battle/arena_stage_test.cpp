// A battle in the whole client, from its loading message to the lobby.
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/leaving.h"
#include "battle/ships/PlayerShipController.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/arena_connection.h"
#include "core/stages/battle_clock.h"
#include "core/stages/run_flags.h"
#include "data/global/battle/battle_state.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tests/fixtures/interface.h"
#include "tests/fixtures/running_client.h"
#include "tools/standin/servers/battle/ship_messages.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/lookup.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_LOADING;

namespace {
// Plays the server to a running client. Receive encodes a message and dispatches it as if it had
// come in, and whatever the client sends is kept by command in mSent. A battle goes through Load,
// Begin and SM_GOROOM, after which the tests let seven seconds pass for the way back to the lobby.
struct ArenaStageTest : RunningClient {
  ArenaStageTest() {
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
    gLink.send = [this](Command command, const std::string& body) { mSent[command].push_back(body); };
  }
  // The link's function holds this fixture, so it has to go before the fixture does.
  ~ArenaStageTest() override { gLink.send = nullptr; }
  // The body is kept out of deduction: Body follows from the command alone, which lets callers
  // pass a braced list.
  template <class Body>
  static void Receive(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    Dispatch(command, Encode(body));
  }
  static void Receive(FromServer<> command) { Dispatch(command, ""); }
  int SentCount(Command command) { return int(mSent[command].size()); }

  void Announce(const std::string& map, std::uint32_t type = 1, std::uint32_t kind = 0) {
    Receive(SM_LOADING_INFO, {.players = {ArenaPlayer{.roleid = "me", .index = 1, .rolecamp = 1}},
                              .CltMapName = map,
                              .map_type = type,
                              .BattleManagerBattleType = kind});
  }
  void Load(const std::string& map) {
    Announce(map);
    Pass(1.5f);
  }
  // The client learns its own index before the role and the ship that bear it, and all three come
  // between SM_INIT_BEGIN and SM_INIT_END. SM_START then sets 600 seconds.
  void Begin() {
    Receive(SM_INIT_BEGIN);
    Receive(SM_SELF_HERO, {.SelfRoleIndex = 1});
    Receive(SM_INIT_ROLE, {.Index = 1, .Camp = 1, .Name = "me", .RoleID = "me"});
    Receive(SM_INIT_WARSHIP, ShipMessage(1, 11012));
    Receive(SM_INIT_END);
    Receive(SM_READY, {.Waittime = 3});
    Receive(SM_START, {.DurationTime = 600});
  }
  std::map<Command, List<std::string>> mSent;
};
}

TEST_F(ArenaStageTest, ABattleLeadsBackToTheLobby) {
  Load("Dawnmist");
  ASSERT_EQ(Current(), StageType_Arena);
  EXPECT_EQ(SentCount(CM_LOADING_PROCESS), 1);
  Begin();
  Pass(5);
  EXPECT_TRUE(PlayerShipController::GetMainPlayerController());
  EXPECT_EQ(SentCount(PROTO_ACTION::CM_PING), 3);
  // No ping has been answered yet, and 1000 stands for that.
  EXPECT_EQ(ArenaSynTime::DelayTime, 1000);
  // The answer carries a time a quarter of a second in the past, so the delay comes out as 0.25.
  Receive(PROTO_ACTION::SM_PONG, {.time = {float(gClock.seconds) - 0.25f, 0}, .svr_time = 7});
  EXPECT_NEAR(ArenaSynTime::DelayTime, 0.25f, 0.01f);
  EXPECT_EQ(SentCount(PROTO_ACTION::CM_PONG), 1);
  Pass(2);
  // This answer holds a single time of 0 where the one before held two. The delay goes back to
  // 1000 and doesn't keep the old 0.25.
  Receive(PROTO_ACTION::SM_PONG, {.time = {0}});
  Pass(2);
  EXPECT_EQ(ArenaSynTime::DelayTime, 1000) << "the last answer didn't tell it";

  Receive(SM_GOROOM);
  Pass(7);
  EXPECT_EQ(Current(), StageType_Depot);
  EXPECT_FALSE(PlayerShipController::GetMainPlayerController());
}

TEST_F(ArenaStageTest, SomeKindsOfBattleHaveLoadingScreensOfTheirOwn) {
  constexpr std::uint32_t kGhosts = WARSHIP::emBattleType_Zombie, kRoyale = 18, kFestival = 27;
  const auto isThere = [](const char* node) { return bool(GameUtil::FindSubGameObject(&Scene().Top(), node)); };
  // Either number can choose the screen: kinds 18 and 27 do so with type 1, and the zombie type
  // does so with kind 0. Each round goes back to the lobby, so the next one starts without the
  // last screen.
  for (const auto& [type, kind, screen] : std::initializer_list<std::tuple<std::uint32_t, std::uint32_t, const char*>>{
           {1, kRoyale, "DiamondBattleLoading"}, {kGhosts, 0, "Map1"}, {1, kFestival, "grdLeftPlayer"}}) {
    Announce("Dawnmist", type, kind);
    Pass(1.5f);
    EXPECT_TRUE(isThere(screen)) << screen;
    Begin();
    Pass(1);
    EXPECT_FALSE(isThere(screen)) << screen;
    Receive(SM_GOROOM);
    Pass(7);
  }
}

TEST_F(ArenaStageTest, ABattleThatHasntBegunCanBeLeft) {
  Load("Dawnmist");
  Pass(1);
  Receive(SM_GOROOM);
  Pass(7);
  EXPECT_EQ(Current(), StageType_Depot);
  Receive(SM_GOROOM);   // too late
  Pass(7);
  EXPECT_EQ(Current(), StageType_Depot);
}

// Leaving costs only who is afloat, and his ship may come back while he reads so.
TEST_F(ArenaStageTest, WhoIsAfloatAgainIsAskedAnewBeforeHeLeaves) {
  Load("Dawnmist");
  Begin();
  Pass(5);
  // Gives the count of all quit messages so far, not only that of this touch.
  const auto answer = [&] {
    Touch(GetUI<DialogUILogic>(), "OKButton");
    Pass(1);
    return SentCount(CM_QUIT);
  };
  // The offer is made while she is sunk, but she is afloat again at the first OK. That touch sends
  // nothing and brings a new question; the second one answers it and sends CM_QUIT.
  Receive(SM_DIE, {.Index = 1, .BeKilledIndex = 2});
  OfferToLeave();
  Pass(1);
  Receive(SM_RELIVE, {.Index = 1});
  EXPECT_EQ(answer(), 0);
  EXPECT_EQ(answer(), 1);
}

TEST_F(ArenaStageTest, ABattleMayTakeThePlaceOfOneThatIsStillLoading) {
  gOnFault = [](const std::string& fault) { ADD_FAILURE() << fault; };
  // The moments are 0, 0.5, 1 and 1.5 seconds, so the second announcement meets the first loading
  // at different stages; at 0 no time lies between them. The third battle then replaces one that
  // has just begun.
  for (float moment = 0; moment < 2; moment += 0.5f) {
    SCOPED_TRACE(moment);
    Announce("Dawnmist");
    Pass(moment);
    Announce("Dawnmist");
    Begin();
    Pass(moment);
    Load("Dawnmist");
    Begin();
    Pass(1);
    EXPECT_TRUE(PlayerShipController::GetMainPlayerController());
    Receive(SM_GOROOM);
    Pass(7);
    EXPECT_EQ(Current(), StageType_Depot);
  }
  // The handler is global and would go on failing tests that come later.
  gOnFault = nullptr;
}

TEST_F(ArenaStageTest, ASecondBattleKnowsNothingOfTheFirst) {
  const auto node = [](const char* name) { return GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); };
  Load("Dawnmist");
  Begin();
  Receive(SM_INIT_ROLE, {.Index = 2, .Camp = 2, .Name = "foe", .RoleID = "foe"});
  Receive(SM_INIT_WARSHIP, ShipMessage(2, 11010));
  // The flag, the kill and the player's own death each leave a trace, and each is looked for again
  // in the second battle.
  Receive(SM_INIT_FLAG, {.UnitIndex = 70, .TimeCount = 9000});
  Receive(SM_DIE, {.Index = 2, .BeKilledIndex = 1});
  Pass(0.5f);
  EXPECT_TRUE(node("BufferItem0")->IsActive());
  Receive(SM_DIE, {.Index = 1, .BeKilledIndex = 2});
  EXPECT_NE(Datas<BattleState>().SunkBy, "");
  Receive(SM_GOROOM);
  Pass(7);
  EXPECT_NE(Datas<BattleState>().SunkBy, "") << "the report tells it";
  Receive(SM_DIE, {.Index = 1, .BeKilledIndex = 2});   // too late
  Load("Dawnmist");
  Begin();
  Pass(0.5f);
  // SunkBy outlives its battle for the report's sake, so it is the next battle that has to clear
  // it, even after a death that came in between.
  EXPECT_EQ(Datas<BattleState>().SunkBy, "");
  EXPECT_FALSE(node("BufferItem0")->IsActive());
  EXPECT_FALSE(node("WinDeathInfo/Offset")->IsActive());
  EXPECT_EQ(node("PlayerKillerCount")->Get<Label>()->text, "0");
  EXPECT_TRUE(Battle().GetArenaFlag().GetAllFlags().empty());
  EXPECT_TRUE(BattleMapController::MapInstance().Flags().empty());
}

TEST_F(ArenaStageTest, AfterARemovalForIdlingLostLinesAreMadeAgain) {
  // AutoConnect comes back however the battle is left, unless the lobby has refused him as well,
  // which a filled DepotLoginError tells.
  const struct {
    const char* what;
    bool isRead, isSentAway, comesBack;
  } cases[] = {{"he has read why", true, false, true},
               {"the battle ended first", false, false, true},
               {"the lobby has sent him away, too", true, true, false}};
  for (const auto& [what, isRead, isSentAway, comesBack] : cases) {
    SCOPED_TRACE(what);
    Load("Dawnmist");
    Begin();
    Pass(1);
    // This notice is what turns AutoConnect off; without that the cases below would prove nothing.
    Receive(SM_NOTICE, {.TemplateId = 999995, .UnitIndex = 1});
    ASSERT_FALSE(gRunFlags.AutoConnect);
    if (isSentAway) gRunFlags.DepotLoginError = "somebody else has logged in";
    if (isRead) {
      NetworkReconnect::OnConnectArenaServerFailed();
      Pass(1);
      Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
    } else
      Receive(SM_GOROOM);
    Pass(7);
    EXPECT_EQ(Current(), StageType_Depot);
    EXPECT_EQ(gRunFlags.AutoConnect, comesBack);
    EXPECT_EQ(ArenaFailedMsg, "");
  }
  // Both are global, and the last case leaves the one off and the other filled.
  gRunFlags.AutoConnect = true;
  gRunFlags.DepotLoginError.clear();
}

TEST_F(ArenaStageTest, WithoutItsMapThereIsNoBattle) {
  // Load lets 1.5 seconds pass, and by then the client has to be back without any SM_GOROOM.
  Load("Nowhere");
  EXPECT_EQ(Current(), StageType_Depot);
}

TEST(BattleClock, WhatBeganLateIsPlayedFaster) {
  // With the clock at 100 and no delay, a start at 99.9 lies a tenth of a second back.
  gClock = {};
  gClock.seconds = 100;
  ArenaSynTime::DelayTime = 0;
  EXPECT_EQ(ArenaSynTime::ComputeSynTimeExecuteScale(10, 10, 100), 1);
  // A tenth of a second is made up within one second: 1 / 0.9 is about 1.11. A whole second, as in
  // the next line, isn't made up at all.
  EXPECT_NEAR(ArenaSynTime::ComputeSynTimeExecuteScale(10, 10, 99.9f), 1 / 0.9f, 0.01f);
  EXPECT_EQ(ArenaSynTime::ComputeSynTimeExecuteScale(10, 10, 99), 1) << "too late";
  EXPECT_NEAR(ArenaSynTime::ComputeSynTimeExecuteScale(10, 3, 99.85f), 1.5f, 0.01f) << "over a fifth of a second";
}
