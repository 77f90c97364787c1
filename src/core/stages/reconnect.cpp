// The pace of attempts to reach the lobby server again.
#include "core/stages/reconnect.h"

#include "core/game_manager.h"
#include "core/scene_manager.h"
#include "core/stage_manager.h"
#include "core/stages/depot_stage.h"
#include "core/stages/run_flags.h"
#include "engine/scene/clock.h"
#include "net/session/net_data_processor.h"

// Paces the attempts at a lost lobby session. A stage calls CheckReconnectDepot() in each frame;
// it adds up the frame times in the shared gReconnect and acts once kPause is reached.
constexpr float kPause = 3;   // seconds

bool CheckReconnectDepot() {
  if (!gRunFlags.AutoConnect) return false;
  if (NetDataProcessor::IsConnected(CON_Depot)) return true;
  if (!gReconnect.hasDepotFailed) return false;
  gReconnect.depotTimeOffset += gClock.delta;
  if (gReconnect.depotTimeOffset < kPause) return false;
  gReconnect.depotTimeOffset = 0, ++gReconnect.depotTimes;
  if (GameManager::SceneManager().IsSwitching()) return GameManager::StageManager().StepToStageByLoadingNetLoss(), false;
  NetDataProcessor::DisConnect(CON_Depot, "Reconnect Depot and clean up");
  DepotStage::ConnectDepotServer();
  // False even right after an attempt: a later frame finds the new session through IsConnected().
  return false;
}
