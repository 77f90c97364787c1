// The way from an update to the login.
#include "stages/update_stage.h"

#include "core/assets/resource_update.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/stages/stage_manager.h"
#include "ui/framework/screen.h"

// Opens the update's page, starts the update and goes to the login when its message comes. The
// handler is registered before the start, so that an update which finishes at once is still heard;
// entering the login leaves this stage, which takes the handler off.
void UpdateStage::OnEnterStage(StageType) {
  GameManager::RegisteMsgFunc({this, &UpdateStage::OnResourceUpdateFinished}, MsgType_Update_Resource,
                              MsgCmd_Update_Resource_Finished);
  OpenByName("UpdateUILogic");
  GameManager::Find<ResourceUpdateManagerSubsystem>(SubSystemType::ResourceUpdateManager)->StartUpdateResource();
}
void UpdateStage::OnLeaveStage(StageType) {
  GameManager::UnRegisteMsgFunc({this, &UpdateStage::OnResourceUpdateFinished}, MsgType_Update_Resource,
                                MsgCmd_Update_Resource_Finished);
}
void UpdateStage::OnResourceUpdateFinished() { StageManagerSubsystem::EnterLoginStage(); }
