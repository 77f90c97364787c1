// What all stages with a scene share.
#include "core/stages/scene_stage.h"

#include "core/doors/login.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"
#include "net/session/network_reconnect.h"

// Starts the change to the stage's scene and waits for its end by message. Both handlers are
// registered before the switch begins, so that an early result is not missed. Derived stages
// supply the scene's name, whether it fades, and what follows a finished load; a failed load leads
// to the depot unless they override it.
void SceneStage::OnEnterStage(StageType lastStage) {
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
  GameManager::SceneManager().AsyncSwitchScene(SceneName(), {this, &SceneStage::ShowLoading}, FadesFrom(lastStage));
}
void SceneStage::ShowLoading() { ShowLoadingScreen(); }
// Takes off the same two handlers that OnEnterStage put on, so a stage that overrides this must
// still call it.
void SceneStage::OnLeaveStage(StageType) {
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
  gRunFlags.ShowAutoUI = true;
}
void SceneStage::OnUpdate() { NetworkReconnect::CheckReconnect(gClock.delta); }
void SceneStage::OnSceneLoadFailed() { StageManagerSubsystem::EnterDepotStage(); }
