// What these stages do already.
#include "core/stages/other_stages.h"

#include "core/game_manager.h"
#include "core/scene_manager.h"
#include "core/stage_manager.h"
#include "engine/scene/clock.h"
#include "net/session/network_reconnect.h"
#include "ui/doors.h"

// On this platform updates of the client come with its package, and those of the rules before the login.
void UpdateStage::OnEnterStage(StageType) { StageManagerSubsystem::EnterLoginStage(); }

void SceneStage::OnEnterStage(StageType) {
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
  GameManager::SceneManager().AsyncSwitchScene(SceneName(), ShowLoadingScreen);
}
void SceneStage::OnLeaveStage(StageType) {
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
}
void SceneStage::OnUpdate() { NetworkReconnect::CheckReconnectDepot(gClock.delta); }
void SceneStage::OnSceneLoadFailed() { StageManagerSubsystem::EnterDepotStage(); }

std::string ArenaStage::SceneName() const { return "Level05"; }
std::string GuideStage::SceneName() const { return "Level05"; }
std::string NavalStage::SceneName() const { return SceneManagerSubsystem::NavalSceneName(); }
std::string SLGStage::SceneName() const { return SceneManagerSubsystem::SLGScenceName(); }

PokerLandStage& PokerLandStage::Instance() {
  static PokerLandStage stage;
  return stage;
}
void PokerLandStage::OnEnterStage(StageType) { NOT_BUILT_YET("the card game"); }
