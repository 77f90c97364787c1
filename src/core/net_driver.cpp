// Drives the sessions, and tells the pace of reconnections what the game knows.
#include "core/game_manager.h"
#include "core/game_prefs.h"
#include "core/scene_manager.h"
#include "core/stage_manager.h"
#include "core/stages/run_flags.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"
#include "net/session/resolve_host.h"
#include "ui/common/dialogs.h"
#include "ui/common/waiting.h"

// Ties the network sessions to the game. NetDriver runs as the NetManager subsystem; its Init
// starts NetSubSystem and then fills the hooks through which reconnecting learns about the game
// and acts on it. Situation reports the current stage and flags, while the other hooks show the
// outage, offer the login or change the stage.
static ReconnectSituation Situation() {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  const bool isKnown = stage == StageType_Depot || stage == StageType_Arena || stage == StageType_Guide || stage == StageType_SLG;
  // The cast needs ReconnectStage to number these four stages as StageType does; the others are
  // reported as Other.
  return {.stage = isKnown ? ReconnectStage(int(stage)) : ReconnectStage::Other,
          .autoConnect = gRunFlags.AutoConnect,
          .isRoleLocked = gRunFlags.IsLockRole,
          .isSceneLoading = GameManager::SceneManager().IsSwitching()};
}

static void ShowOutage(int attempt) {
  // The attempt travels through this global, as the call below takes only the state.
  gConnectTime = attempt;
  ShowNetWorkOutageUI(Reconnecting);
}

static void OfferLogin() {
  DialogData data(Localise("ID_NetWorkLessTips"), Localise("ID_OK"), StageManagerSubsystem::EnterLoginStage);
  data.mCanBackOneByOne = false, data.ResponseAtOnce = true;
  ShowDialog(data);
}

static void ShowReconnected() { ShowNetWorkOutageUI(Reconnected); }
static void SetShowAutoUI(bool show) { gRunFlags.ShowAutoUI = show; }
static void StepToStage() { GameManager::StageManager().StepToStageByLoadingNetLoss(); }

static void ConnectHooks() {
  gLink.hideWaiting = HideWaitingUI;
  // Designated initialisers must keep the order in which the struct declares its members.
  gReconnectHooks = {.situation = Situation,
                     .showOutage = ShowOutage,
                     .showReconnected = ShowReconnected,
                     .hideOutage = HideNetWorkOutageUI,
                     .offerLogin = OfferLogin,
                     .setShowAutoUI = SetShowAutoUI,
                     .enterDepotStage = StageManagerSubsystem::EnterDepotStage,
                     .stepToStageByLoadingNetLoss = StepToStage};
}

class NetDriver : public ISubsystem {
 public:
  void Init() override { NetSubSystem::Init(), ConnectHooks(); }
  void Update() override { ResolveHost::Update(), NetSubSystem::Update(); }
  void Exit() override { NetSubSystem::Exit(); }
  // Exit and OnDestroy both end the sessions, so NetSubSystem::Exit has to bear a second call.
  void OnDestroy() override { NetSubSystem::Exit(); }
};
static const StartSubsystem<NetDriver> kStart{SubSystemType::NetManager};
