// Opens the port, and watches the lobby's session.
#include "core/stages/naval_stage.h"

#include "battle/projectiles/ParticleManager.h"
#include "core/console_command.h"
#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/random.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/scenes/EnvorimentSetter.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "core/text/calendar.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "handlers/player/lobby_entry.h"
#include "net/session/net_data_processor.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/NoticeUILogic.h"

// Brings the player into the port and watches the lobby's connection while they are there. The
// port opens when both the scene and the player's data are present. They may come in either order:
// mHasScene and mHasData note what has arrived, and the later of the two calls
// NavalSceneAllFinished. That sets NavalReady, without which OnUpdate does nothing. Leaving takes
// back the callback, the flag and the fog setting.
const ConsoleCommand kPort{"NavalStage", "The home port as a place of its own.",
                           [](const List<std::string>&) { StageManagerSubsystem::EnterNavalStage(); }};

std::string NavalStage::SceneName() const { return SceneManagerSubsystem::NavalSceneName(); }

// By day, every second time
static void CreateDynamicRainFX() {
  const Weak<Camera> camera = Camera::Main();
  if (!camera || GameUtil::IsNight() || RandomRange(0, 2) == 0) return;
  if (const auto rain = ParticleManager::SpawnOn("camera_rain", camera->Object())) rain->position = {0, 0, 2};
}

// After a login the lobby's server sends the player's data once there is a scene; else they are here already.
void NavalStage::OnEnterStage(StageType lastStage) {
  mHasData = lastStage != StageType_Login;
  // Bound before the base class starts the scene, so that data arriving during the load is noted
  // in mHasData and not missed.
  OnReceiveDepotServerEnd = {this, &NavalStage::OnReveiveDepotDatasFromServerFinished};
  SceneStage::OnEnterStage(lastStage);
}
void NavalStage::OnSceneLoadFinished() {
  mHasScene = true;
  EnvorimentSetter::SetFog(false);
  // After a login without data yet, the server is told that the client is ready, and the port
  // opens later from the callback. Coming from the depot, or with the data already in, it opens at
  // once.
  mHasData ? NavalSceneAllFinished() : SendToServerClientReady();
}
void NavalStage::OnReveiveDepotDatasFromServerFinished() {
  // The exchange lets a second arrival pass without opening the port twice. If the scene is still
  // loading, OnSceneLoadFinished finds the flag set and opens it then.
  if (!std::exchange(mHasData, true) && mHasScene) NavalSceneAllFinished();
}
void NavalStage::NavalSceneAllFinished() {
  OnCreateUI();
  CloudFadeEffect::Cover(CloudFadeEffect::DEPOT_TO_NAVAL);   // behind them the port is built
  NavalReady = true;
  CameraEffectManager::EnableCameraBloom();
  CreateDynamicRainFX();
}
void NavalStage::OnCreateUI() {
  GameManager::UIManager().ResigterDepotUIPlugin(true);
  GameManager::UIManager().CloseLoadingUI();
  ShowNoticeUILogic();
  ShowMatchUILogic();
}

void NavalStage::OnLeaveStage(StageType newStage) {
  SceneStage::OnLeaveStage(newStage);
  OnReceiveDepotServerEnd.Clear();
  NavalReady = false;
  EnvorimentSetter::SetFog(true);
}

// Once the delay has run out it stays below zero, so the connection is looked at in each frame
// until it is found down with no waiting screen up. The flag is dropped before the dialog, so that
// one loss is told once.
void NavalStage::OnUpdate() {
  if (!NavalReady || !CheckDepotServerDisconnected) return;
  CheckDepotServerDisconnectedDelay -= gClock.delta;
  if (CheckDepotServerDisconnectedDelay >= 0 || NetDataProcessor::IsConnected(CON_Depot) || IsWaitingUIVisible())
    return;
  CheckDepotServerDisconnected = false;
  OnConnectDepotServerFailed();
}
void NavalStage::OnConnectDepotServerFailed() {
  const std::string& reason = gRunFlags.DepotLoginError;
  DialogData data(reason.empty() ? Localise("ID_Connect_Depot_Server_Failed") : reason, Localise("ID_OK"),
                  StageManagerSubsystem::EnterLoginStage);
  data.mCanBackOneByOne = false;
  ShowDialog(data);
}
