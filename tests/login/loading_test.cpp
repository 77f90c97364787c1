// The way into the lobby, while the player's data are still to come.
#include "core/doors/login.h"
#include "core/local_messages.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"
#include "tests/fixtures/lobby.h"

namespace {
// Checks when the loading screen stops waiting for a lobby and offers the login again. The
// offerLogin hook only counts its calls in offers. The test adds the conditions one by one, and 60
// seconds lead to an offer only once the scene is finished and the data have begun.
struct Loading : Lobby, testing::Test {
  Loading() {
    EnterStage(StageType_Login);
    EnterStage(StageType_Depot);
    gReconnectHooks.offerLogin = [] { ++offers; };
    offers = 0;
    NetSubSystem::ConnectTo(CON_Depot, {"127.0.0.1", 1}, 2, {}, {});
    ShowLoadingScreen();
  }
  ~Loading() override {
    GameManager::UIManager().CloseLoadingUI();
    NetSubSystem::Exit();
    gReconnectHooks = {};
  }
  static inline int offers = 0;
};
}

TEST_F(Loading, ALobbyThatNeverEndsItsDataIsGivenUp) {
  Pass(60);
  EXPECT_EQ(offers, 0) << "the scene isn't there";
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Finished);
  Receive(PROTO_ROOM_MAIN::SM_WAIT, {.waitcount = 9, .waittime = 0});
  Pass(60);
  EXPECT_EQ(offers, 0) << "others are ahead of him";
  // The data begin, which ends the queue, but SM_DATA_END never follows.
  Dispatch(PROTO_ROOM_MAIN::SM_DATA_BEGIN, "");
  Pass(60);
  EXPECT_EQ(offers, 1);
  EXPECT_EQ(Logged("SM_DATA_END"), 1) << "the operator reads what is missing";
}
