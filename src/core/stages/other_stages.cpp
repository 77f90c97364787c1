// What these stages do already.
#include "core/stages/other_stages.h"

#include "core/assets/resource_update.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/match_start.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "ui/common/dialogs.h"
#include "ui/common/waiting.h"
#include "ui/doors.h"

// Updates

void UpdateStage::OnEnterStage(StageType) {
  // Registered before the update starts, so that its end can't be missed, however soon it comes.
  GameManager::RegisteMsgFunc({this, &UpdateStage::OnResourceUpdateFinished}, MsgType_Update_Resource,
                              MsgCmd_Update_Resource_Finished);
  GameManager::Find<ResourceUpdateManagerSubsystem>(SubSystemType::ResourceUpdateManager)->StartUpdateResource();
}
void UpdateStage::OnLeaveStage(StageType) {
  GameManager::UnRegisteMsgFunc({this, &UpdateStage::OnResourceUpdateFinished}, MsgType_Update_Resource,
                                MsgCmd_Update_Resource_Finished);
}
void UpdateStage::OnResourceUpdateFinished() { StageManagerSubsystem::EnterLoginStage(); }

// What all with a scene share

void SceneStage::OnEnterStage(StageType) {
  // OnSceneLoadFinished is virtual, so the message reaches the version of the derived stage
  // although the base's is named here. Leaving must name the same pair to take it back.
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::RegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
  GameManager::SceneManager().AsyncSwitchScene(SceneName(), ShowLoadingScreen);
}
void SceneStage::OnLeaveStage(StageType) {
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::UnRegisteMsgFunc({this, &SceneStage::OnSceneLoadFailed}, MsgType_Scene, MsgCmd_Scene_Failded);
  gRunFlags.ShowAutoUI = true;
}
void SceneStage::OnUpdate() { NetworkReconnect::CheckReconnectDepot(gClock.delta); }
// A scene that can't be loaded leads back to the lobby instead of leaving the player on the
// loading screen.
void SceneStage::OnSceneLoadFailed() { StageManagerSubsystem::EnterDepotStage(); }

std::string GuideStage::SceneName() const {
  const std::string name = GameUtil::GetStdGlobalVariablesString(184);
  // Without an entry in the table the guide takes place in the scene that ArenaStage uses, too.
  return name.empty() ? "Level05" : name;
}

// The home port

std::string NavalStage::SceneName() const { return SceneManagerSubsystem::NavalSceneName(); }
void NavalStage::OnSceneLoadFinished() {
  // From now on OnUpdate watches the lobby connection; the time spent loading doesn't count.
  NavalReady = true;
  NOT_BUILT_YET("the home port as a stage of its own");
}
void NavalStage::OnLeaveStage(StageType newStage) {
  // The base takes back the scene messages; an override that leaves this call out would keep them
  // registered after the stage has ended.
  SceneStage::OnLeaveStage(newStage);
  NavalReady = false;
}

void NavalStage::OnUpdate() {
  if (!NavalReady || !CheckDepotServerDisconnected) return;
  CheckDepotServerDisconnectedDelay -= gClock.delta;
  // The countdown runs once and isn't wound up again: if the connection is there after 5 seconds
  // and breaks later, the dialog comes at once. While a waiting screen is shown, it is put off.
  if (CheckDepotServerDisconnectedDelay >= 0 || NetDataProcessor::IsConnected(CON_Depot) || IsWaitingUIVisible())
    return;
  // Cleared before the dialog is shown, or each further frame would open another.
  CheckDepotServerDisconnected = false;
  const std::string& reason = gRunFlags.DepotLoginError;
  // The server's own reason goes before the general text, and the button leads to the login.
  DialogData data(reason.empty() ? Localise("ID_Connect_Depot_Server_Failed") : reason, Localise("ID_OK"),
                  StageManagerSubsystem::EnterLoginStage);
  data.mCanBackOneByOne = false;
  ShowDialog(data);
}

// The world map

constexpr double kMapPatience = 10;   // seconds that its data may take

std::string SLGStage::SceneName() const { return SceneManagerSubsystem::SLGScenceName(); }

