// Says that there is nothing to update.
#include "core/assets/resource_update.h"

#include "core/game_manager.h"
#include "core/local_messages.h"

// Answers a requested update in the next Update with full progress and the message that it has
// finished.
static const StartSubsystem<ResourceUpdateManagerSubsystem> kStart{SubSystemType::ResourceUpdateManager};

void ResourceUpdateManagerSubsystem::Update() {
  // The flag is cleared before the messages go out, so a handler that asks for another update gets
  // it in a later frame.
  if (!std::exchange(mIsStarted, false)) return;
  GameManager::HandleMessage(MsgType_Update_Resource, MsgCmd_Update_Resource_Progress, 1.f);
  GameManager::HandleMessage(MsgType_Update_Resource, MsgCmd_Update_Resource_Finished);
}
