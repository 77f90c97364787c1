// Each stage with its scene, its way in and its way out.
#include "stages/stages.h"
#include "core/console_command.h"
#include "core/device/game_quality.h"
#include "core/doors/dialogs.h"
#include "core/doors/port.h"
#include "core/doors/waiting.h"
#include "core/event_points.h"
#include "core/local_messages.h"
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "core/timers.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/login_account.h"
#include "data/global/player/servers.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/world/audio_source.h"
#include "handlers/matches/match_search.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "tables/StdGlobalVariables.h"
#include "teams/live_voice.h"
#include "tests/fixtures/interface.h"
#include "tests/fixtures/running_client.h"
#include "tools/standin/transport/transport.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/screen.h"

using Stages = RunningClient;

// Runs the whole client from stage to stage through StageManagerSubsystem and checks the scene,
// the state that is kept and the dialogs that open. Stages is RunningClient under another name:
// Pass lets game time go by, Current tells the stage, and Dispatch plays a message of a server. A
// scene needs some time to arrive, so a Pass comes before it is looked for. Values such as
// gRunFlags and GMatchStart outlive a stage, which is why several tests clear them at the end.
// Where a server must accept a connection, standin::Transport listens in its place.
TEST_F(Stages, EachBringsItsScene) {
  EXPECT_EQ(Current(), StageType_Login);
  struct Case {
    void (*enter)();
    StageType type;
    const char* scene;
  };
  for (const auto& [enter, type, scene] :
       {Case{StageManagerSubsystem::EnterSLGStage, StageType_SLG, "SLGMap"},
        Case{StageManagerSubsystem::EnterNavalStage, StageType_Naval, "DepotNavalScene"},
        Case{StageManagerSubsystem::EnterDepotStage, StageType_Depot, "LevelChoujiang"},
        Case{StageManagerSubsystem::EnterLoginStage, StageType_Login, "LoginScene"}}) {
    enter();
    Pass(0.2f);
    EXPECT_EQ(Current(), type);
    EXPECT_TRUE(Scene().Find(scene)) << scene;
    EXPECT_FALSE(Scene().Find("LoadingScene") && type == StageType_Login);
  }
  StageManagerSubsystem::EnterUpdateStage();
  EXPECT_EQ(Current(), StageType_Update);
  Pass(0.2f);
  EXPECT_EQ(Current(), StageType_Login) << "there is nothing to update";
}

TEST_F(Stages, TheLobbyOpensInTheSceneOfTheRulesIfThereIsOne) {
  // Names are parted by |; both are the same here, so the outcome is fixed whichever is taken.
  // Nowhere is no scene, and the lobby falls back to its usual one.
  for (const auto& [name, shown] : {std::pair("Dawnmist|Dawnmist", "Dawnmist"), {"Nowhere", "LevelChoujiang"}}) {
    SetMetaData(StdGlobalVariables{.ID = Variable::LobbyScenes, .type_int = 1, .type_string = name});
    StageManagerSubsystem::EnterDepotStage();
    Pass(0.2f);
    EXPECT_TRUE(Scene().Find(shown)) << name;
    StageManagerSubsystem::EnterLoginStage();
  }
  ForgetSetMetaData();
}

TEST_F(Stages, WhoLogsOutLeavesHisTeamsVoices) {
  StageManagerSubsystem::EnterDepotStage();
  Pass(0.2f);
  GameQuality::RealVoice.Set(true);
  LiveVoice::SDKJoinChannel("team", false, true);
  StageManagerSubsystem::EnterLoginStage();
  Pass(0.2f);
  EXPECT_FALSE(LiveVoice::IsInChannel());
  GameQuality::RealVoice.Set(false);
}

