// Drives the sessions, and tells the pace of reconnections what the game knows.
#include "core/device/game_prefs.h"
#include "core/doors/dialogs.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/arena_connection.h"
#include "core/stages/poker_land_stage.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"
#include "net/session/ping_socket_manager.h"
#include "net/session/resolve_host.h"
#include "net/session/room_ping.h"
#include "platform/launcher_url.h"
#include "platform/start.h"

// Joins the network layer to the game: NetDriver starts, updates and ends the sessions, and
// ConnectHooks hands the reconnection logic a set of functions. Through them that logic asks for a
// snapshot of the game's state, which is built afresh at each call, and has its decisions carried
// out as notices, dialogs and changes of stage. The network code thus needs no knowledge of stages
// or screens.
static ReconnectSituation Situation() {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  const bool isKnown =
      stage == StageType_Depot || stage == StageType_Arena || stage == StageType_Guide || stage == StageType_SLG;
  // The cast takes the stage's number over as it is, so ReconnectStage must give these four stages
  // the same values as StageType. Others, such as the login or the port, become Other.
  return {.stage = isKnown ? ReconnectStage(int(stage)) : ReconnectStage::Other,
          .autoConnect = gRunFlags.AutoConnect,
          .isRoleLocked = gRunFlags.IsLockRole,
          .isSceneLoading = GameManager::SceneManager().IsSwitching(),
          .isWatching = Datas<Arena>().GameWatch || Datas<Arena>().IsGameWatch,
          .hasMatchStart = bool(GMatchStart),
          .hasArenaFailedMsg = !ArenaFailedMsg.empty(),
          .battleTime = BattleTimeLeft()};
}

static void ShowOutage(int attempt) {
  gConnectTime = attempt;
  ShowNetWorkOutageUI(Reconnecting);
}

// The card game is not the stage manager's current stage, so EnterStage does not leave it. Its
// session is therefore closed here before the login is entered.
static void BackToLogin() {
  if (PokerLandStage::IsOpen) PokerLandStage::DisConnect();
  StageManagerSubsystem::EnterLoginStage();
}

static void OfferLogin() {
  DialogData data(Localise("ID_NetWorkLessTips"), Localise("ID_OK"), BackToLogin);
  data.mCanBackOneByOne = false;
  data.ResponseAtOnce = true;
  ShowDialog(data);
}

// Hooked to onDepotUp: once the lobby is back, the server is asked where the card game stands, but
// not if the game has been closed meanwhile.
static void ResumeCardGame() {   // its queue or its table
  if (PokerLandStage::IsOpen) Send(PROTO_SOCIAL_DDZ::CSM_DDZ_MATCH_INFO);
}
static void ShowReconnected() { ShowNetWorkOutageUI(Reconnected); }
static void SetShowAutoUI(bool show) { gRunFlags.ShowAutoUI = show; }
static void StepToStage() { GameManager::StageManager().StepToStageByLoadingNetLoss(); }

// Leaving the arena and entering the depot are separate hooks that lead to the same stage here.
// When the arena's connection is up, the card game's session is closed.
static void ConnectHooks() {
  gLink.hideWaiting = HideWaitingUI;
  gReconnectHooks = {.situation = Situation,
                     .showOutage = ShowOutage,
                     .showReconnected = ShowReconnected,
                     .hideOutage = HideNetWorkOutageUI,
                     .offerLogin = OfferLogin,
                     .showArenaFailedMsg = ShowArenaFailedMsg,
                     .forgetArenaFailedMsg = [] { ArenaFailedMsg.clear(); },
                     .forgetMatchStart = [] { GMatchStart = nullptr; },
                     .setShowAutoUI = SetShowAutoUI,
                     .leaveArena = StageManagerSubsystem::EnterDepotStage,
                     .enterDepotStage = StageManagerSubsystem::EnterDepotStage,
                     .stepToStageByLoadingNetLoss = StepToStage,
                     .onDepotUp = ResumeCardGame,
                     .onArenaUp = PokerLandStage::DisConnect};
}

namespace {
class NetDriver : public ISubsystem {
 public:
  void Init() override {
    Object().name = "_NetSubSystem_";   // as the others are named, for their class
    NetSubSystem::Init();
    ConnectHooks();
    FindLauncher();
    StartPlatform();
  }
  // Host names are resolved before the sessions are driven. The two ping managers are given the
  // frame's time, so they depend on this being called once a frame.
  void Update() override {
    ResolveHost::Update();
    NetSubSystem::Update();
    PingSocketManager::Update(gClock.delta);
    RoomPingSocketManager::Update(gClock.delta);
  }
  void Exit() override {
    EndPlatform();
    NetSubSystem::Exit();
  }
  // NetSubSystem::Exit is reached from here as well as from Exit, so a change to it must allow for
  // a second call.
  void OnDestroy() override { NetSubSystem::Exit(); }
};
}   // namespace
static const StartSubsystem<NetDriver> kStart{SubSystemType::NetManager};
