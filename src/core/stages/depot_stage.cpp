// The lobby stage: its scene first, then its data, then its screens.
#include "core/stages/depot_stage.h"

#include "core/game_manager.h"
#include "core/game_prefs.h"
#include "core/scene_manager.h"
#include "core/stage_manager.h"
#include "core/stages/run_flags.h"
#include "engine/scene/clock.h"
#include "handlers/lobby_entry.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "ui/doors.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Brings the player into the lobby and keeps it running. Entering registers for the end of the
// scene's loading and for the server's data, then starts the loading. After a login the loaded
// scene only reports to the server, and the arrival of the data builds the screens; on other ways
// in the loaded scene builds them itself. DepotReady lets the pop-ups start, and leaving takes
// back both registrations.
void DepotStage::OnEnterStage(StageType) {
  NetworkReconnect::ResetAttempts();
  NetSubSystem::ClearArenaIPPort();
  GameManager::RegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveDepotServerEnd = {this, &DepotStage::OnReveiveDepotDatasFromServerFinished};
  GamePrefs::SaveGamePrefs();
  GameManager::SceneManager().AsyncSwitchScene(SceneManagerSubsystem::DepotSceneName(), ShowLoadingScreen);
}

static bool ComesFromLogin() { return GameManager::StageManager().GetLastStageType() == StageType_Login; }

// After a login the server sends the player's data first; after a battle they are here already.
void DepotStage::OnDepotSceneLoadFinished() {
  if (ComesFromLogin()) return SendToServerClientReady();
  GameManager::UIManager().ResigterDepotUIPlugin(true);
  DepotAllFinished();
}
void DepotStage::OnReveiveDepotDatasFromServerFinished() {
  // On other ways in, data that arrives must not build the screens a second time.
  if (ComesFromLogin()) DepotAllFinished();
}

void DepotStage::DepotAllFinished() {
  // DepotReady stays false in this case, so no lobby pop-ups come up either.
  if (NetDataProcessor::IsConnected(CON_Arena)) return;   // on the way into a battle
  // Must come before the lobby's screens are opened, or what they put there would be cleared as
  // well.
  GameManager::UIManager().ClearPushAndPop();
  OnCreateUI();
  DepotReady = true;
}

void DepotStage::OnCreateUI() {
  OpenLobbyScreens();
  // Last, so that the loading screen covers the lobby until its screens are open.
  GameManager::UIManager().CloseLoadingUI();
}

void DepotStage::OnUpdate() {
  if (DepotReady) UpdateLobbyPopUps();
  // Runs before the screens are ready, too, so a connection lost during loading is also looked
  // after.
  NetworkReconnect::CheckReconnect(gClock.delta);
}

void DepotStage::OnLeaveStage(StageType newStage) {
  // Only the way back to the login ends the lobby's session; it lasts through battles and other
  // stages.
  if (newStage == StageType_Login)
    NetDataProcessor::DisConnect(CON_Depot, Format("Depot OnLeaveStage NewStage{0} ", newStage));
  GameManager::UnRegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveDepotServerEnd.Clear();
  DepotReady = false;
  gRunFlags.ShowAutoUI = true;
}