TEST_F(Stages, WhatOneCaptainLeavesDoesntMeetTheNext) {
  // Static, so that the lambdas in the table can count without capturing; set to 0 anew for a
  // repeated run.
  static int fired;
  fired = 0;
  // Two questions, so that one still waits in line while the other is on the screen.
  const auto ask = [] {
    for (const char* question : {"Are you there?", "Still?"})
      ShowUntilAnswered(DialogData(question, "Yes", {}, "No"), [] { return true; });
  };
  const struct {
    const char* what;
    std::function<void()> leave;
    std::function<bool()> isMet;
  } cases[] = {
      {"a timer", [] { GameManager::TimeManager().RegisteTime(1, [] { ++fired; }); }, [] { return fired > 0; }},
      {"a question that waits", ask, [] { return IsOpenByName("MustReadDialogUI"); }},
      {"a sign that nothing may hide", [] { IsCanHideWaitingUI(false); },
       [] {
         // Shows and hides the sign: it stays visible only if hiding is still forbidden.
         ShowWaitingUI();
         HideWaitingUI();
         return IsWaitingUIVisible();
       }},
      {"a jump into a battle", [] { QuickUI::ShowQuickUI(QuickUI_StartBattle); },
       [] { return QuickUI::QuickEnum() == QuickUI_StartBattle; }},
      {"a voice that he didn't want to hear",
       [] {
         GameQuality::RealVoice.Set(true);
         Datas<BattleRoom>().RoomData = BattleRoom::Room{};
         LiveVoice::SDKJoinChannel("team", false, true);
         LiveVoice::SDKMuteRemoteAudioStream(7, true);
       },
       [] { return !LiveVoice::CheckPlayerIsListenOpen(7); }}};
  for (const auto& [what, leave, isMet] : cases) {
    StageManagerSubsystem::EnterDepotStage();
    Pass(0.2f);
    leave();
    StageManagerSubsystem::EnterLoginStage();
    Pass(0.3f);
    EXPECT_FALSE(isMet()) << what << ", at the title";
    StageManagerSubsystem::EnterDepotStage();
    // The timer was set for one second: it would fire after the 0.3 at the title but within the
    // 1.5 here, so both places are checked.
    Pass(1.5f);
    EXPECT_FALSE(isMet()) << what << ", in the lobby";
    StageManagerSubsystem::EnterLoginStage();
    Pass(0.2f);
  }
  GameQuality::RealVoice.Set(false);
}

TEST_F(Stages, ABattleEndsWhatWasHeldBeforeIt) {
  // isHeld tells that the page has set its flag. CampFightUILogic holds the other way round:
  // gManyFingers is false while it is open.
  const struct {
    const char* page;
    bool (*isHeld)();
  } cases[] = {{"CampFightUILogic", [] { return !gManyFingers; }},
               {"RankGuideUILogic", [] { return Datas<LobbyState>().RankGuidShowUI; }},
               {"GamePushMatchUILogic", [] { return Datas<MatchSearch>().MatchPushShow; }},
               {"MilitarySuppliesRaffleAssembleUILogic", [] { return Datas<Warships>().GetWarShipControl; }},
               {"CommanderOpenBoxUILogic", [] { return Datas<Warships>().ItemToItemControl; }}};
  for (const auto& [page, isHeld] : cases) {
    StageManagerSubsystem::EnterDepotStage();
    Pass(0.2f);
    // A score as if left by an earlier battle; entering the next must bring it to 0.
    Datas<BattleState>().TeamBountyScore = 7;
    Guard(page, [page] { UIByName(page)->ShowUI(nullptr); });
    // Without this check a page that held nothing would pass the one after the battle.
    EXPECT_TRUE(isHeld()) << page;
    StageManagerSubsystem::EnterArenaStage();
    Pass(2);   // the lobby fades first
    EXPECT_FALSE(isHeld()) << page;
    EXPECT_EQ(Datas<BattleState>().TeamBountyScore, 0);
  }
}

