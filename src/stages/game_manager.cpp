// Makes the subsystems in their order, and passes on what the window tells.
#include "core/game_manager.h"

#include "battle/control/controller_manager.h"
#include "core/device/files.h"
#include "core/device/game_prefs.h"
#include "core/device/later_notices.h"
#include "core/device/machine.h"
#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/screens.h"
#include "core/frame_rate.h"
#include "core/local_messages.h"
#include "core/log_subsystem.h"
#include "core/lookups/global_variables.h"
#include "core/main_thread.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "core/text/dates.h"
#include "core/timers.h"
#include "data/global/store.h"
#include "data/tables/MetaDataSerializer.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "net/session/net_subsystem.h"
#include "platform/phone_extras.h"
#include "platform/tracking.h"
#include "tables/StdWarship.h"
#include "teams/TeamVoiceRecordPlay.h"
#include "teams/live_voice.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
#include "world/country/DazuZaVareCountryDetailsUILogic.h"

using enum SubSystemType;
// Builds and holds the root that the rest of the client goes through: Instance makes one object
// that survives scene changes and fills its slots with subsystems. Static getters find a subsystem
// by its slot, and messages pass through the event dispatcher to whoever registered for their type
// and command; without a root they are dropped with a warning. Pause, focus and the back key are
// forwarded to the subsystems they concern. Quitting comes in two steps: QuiteGame raises a flag,
// and OnApplicationQuit lets the subsystems exit.
constexpr double kBackPause = 0.5;   // seconds; a second press within them is dropped

// The place in this list decides when a subsystem is made, not where it is kept: the slot's number
// does that. One that needs another while it is being built must stand behind it.
constexpr SubSystemType kStartOrder[] = {ConsoleManager,
                                         Log,
                                         SubSystemType::TimerManager,
                                         EventDispatcher,
                                         ResourceManager,
                                         SubSystemType::SceneManager,
                                         ResourceUpdateManager,
                                         SubSystemType::StageManager,
                                         SubSystemType::UIManager,
                                         NetManager,
                                         ControllerManager,
                                         LiveVoiceManager,
                                         MetaDataManager,
                                         SoundControlManager,
                                         SocialChatManager};

GameManager& GameManager::Instance() {
  if (sGameManager) return *sGameManager;
  SceneObject& object = Scene().NewObject("_GameManager_");
  Scene().KeepAtSceneChange(object);
  GameManager& root = object.Add<GameManager>();
  // Set before the subsystems are built: one that calls Instance from its own construction gets
  // this root instead of starting a second one.
  sGameManager = &root;
  sIsQuitting = false;   // from here on the getters lead to it, also while it is being built
  root.InitSubSystems();
  FrameRate::InitSupportFPS();
  return root;
}

void GameManager::InitSubSystems() {
  GamePrefs::LoadGamePrefs();
  // A slot without a registered maker is skipped and stays empty, so what Find returns may have to
  // be tested.
  for (const SubSystemType slot : kStartOrder)
    if (const auto maker = SubsystemMakers().find(slot); maker != SubsystemMakers().end())
      mSubSystems[int(slot)] = &maker->second(Object());
  RegisterConsoleCallback({this, &GameManager::OnConsoleCallback});
}

static void ShowNewShips(const std::string& ids) {   // as if the player had just won them
  ObtainWarShipUILogic::Ships ships;
  // Ids that aren't numbers become 0, and those without an entry in the ship table are left out;
  // if none remains, nothing opens.
  for (const std::string& id : Split(ids, ","))
    if (FindMetaData<StdWarship>(ParseOrZero(id))) ships.push_back({.ShipId = ParseOrZero(id)});
  if (!ships.empty()) ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Nomal, {}, false);
}

// For developers, who also lose connections on purpose.
void GameManager::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  // All of this runs for each command: the descriptions are registered again and the text is held
  // against one name after the other. The number given to substr is the length of the name with
  // its space, so "jump 82_13001" passes on "82_13001".
  console.RegisterCommandInfo("Jump", "Open a screen as links do: jump 82_13001");
  if (command.starts_with("jump ")) QuickUI::ShowQuickUI(command.substr(5));
  console.RegisterCommandInfo("Fleets", "Look for fleets of the own country");
  if (command == "fleets") DazuZaVareCountryDetailsUILogic::ShowFleetQuery();
  console.RegisterCommandInfo("NewShips", "Show how ships are won: newships 11012,14013");
  if (command.starts_with("newships ")) ShowNewShips(command.substr(9));
  console.RegisterCommandInfo("CreateTeam", "Found a team of the older kind.");
  if (command == "createteam") OpenByName("TeamCreateUILogic");
  console.RegisterCommandInfo("Clip", "Record so many seconds for the team's open room: clip 5");
  if (command.starts_with("clip ")) OnRecordClip(ParseOrZero(command.substr(5)));
  console.RegisterCommandInfo("disarena", "断战场");
  console.RegisterCommandInfo("disdepot", "断大厅");
  console.RegisterCommandInfo("dispoker", "断扑克");
  console.RegisterCommandInfo("disconnect", "模拟断线");
  console.RegisterCommandInfo("phonemodel", "手机型号");
  if (command == "disarena") NetSubSystem::SimulateDisconnect(CON_Arena);
  if (command == "disdepot") NetSubSystem::SimulateDisconnect(CON_Depot);
  if (command == "dispoker") NetSubSystem::SimulateDisconnect(CON_Poker);
  if (command == "disconnect") NetSubSystem::SimulateDisconnect();
  if (command == "phonemodel") LogError(App, "phonemodel ：{0}", GetDeviceModel());
}

