// The lobby stage: its scene, its data, and the watch over the lobby server's session.
#include "core/stages/depot_stage.h"

#include "core/game_manager.h"
#include "core/game_prefs.h"
#include "core/scene_manager.h"
#include "core/stage_manager.h"
#include "core/stages/other_stages.h"
#include "core/stages/reconnect.h"
#include "core/stages/run_flags.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
#include "ui/doors.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

constexpr float kLongestConnecting = 3;   // seconds
constexpr int kLastAttempt = 7;           // then only the way back to the login is left

void DepotStage::OnEnterStage(StageType) {
  gReconnect = {};
  NetSubSystem::ClearArenaIPPort();
  GameManager::RegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GamePrefs::SaveGamePrefs();
  GameManager::SceneManager().AsyncSwitchScene(SceneManagerSubsystem::DepotSceneName(), ShowLoadingScreen);
}

static bool ComesFromLogin() { return GameManager::StageManager().GetLastStageType() == StageType_Login; }

static void SendClientReady() { Send(PROTO_ROOM_MAIN::CM_READY); }

// After a login the server sends the player's data first; after a battle they are here already.
void DepotStage::OnDepotSceneLoadFinished() {
  if (ComesFromLogin()) return SendClientReady();
  GameManager::UIManager().ResigterDepotUIPlugin(true);
  DepotAllFinished();
}
void DepotStage::OnReveiveDepotDatasFromServerFinished() {
  if (ComesFromLogin()) DepotAllFinished();
}

void DepotStage::DepotAllFinished() {
  if (NetDataProcessor::IsConnected(CON_Arena)) return;   // on the way into a battle
  GameManager::UIManager().ClearPushAndPop();
  OnCreateUI();
  DepotReady = true;
}

void DepotStage::OnCreateUI() {
  OpenLobbyScreens();
  GameManager::UIManager().CloseLoadingUI();
}

void DepotStage::OnUpdate() {
  if (DepotReady) UpdateLobbyPopUps();
  CheckReconnect();
}

void DepotStage::OnLeaveStage(StageType newStage) {
  if (newStage == StageType_Login)
    NetDataProcessor::DisConnect(CON_Depot, Format("Depot OnLeaveStage NewStage{0} ", newStage));
  GameManager::UnRegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  DepotReady = false;
  gRunFlags.ShowAutoUI = true;
}

void DepotStage::CheckReconnect() {
  mWaitingTime = NetDataProcessor::IsConnecting(CON_Depot) ? mWaitingTime + gClock.delta : 0;
  if (mWaitingTime > kLongestConnecting) NetDataProcessor::DisConnect(CON_Depot, "Connecting Time is too long");
  if (!gRunFlags.IsLockRole) CheckReconnectDepot();
}

void DepotStage::ConnectDepotServer() {
  NetDataProcessor::Connect(CON_Depot, NetSubSystem::SERVER_DEPOT_IP, NetSubSystem::SERVER_DEPOT_PORT,
                            NetSubSystem::SERVER_DEPOT_SOCKET_TYPE, OnConnectDepotServerFailed,
                            OnConnectDepotServerSuccess);
}

void DepotStage::OnConnectDepotServerSuccess() {
  if (GameManager::StageManager().GetCurStageType() == StageType_Login) return;   // the first one, not one made again
  NetDataProcessor::DisConnect(CON_Login, " OnConnectDepotServerSuccess");
  gRunFlags.ShowAutoUI = false;   // what opens by itself has been seen
  ShowNetWorkOutageUI(Outage::Reconnected);
}

static void BackToLogin() {
  HideNetWorkOutageUI();
  Ask({.text = "ID_NetWorkLessTips", .onOk = StageManagerSubsystem::EnterLoginStage, .canGoBack = false});
}

void DepotStage::OnConnectDepotServerFailed() {
  if (!gRunFlags.AutoConnect) return;
  gReconnect.hasDepotFailed = true;
  const StageType stage = GameManager::StageManager().GetCurStageType();
  const bool isCounted = stage == StageType_Depot || stage == StageType_Arena || stage == StageType_Guide || stage == StageType_SLG;
  if (isCounted && gReconnect.depotTimes >= kLastAttempt) return BackToLogin();
  if (stage != StageType_Arena) ShowNetWorkOutageUI(Outage::Lost);   // a battle goes on without the lobby
}