TEST_F(Stages, ServersHearOfPagesThatABattleEnds) {
  List<Command> sent;
  const auto line = std::exchange(gLink.send, [&](Command command, const std::string&) { sent.push_back(command); });
  for (const auto& [page, closed] : {std::pair<const char*, Command>("CampFightUILogic", PROTO_CAMP_FIGHT::CM_CLOSE_UI),
                                     {"WheelOfFortureUILogic", PROTO_LUCKYSHOOTING::CM_LUCKYSHOOTING_CLOSE},
                                     {"CastingShipMainUILogic", PROTO_CASTING_WARSHIPS::CM_CLOSE_UI},
                                     {"SmallGameOilLotteryUILogic", PROTO_SHOOTING::CM_SHOOTING_CLOSE},
                                     {"HeartBeatAuctionUILogic", PROTO_SALE_SHOP::CM_CLOSE_SHOP}}) {
    StageManagerSubsystem::EnterDepotStage();
    Pass(0.2f);
    Guard(page, [page] { UIByName(page)->ShowUI(nullptr); });
    // The list isn't emptied between pages, which works as long as each page closes with a command
    // of its own.
    EXPECT_FALSE(sent.Contains(closed)) << page;
    StageManagerSubsystem::EnterArenaStage();
    Pass(2);   // the lobby fades first
    EXPECT_TRUE(sent.Contains(closed)) << page;
  }
  gLink.send = line;
}

TEST_F(Stages, AServerThatCannotBeReachedIsTold) {
  // Connecting takes real time as well as game time: a turn gives 0.05 seconds to the game and
  // sleeps a millisecond, so at most 100 seconds of game go by, and some two seconds of sleep.
  for (int i = 0; i < 2000 && !IsOpenByName("DialogUILogic"); ++i) {
    Pass(0.05f);
    usleep(1000);
  }
  CloseByName("DialogUILogic");
  Pass(0.5f);   // there is no launcher either
  Datas<Account>().SvrListLoginData = PROTO_SVRLIST::TSM_LOGIN2{};
  gRunFlags.DepotServerInfo = List<Gateway>{{"127.0.0.1", 1}};
  LoginStage::ConnectDepotServer();
  EXPECT_FALSE(NetDataProcessor::IsConnecting(CON_Depot)) << "the address is the last run's";
  gRunFlags.DirecLogin = true;   // he has tapped
  Pass(5);
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
  // With the five seconds before, this makes eleven: the client bears the missing list for longer
  // than five and gives up by then.
  Pass(6);
  EXPECT_TRUE(IsOpenByName("DialogUILogic")) << "the servers' list never came";
  Touch(*UIByName("DialogUILogic"), "CancelButton");
  Pass(0.5f);
  // The list counts as come and its event is raised, but after the cancelled dialog this must not
  // start a connection. The next call is a new wish: it tries the address, fails and opens the
  // dialog again.
  Datas<Servers>().HasReply = true;
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_CDN_Check);   // it has come after all
  EXPECT_FALSE(NetDataProcessor::IsConnecting(CON_Depot)) << "he doesn't want to enter any more";
  LoginStage::ConnectDepotServer();
  for (int i = 0; i < 2000 && !IsOpenByName("DialogUILogic"); ++i) {
    Pass(0.05f);
    usleep(1000);
  }
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
  gRunFlags.DepotServerInfo = std::nullopt;
}

TEST_F(Stages, ALoginServerThatKeepsSilentIsTold) {
  for (int i = 0; i < 2000 && !IsOpenByName("DialogUILogic"); ++i) {
    Pass(0.05f);
    usleep(1000);
  }
  CloseByName("DialogUILogic");
  Pass(0.5f);
  // Accepts the connection and says nothing, as both arguments of Listen are empty; the port is
  // whichever it reports.
  standin::Transport transport;
  NetSubSystem::SERVER_IP = "127.0.0.1";
  NetSubSystem::SERVER_PORT = transport.Listen({}, {}).Port();
  LoginStage::ConnectLoginServer();
  for (int i = 0; i < 2000 && !NetDataProcessor::IsConnected(CON_Login); ++i) {
    Pass(0.05f);
    usleep(1000);
  }
  // Counted from the moment the line stands: silence is borne for five seconds, but not for
  // eleven.
  Pass(5);
  EXPECT_FALSE(IsOpenByName("DialogUILogic"));
  Pass(6);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
  NetDataProcessor::DisConnect(CON_Login, "the test ends");
  NetSubSystem::SERVER_IP.clear();
}