template <class T>
static T& Existing(SubSystemType slot) {
  // The result is used without a test, so these getters need a root whose slot is filled.
  return *GameManager::Find<T>(slot);
}
StageManagerSubsystem& GameManager::StageManager() {
  return Existing<StageManagerSubsystem>(SubSystemType::StageManager);
}
SceneManagerSubsystem& GameManager::SceneManager() {
  return Existing<SceneManagerSubsystem>(SubSystemType::SceneManager);
}
TimerManagerSubsystem& GameManager::TimeManager() {
  return Existing<TimerManagerSubsystem>(SubSystemType::TimerManager);
}

void GameManager::Drop(SubSystemType slot) {
  const Weak<ISubsystem> subsystem = Find<ISubsystem>(slot);
  if (!subsystem) return;
  // Clear runs before the object goes, while the subsystem can still let go of what it holds.
  Guard("Clear", [&] { subsystem->Clear(); });
  Destroy(Weak<SceneObject>(&subsystem->Object()));
}

static Weak<EventDispatcherSubsystem> Dispatcher(const char* call) {
  // A stage may still unregister when there is no root; it then gets null, and the call is skipped
  // after a warning.
  if (GameManager::Exists()) return GameManager::Find<EventDispatcherSubsystem>(EventDispatcher);
  LogWarn(App, "Message {0} With GameManager = null", call);
  return nullptr;
}
void GameManager::HandleMessage(int cmdType, int cmd, const Any& body) {
  if (const auto dispatcher = Dispatcher("Send")) dispatcher->ProcessMessage(cmdType, cmd, body);
}
void GameManager::RegisteMsgFunc(const MessageProcessor& func, int cmdType, int cmd) {
  if (const auto dispatcher = Dispatcher("RegisteMsgFunc")) dispatcher->RegisterMessageProcessor(cmdType, cmd, func);
}
void GameManager::UnRegisteMsgFunc(const MessageProcessor& func, int cmdType, int cmd) {
  if (const auto dispatcher = Dispatcher("UnRegisteMsgFunc"))
    dispatcher->UnRegisterMessageProcessor(cmdType, cmd, func);
}

void GameManager::Update() {
  FrameRate::UpdateFps();
  UIRunTaskManager::Run();
  GamePrefs::SaveChanges();
  ShowDueNotices();
  FollowGame();
}

// Runs when the login scene is loaded, so that the next account doesn't start with the last one's
// data.
void GameManager::ClearPlayerDatas() {
  for (const SubSystemType line : {LiveVoiceManager, SocialChatManager})   // voices go by the chat's line
    if (const auto subsystem = Find<ISubsystem>(line)) subsystem->Clear();
  ForgetPlayer();
  gLaterNotices.clear();
  gRunFlags.IsLockRole = false;
}

// Servers forget a client that was away for too long.
void GameManager::OnApplicationPause(bool isPaused) {
  if (!isPaused) TrackReturn();
  LiveVoice::Pause(isPaused);
  const StageType stage = StageManager().GetCurStageType();
  // In other stages, such as the login, an absence has no consequence past this point: no start is
  // noted and no dialog comes.
  if (stage != StageType_Arena && stage != StageType_Depot && stage != StageType_SLG) return;
  if (const auto battle = Find<ControllerManagerSubSystem>(ControllerManager)) battle->OnApplicationPause(isPaused);
  double& start = Instance().mPauseStart;
  if (isPaused) return void(start = gClock.seconds);
  // With the fallback of 60, a return after exactly 60 seconds goes on as before, and one after 61
  // brings a dialog whose button leads to the login.
  if (gClock.seconds - start <= GameUtil::GetStdGlobalVariablesInt(Variable::LongAbsence, 60)) return;
  ShowDialog(
      DialogData(Localise("ID_BackGround_WaitTimeLongTip"), Localise("ID_OK"), StageManagerSubsystem::EnterLoginStage));
}

void GameManager::OnApplicationFocus(bool hasFocus) {
  FrameRate::gIsWatched = hasFocus;
  const auto battle = Find<ControllerManagerSubSystem>(ControllerManager);
  // The battle is tested as well, since its slot may be empty; the message goes out when the focus
  // is lost in a battle that has started.
  const bool isFighting = StageManager().GetCurStageType() == StageType_Arena && battle && battle->IsGameStart();
  if (!hasFocus && isFighting) HandleMessage(MsgType_Arena, MsgCmd_GameLoseFocus);
}

void GameManager::OnBackKey() {
  double& last = Instance().mEscTime;
  // A negative time means no press yet. A dropped press doesn't move the time: after one at 10.0,
  // a press at 10.4 is ignored but one at 10.6 counts.
  if (last >= 0 && gClock.seconds - last <= kBackPause) return;
  last = gClock.seconds;
  UIManager().BackUIFrame();
}

bool GameManager::DebugMode() {
  // Looked up once per run, so a file added later takes effect at the next start.
  static const bool isMarked = GameUtil::FileExsit(PathManager::GetPersistentPath() + "DEBUG.txt");
  return isMarked;
}

// Closes nothing itself: it saves and raises the flag, and the subsystems exit in
// OnApplicationQuit.
void GameManager::QuiteGame() {
  GamePrefs::SaveGamePrefs();
  sIsQuitting = true;
}

void GameManager::OnApplicationQuit() {
  if (!Exists()) return;
  // Goes through the slots by number, not in the order of kStartOrder; empty ones are passed over.
  for (const auto& subsystem : sGameManager->mSubSystems)
    if (subsystem) Guard("Exit", [&] { subsystem->Exit(); });
  // Saved after the subsystems have exited, so preferences they change on the way out are kept.
  GamePrefs::SaveGamePrefs();
  MetaDataSerializer::Clear();
}
