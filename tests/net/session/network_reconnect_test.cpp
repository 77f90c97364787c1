// When lost connections are tried again, frame by frame.
#include <gtest/gtest.h>

#include "net/session/net_data_processor.h"
#include "net/session/net_hooks.h"
#include "net/session/network_reconnect.h"
#include "tools/standin/transport/transport.h"

struct Reconnect : testing::Test {
  Reconnect() {
    gOnLog = [](const LogLine&) {};
    NetSubSystem::Init();
    NetworkReconnect::ResetAttempts();
    gReconnectHooks = {
        .situation = [this] { return game; },
        .showOutage = [this](int attempt) { screens += Format("outage {0}, ", attempt); },
        .showReconnected = [this] { screens += "back, "; },
        .hideOutage = [this] { screens += "hidden, "; },
        .offerLogin = [this] { screens += "login, "; },
        .leaveArena = [this] { screens += "leave, "; },
    };
  }
  ~Reconnect() override {
    NetSubSystem::Exit();
    gReconnectHooks = {};
    gOnLog = nullptr;
  }

  // A second of the game's time, with whatever the network has to say about it.
  void Frame(ServerType role) {
    while (NetSubSystem::IsConnecting(role)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The wait above takes real time but no game time, so the frame counts in the tests don't
    // depend on how fast the machine is.
    NetSubSystem::Update();
    role == CON_Depot ? NetworkReconnect::CheckReconnectDepot(1) : NetworkReconnect::CheckReconnectArena(1);
  }

  // The hook returns a copy of this whenever it is asked, so a test can change it between frames.
  ReconnectSituation game{.stage = ReconnectStage::Depot};
  std::string screens;
};

TEST_F(Reconnect, LobbyIsTriedEveryThreeSecondsUntilOnlyTheLoginIsLeft) {
  standin::Transport transport;
  auto& server = transport.Listen({}, {});
  // Listening first and closing then gives a port where nobody answers.
  server.Close();
  NetSubSystem::SERVER_DEPOT_IP = "127.0.0.1";
  NetSubSystem::SERVER_DEPOT_PORT = server.Port();
  NetworkReconnect::ConnectDepotServer("first");
  std::string attempts;
  for (int frame = 0; frame < 30; ++frame) {
    Frame(CON_Depot);
    attempts += std::to_string(NetworkReconnect::ConnectDepotTimes);
  }
  // One digit for each frame. The first connection isn't counted, attempt 1 comes in the third
  // frame and another one every three frames, up to the seventh in frame 21. The count then stays
  // at 7.
  EXPECT_EQ(attempts, "001112223334445556667777777777");
  // Frames go on after the seventh attempt, yet the login is offered only once.
  EXPECT_EQ(screens, "outage 1, outage 2, outage 3, outage 4, outage 5, outage 6, outage 7, hidden, login, ");
}

TEST_F(Reconnect, LobbyIsBackWhenItsServerSpeaks) {   // sockets open where a server stands still, too
  standin::Transport transport;
  auto& server = transport.Listen({}, {});
  NetSubSystem::SERVER_DEPOT_IP = "127.0.0.1";
  NetSubSystem::SERVER_DEPOT_PORT = server.Port();
  NetworkReconnect::OnConnectDepotServerFailed();
  NetworkReconnect::ConnectDepotServer("again");
  for (int frame = 0; frame < 5; ++frame) {
    Frame(CON_Depot);
    NetworkReconnect::CheckReconnect(1);
  }
  ASSERT_TRUE(NetSubSystem::IsConnected(CON_Depot));
  // The socket is open, but the server hasn't said anything, so the outage stays on screen until
  // OnDepotReady.
  EXPECT_EQ(screens, "outage 1, ");
  NetworkReconnect::OnDepotReady();
  EXPECT_EQ(screens, "outage 1, back, ");
}

TEST_F(Reconnect, LobbyComesBackAfterEachOfAHundredCuts) {
  standin::Transport transport;
  // This server speaks as soon as a client is there, which is what makes the lobby count as back.
  auto& server = transport.Listen({}, {.ready = [](standin::Client& client) { client.Send(10, 1); }});
  bool isReady = false;
  gNetHooks.handleMessage = [&](const MessageObject&) {
    isReady = true;
    NetworkReconnect::OnDepotReady();
  };
  NetSubSystem::SERVER_DEPOT_IP = "127.0.0.1";
  NetSubSystem::SERVER_DEPOT_PORT = server.Port();
  NetworkReconnect::ConnectDepotServer("first");
  for (int cut = 0; cut < 100; ++cut) {
    server.Close();
    // Outages last 0 to 15 seconds, short enough that the seven attempts aren't used up and the
    // login stays away.
    for (int second = 0; second < cut % 16; ++second) Frame(CON_Depot);
    server.Open();
    isReady = false;
    int seconds = 0;
    for (; !isReady && seconds < 20; ++seconds) {
      Frame(CON_Depot);
      // Once connected, the first message is awaited in real time, without spending game seconds
      // on it. A connection that is lost again ends the wait, and the next frame goes on with the
      // attempts.
      while (!isReady && NetSubSystem::IsConnected(CON_Depot)) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        NetSubSystem::Update();
      }
    }
    // Attempts are three seconds apart, so this leaves room for two of them.
    EXPECT_LE(seconds, 6) << cut;
  }
  // The handler refers to isReady, a local of this test, so it has to go before the test returns.
  gNetHooks = {};
  EXPECT_EQ(screens.find("login"), std::string::npos);
}

TEST_F(Reconnect, BattleIsGivenUpAfterSevenAttempts) {
  standin::Transport transport;
  auto& server = transport.Listen({}, {});
  server.Close();
  NetSubSystem::SERVER_ARENA_IP = "127.0.0.1";
  NetSubSystem::SERVER_ARENA_PORT = server.Port();
  // Nothing calls a connect function here; this state alone makes the check start trying.
  game = {.stage = ReconnectStage::Arena, .hasMatchStart = true, .battleTime = 100};
  int frames = 0;
  for (; screens.find("leave") == std::string::npos && frames < 100; ++frames) Frame(CON_Arena);
  EXPECT_EQ(NetworkReconnect::ConnectArenaTimes, 7);
  // The first attempt comes in the first frame, six more follow three frames apart, and one last
  // frame leaves the battle: 20 in all.
  EXPECT_EQ(frames, 1 + 6 * 3 + 1);
}

TEST_F(Reconnect, NothingHappensUntilTheGameAllowsIt) {
  game.autoConnect = false;
  // The failure is reported while reconnecting isn't allowed. It must neither count nor show a
  // screen, but it must be remembered for the frames after autoConnect is set.
  NetworkReconnect::OnConnectDepotServerFailed();
  for (int frame = 0; frame < 9; ++frame) {
    Frame(CON_Depot);
    Frame(CON_Arena);
  }
  EXPECT_EQ(NetworkReconnect::ConnectDepotTimes + NetworkReconnect::ConnectArenaTimes, 0);
  EXPECT_EQ(screens, "");
  game.autoConnect = true;
  for (int frame = 0; frame < 3; ++frame) Frame(CON_Depot);
  EXPECT_EQ(NetworkReconnect::ConnectDepotTimes, 1) << "what broke meanwhile";
}