TEST_F(Stages, TheWheelTurnsUntilTheLobbyServerSpeaksOrIsGivenUp) {
  standin::Transport transport;
  Datas<Account>().SvrListLoginData = PROTO_SVRLIST::TSM_LOGIN2{};
  Datas<Servers>().HasReply = true;
  gRunFlags.DepotServerInfo = List<Gateway>{{"127.0.0.1", transport.Listen({}, {}).Port()}};
  LoginStage::ConnectDepotServer();
  // The wheel must be seen after each of 19 seconds; two more bring the dialog, and the wheel goes
  // with it.
  for (int second = 0; second < 19; ++second) {
    Pass(1);
    EXPECT_TRUE(IsWaitingUIVisible()) << second;
  }
  Pass(2);
  EXPECT_TRUE(IsOpenByName("DialogUILogic"));
  EXPECT_FALSE(IsWaitingUIVisible());
  gRunFlags.DepotServerInfo = std::nullopt;
}

TEST_F(Stages, TheWheelTurnsUntilABattleThatWasFoundBegins) {
  standin::Transport transport;
  const auto port = std::uint32_t(transport.Listen({}, {}).Port());
  for (const auto enter : {StageManagerSubsystem::EnterDepotStage, StageManagerSubsystem::EnterSLGStage}) {
    enter();
    Pass(1);
    // Gives the map its data, without which it sends the player back to the lobby after some ten
    // seconds.
    OnReceiveSLGMoveInfoAll({});
    JoinMatch({.address_list = {PROTO_MATCH::TArenaAddress{.address = "127.0.0.1", .port = port}}});
    for (int second = 0; second < 7; ++second) {
      Pass(1);
      EXPECT_TRUE(IsWaitingUIVisible()) << second;
    }
    NetDataProcessor::DisConnect(CON_Arena, "the test goes on");
  }
  GMatchStart = nullptr;
}

TEST_F(Stages, WhoCannotGoOnReturnsToTheLobby) {
  StageManagerSubsystem::EnterDepotStage();
  Pass(0.2f);
  SetMetaData(StdGlobalVariables{.ID = Variable::LessonScene, .type_string = "Nowhere"});
  StageManagerSubsystem::EnterGuideStage();
  Pass(1);   // through black
  EXPECT_EQ(Current(), StageType_Depot);
  ForgetSetMetaData();
  StageManagerSubsystem::EnterSLGStage();
  // Without its data the map is still there at nine seconds and left by eleven.
  Pass(9);
  EXPECT_EQ(Current(), StageType_SLG);
  Pass(2);
  EXPECT_EQ(Current(), StageType_Depot) << "the map's data never came";
}

TEST_F(Stages, WhoIsSentAwayAmidAChangeOfScenesReadsItThere) {
  for (const auto enter : {StageManagerSubsystem::EnterSLGStage, StageManagerSubsystem::EnterDepotStage}) {
    enter();
    // Sent before time passes, so the message meets a change of scene that is under way.
    Dispatch(PROTO_ROLE::SM_KICKOUT, "");
    // Waits at most 20 * 0.2 = 4 seconds for either place to be ready, and gives the map the data
    // it needs for that.
    for (int i = 0; i < 20 && !DepotStage::DepotReady && !SLGStage::DepotReady; ++i) {
      Pass(0.2f);
      if (Current() == StageType_SLG) OnReceiveSLGMoveInfoAll({});
    }
    Pass(1);
    EXPECT_TRUE(IsOpenByName("DialogUILogic")) << "else he sits in a lobby without a line";
  }
  Touch(*UIByName("DialogUILogic"), "OKButton");
  Pass(0.5f);
  EXPECT_EQ(Current(), StageType_Login);
}