void SLGStage::OnEnterStage(StageType lastStage) {
  NetSubSystem::ClearArenaIPPort();
  // Added to the event rather than assigned, so other listeners stay. It is done before the scene
  // loads, so that a match that starts meanwhile is joined, too.
  OnGameMatchStart += {this, &SLGStage::OnArenaGameMatchStart};
  SceneStage::OnEnterStage(lastStage);
  // True as soon as the loading has been asked for, whereas NavalReady waits for the loaded scene.
  SLGReady = true;
}
void SLGStage::OnSceneLoadFinished() {
  NOT_BUILT_YET("the world map");
  // A point in time, not a duration: a scene loaded at second 120 gives up at 130. Slow loading of
  // the scene itself uses up none of it.
  mLoadingTime = gClock.seconds + kMapPatience;
}
void SLGStage::OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match) { JoinMatch(match); }

void SLGStage::OnUpdate() {
  if (NetDataProcessor::IsConnected(CON_Depot)) HideNetWorkOutageUI();
  // This override replaces the one of SceneStage, so it has to look after the lobby connection
  // itself.
  NetworkReconnect::CheckReconnectDepot(gClock.delta);
  // A negative time means that no deadline is set. Once the deadline has passed, the player goes
  // back to the lobby.
  if (mLoadingTime >= 0 && gClock.seconds >= mLoadingTime) StageManagerSubsystem::EnterDepotStage();
}

void SLGStage::OnLeaveStage(StageType newStage) {
  // The lobby session is kept unless the player goes to the login, as when leaving the lobby
  // itself.
  if (newStage == StageType_Login)
    NetDataProcessor::DisConnect(CON_Depot, Format("SLG OnLeaveStage NewStage{0} ", newStage));
  OnGameMatchStart -= {this, &SLGStage::OnArenaGameMatchStart};
  SceneStage::OnLeaveStage(newStage);
  SLGReady = false;
}

// The card game

constexpr float kPokerPatience = 15;   // seconds that an attempt may stay without answer
constexpr int kMostPokerAttempts = 5;

PokerLandStage& PokerLandStage::Instance() {
  // Made at the first call and the same object ever after, so its state outlasts a visit and
  // OnEnterStage has to reset the counter.
  static PokerLandStage stage;
  return stage;
}
void PokerLandStage::DisConnect() { NetDataProcessor::DisConnect(CON_Poker, " Poker DisConnect"); }

void PokerLandStage::OnEnterStage(StageType) {
  // Counts the repeats only. The first attempt isn't among them, so a visit makes up to six: one
  // here and five from OnUpdate.
  ConnectTimes = 0;
  Connect();
  NOT_BUILT_YET("the card game");
}

void PokerLandStage::Connect() {
  // enterConnect means that an answer is still awaited. The clock starts again with each attempt,
  // and the former connection is closed before a new one is asked for.
  enterConnect = true, ConnectTimeOffset = 0;
  DisConnect();
  // Handed over for both callbacks, so whichever comes ends the waiting. Only silence leads to
  // another attempt.
  const auto answered = [] { enterConnect = false; };
  NetDataProcessor::Connect(CON_Poker, NetSubSystem::SERVER_PokerLand_IP, NetSubSystem::SERVER_PokerLand_PORT,
                            NetSubSystem::SERVER_Poker_SOCKET_TYPE, answered, answered);
}

void PokerLandStage::OnUpdate() {
  const bool mayTry = gRunFlags.AutoConnect && NetDataProcessor::IsConnected(CON_Depot) && IsOpen;
  // While trying isn't allowed, the clock stands still but keeps its value: if the lobby breaks
  // off after 9 seconds, 6 more are needed once it is back.
  if (!mayTry || !enterConnect || ConnectTimes >= kMostPokerAttempts) return;
  ConnectTimeOffset += gClock.delta;
  // The repeat is counted before it is made. When the fifth has been sent, the test above ends the
  // trying, even if that one stays unanswered.
  if (ConnectTimeOffset > kPokerPatience) ++ConnectTimes, Connect();
}