TEST_F(Stages, TheMapOpensWithItsData) {
  std::string marks;
  const auto before = std::exchange(gRecordAction, [&](const std::string& name, auto&&...) { marks += name + " "; });
  StageManagerSubsystem::EnterSLGStage();
  Pass(1);
  EXPECT_FALSE(SLGStage::DepotReady);
  // Drops the marks of entering, so what remains comes from the renewed connection and the data:
  // one mark, though the data was asked for again.
  marks.clear();
  NetworkReconnect::OnConnectDepotServerSuccess();   // the line was lost, and all is asked for again
  OnReceiveSLGMoveInfoAll({});
  EXPECT_TRUE(SLGStage::DepotReady);
  EXPECT_EQ(marks, "进入SLG场景 ") << "the operator learns how long it took";
  gRecordAction = before;
  // Longer than the wait after which a map without data is left.
  Pass(11);
  EXPECT_EQ(Current(), StageType_SLG);
}

TEST_F(Stages, AfterALoginThePortWaitsForTheLobbysData) {
  RunConsoleCommand("NavalStage");
  Pass(1);
  EXPECT_EQ(Current(), StageType_Naval);
  // The scene alone doesn't make the port ready; the end of the lobby server's data does.
  EXPECT_FALSE(NavalStage::NavalReady);
  OnReceiveDepotServerEnd();
  EXPECT_TRUE(NavalStage::NavalReady);
  EXPECT_TRUE(IsInNavalPort());
}

TEST_F(Stages, AWatchedBattleGoesOn) {
  StageManagerSubsystem::EnterDepotStage();
  StageManagerSubsystem::EnterArenaStage();
  Datas<Arena>().GameWatch = PROTO_ROOM_WATCH::TSM_ENTER_WATCH{};
  // While GameWatch is set, entering Arena again keeps the stage, so the last type is still Depot.
  // Once it is null, the same call makes a new stage, and Arena is its own predecessor.
  StageManagerSubsystem::EnterArenaStage();
  EXPECT_EQ(GameManager::StageManager().GetLastStageType(), StageType_Depot);
  Datas<Arena>().GameWatch = nullptr;
  StageManagerSubsystem::EnterArenaStage();
  EXPECT_EQ(GameManager::StageManager().GetLastStageType(), StageType_Arena);
}

TEST_F(Stages, GunsAreHeardFromTheQuayEveryTwentySeconds) {
  StageManagerSubsystem::EnterDepotStage();
  List<int> shots;   // seconds
  bool wasHeard = false;
  for (float seconds = 0; seconds < 62; seconds += 0.5f) {
    Pass(0.5f);
    const auto sources = Scene().Top().GetBelow<AudioSource>();
    // A gun is known by its place: a playing source at this very point.
    const bool isHeard = AnyOf(sources, [](auto& source) {
      return source->IsPlaying() && source->Object().WorldPosition() == glm::vec3(-33, 0, 612);
    });
    // Notes the start of a sound, not each half second of it. The exchange is reached only while
    // one is heard, so the line after it resets the flag in silence. The loop raises the time
    // after this, so 20 stands for a shot heard between 20 and 20.5.
    if (isHeard && !std::exchange(wasHeard, isHeard)) shots.push_back(int(seconds));
    wasHeard = isHeard;
  }
  EXPECT_EQ(shots, (List<int>{20, 40, 60}));
}

TEST_F(Stages, AMatchIsJoinedFromTheLobbyOnly) {
  PROTO_MATCH::TSM_ROOM_MATCH_START match{.check_code = "ticket"};
  OnGameMatchStart(match);
  // The client is still at the title, where a match that is found is dropped.
  EXPECT_FALSE(GMatchStart);
  StageManagerSubsystem::EnterDepotStage();
  OnGameMatchStart(match);
  EXPECT_EQ(gRunFlags.ArenaCheckCode, "ticket");
  EXPECT_TRUE(GMatchStart);
  GMatchStart = nullptr;
}

TEST_F(Stages, TheLobbyHearsOfABattleWithoutAnAddress) {
  List<std::string> reasons;
  const auto send = std::exchange(gLink.send, [&](Command command, const std::string& body) {
    if (command == PROTO_MATCH::CM_PING_ARENA_RESULT)
      reasons.push_back(ToText(Decode<PROTO_MATCH::TCM_PING_ARENA_RESULT>(body).reason));
  });
  // Two ways into a battle, by a match and by watching, and neither names an address; each must
  // report that to the lobby.
  JoinMatch({.check_code = "ticket"});
  Dispatch(PROTO_ROOM_WATCH::SM_ENTER_WATCH,
           Encode(PROTO_ROOM_WATCH::TSM_ENTER_WATCH{.battle_info = PROTO_ROOM_WATCH::TBattleInfo{}}));
  gLink.send = send;
  EXPECT_EQ(reasons, (List<std::string>{"The IP list is empty", "The IP list is empty"}));
  GMatchStart = nullptr;
}

TEST_F(Stages, ABattleThatIsJoinedOnTheWayElsewhereHoldsUpThatPlaceUntilItIsEnteredOrGone) {
  using namespace PROTO_ARENA_LOADING;
  SLGStage::DepotReady = DepotStage::DepotReady = false;   // of the tests before
  standin::Transport transport;
  const int port = transport.Listen({}, {}).Port();
  struct Case {
    void (*from)();
    void (*to)();
    // A reference, because the flag is read after the table is built, once before and once after
    // the line is cut; a copy would stay at its first value.
    const bool& isOpen;
  };
  for (const auto& [from, to, isOpen] :
       {Case{StageManagerSubsystem::EnterDepotStage, StageManagerSubsystem::EnterSLGStage, SLGStage::DepotReady},
        Case{StageManagerSubsystem::EnterSLGStage, StageManagerSubsystem::EnterDepotStage, DepotStage::DepotReady}})
    for (const bool isEntered : {false, true}) {
      from();
      Pass(1);
      Datas<WholeDatas>().GuideFinish = true;
      NetDataProcessor::Connect(CON_Arena, "127.0.0.1", port, NetSessionProtocol::TCP, {}, {});
      // The loading info is what turns a connected battle into an entered one. Without it the
      // client goes on to its destination and is held up there by the line alone.
      if (isEntered) Dispatch(SM_LOADING_INFO, Encode(TSM_LOADING_INFO{.CltMapName = "Dawnmist"}));
      to();
      Pass(2);
      OnReceiveSLGMoveInfoAll({});
      Pass(0.2f);
      EXPECT_FALSE(isOpen);
      EXPECT_EQ(Current() == StageType_Arena, isEntered);
      NetDataProcessor::DisConnect(CON_Arena, "the test goes on");
      Pass(0.2f);
      // With the line gone, the place opens if the battle was not entered; if it was, the client
      // is in Arena and the place stays closed.
      EXPECT_EQ(isOpen, !isEntered);
      StageManagerSubsystem::EnterLoginStage();
      Pass(1);
    }
}

TEST_F(Stages, ABattleIsLeftWithItsServerUnlessItIsJustBeingJoined) {
  standin::Transport transport;
  const int port = transport.Listen({}, {}).Port();
  struct Case {
    void (*enter)();
    bool isJoining;
  };
  // A match found on the map or in the port keeps its ticket and its line on the way to the lobby;
  // out of Arena both are dropped, because that is the battle being left.
  for (const auto& [enter, isJoining] :
       {Case{StageManagerSubsystem::EnterSLGStage, true}, Case{StageManagerSubsystem::EnterNavalStage, true},
        Case{StageManagerSubsystem::EnterArenaStage, false}}) {
    StageManagerSubsystem::EnterDepotStage();
    enter();
    // Set after enter, so that the one change of stage it meets is the return to the lobby.
    GMatchStart = PROTO_MATCH::TSM_ROOM_MATCH_START{.check_code = "ticket"};
    NetDataProcessor::Connect(CON_Arena, "127.0.0.1", port, NetSessionProtocol::TCP, {}, {});
    StageManagerSubsystem::EnterDepotStage();
    EXPECT_EQ(bool(GMatchStart), isJoining);
    EXPECT_EQ(NetDataProcessor::IsConnected(CON_Arena), isJoining);
    NetDataProcessor::DisConnect(CON_Arena, "the test goes on");
  }
  GMatchStart = nullptr;
}
