// The lobby stage: its scene first, then its data, then its screens.
#include "core/stages/depot_stage.h"

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/account.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/guide.h"
#include "core/doors/lobby.h"
#include "core/doors/login.h"
#include "core/doors/match.h"
#include "core/doors/waiting.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_manager.h"
#include "core/sound/sound_player.h"
#include "core/stages/arena_connection.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "handlers/matches/match_search.h"
#include "handlers/player/forced_logout.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/social/companions.h"
#include "lobby/staged_requests.h"
#include "login/cdn/update_check.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "teams/live_voice.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/NoticeUILogic.h"

// Its server, too: as long as that is there, the lobby stays closed.
static void LeaveBattle() {
  GMatchStart = nullptr;
  ForgetRemoval();   // he may have left before he read of it
  Datas<Arena>().ArenaLoadingInfo = nullptr;
  NetDataProcessor::DisConnect(CON_Arena, "the lobby is entered");
  NetSubSystem::ClearArenaIPPort();
}

// Clears the last battle unless one may be starting, hooks up the handlers and then switches the
// scene. The rest follows from the loaded scene and the server's data, both of which lead to
// DepotAllFinished.
void DepotStage::OnEnterStage(StageType lastStage) {
  NetworkReconnect::ResetAttempts();
  const bool mayBeJoining = lastStage == StageType_SLG || lastStage == StageType_Naval;   // a match began meanwhile
  if (!mayBeJoining) LeaveBattle();
  // Registered before the switch starts, or the message that the scene is there could be missed.
  GameManager::RegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveDepotServerEnd = {this, &DepotStage::OnReveiveDepotDatasFromServerFinished};
  OnGameMatchEnter += {this, &DepotStage::OnArenaGameMatchEnter};
  OnGameMatchStart += {this, &DepotStage::OnArenaGameMatchStart};
  GamePrefs::SaveGamePrefs();
  const bool fades = lastStage == StageType_Arena || lastStage == StageType_Guide || lastStage == StageType_SLG;
  GameManager::SceneManager().AsyncSwitchScene(SceneManagerSubsystem::DepotSceneName(), ShowLoadingScreen, fades);
}

static bool ComesFromLogin() { return GameManager::StageManager().GetLastStageType() == StageType_Login; }

// After a login the server sends the player's data first; after a battle they are here already.
void DepotStage::OnDepotSceneLoadFinished() {
  if (ComesFromLogin()) return SendToServerClientReady();
  GameManager::UIManager().ResigterDepotUIPlugin(true);
  DepotAllFinished();
}
void DepotStage::OnReveiveDepotDatasFromServerFinished() {
  // An open lobby takes the data as a refresh and asks again for the rest. After a battle the data
  // doesn't open the lobby, since the loaded scene does that.
  if (DepotReady) return AskServerSomeInfoAgain();
  if (ComesFromLogin()) DepotAllFinished();
}

static void CloseRoleScreens() {
  auto& state = Datas<LobbyState>();
  // Both flags are read and lowered at once, so a second call returns without closing anything. If
  // both were up, the selection screen is the one that closes.
  const bool isChosen = std::exchange(state.ReceiveroleSucces, false);
  const bool isMade = std::exchange(state.ReceiveCreateRoleSucces, false);
  if (!isChosen && !isMade) return;
  CloseByName(isChosen ? "RoleSelectUILogic" : "NewRoleUILogic");
  IsCanHideWaitingUI(true);
  HideWaitingUI();
}

// The data also comes again after each reconnection: then the screens stay as they are, and a scene that is still
// loading asks for it itself.
void DepotStage::DepotAllFinished() {
  // The scene, the data and OnUpdate can all lead here; DepotReady lets the lobby open once per
  // visit.
  if (DepotReady || GameManager::SceneManager().IsSwitching()) return;
  // While a battle is being joined the lobby stays closed. The flag makes OnUpdate call again
  // every frame, so the lobby opens as soon as the joining falls through, unless the stage has
  // been left by then.
  mIsHeldUp = IsJoiningBattle();
  if (mIsHeldUp) return GoOnIntoBattle();
  GameManager::UIManager().ClearPushAndPop();
  if (IsLessonAhead()) {
    CloseRoleScreens();
    // DepotReady stays false on this way out, so what waits for the open lobby, such as its
    // pop-ups, doesn't run.
    return StartLobbyGuide();
  }   // he sees the lobby when he comes back
  OnCreateUI();
  CloseRoleScreens();
  // Raised after the screens are open, since the updates and the match handler build on them from
  // here on.
  DepotReady = true;
  GamingPhone::TellScene(GamingPhone::Ashore);
  PointEvent("进入大厅场景");
  ShowNoticeUILogic();
  ForgetWatchedBattle();
  TellWhySentAway();
}

void DepotStage::OnCreateUI() {
  OpenLobbyScreens();
  GameManager::UIManager().CloseLoadingUI();
  GameQuality::ResumeAudioBGMusic();
  CameraEffectManager::EnableCameraBloom();
}

void DepotStage::OnArenaGameMatchEnter() {
  if (DepotReady) ShowMatchUILogic();
}
void DepotStage::OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match) { JoinMatch(match); }

static void PlayFromRules(int variable, glm::vec3 place) {
  const std::string name = GameUtil::GetStdGlobalVariablesString(variable);
  if (!name.empty())
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(name), place, 1, 50, SoundType::BattleSound);
}

static void PlayWaves() {
  constexpr float kShare = 0.2f;   // they are everywhere, but nobody listens to them
  static Weak<AudioSource> waves;
  const Weak<Camera> camera = Camera::Main();
  // The handle is weak and outlives the stage: when the source is gone it turns empty, and the
  // next main camera gets a new one.
  if (!waves && camera) {
    waves =
        &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath("ambient_waves"), true, kShare, camera->Object(), 50);
    waves->isEverywhere = true;
    waves->Play();
  }
  if (waves) waves->SetVolume(GameQuality::AudioBattleVolum());
}

// Waves at the quay, guns far out at sea, and gulls over the ship.
void DepotStage::PlayAmbience() {
  constexpr float kFirePause = 20, kFirstFire = 20.9f;   // seconds
  PlayWaves();
  SimilatorFireTime += gClock.delta;
  BirdTime += gClock.delta;
  if (SimilatorFireTime >= kFirstFire) {
    // Taking 20 off instead of setting zero keeps the rest: counted from zero, a shot at 20.95
    // seconds leaves 0.95, so the next is due at 40.9 and a slow frame doesn't shift the rhythm.
    SimilatorFireTime -= kFirePause;
    PlayFromRules(Variable::LobbyGunfire, {-33, 0, 612});
  }
  if (BirdTime < BirdTimdMax) return;
  BirdTime = 0;
  // A new pause is drawn each time, so the gulls keep no rhythm.
  BirdTimdMax = float(RandomRange(20, 40));
  if (const auto camera = Camera::Main()) PlayFromRules(Variable::LobbyGulls, camera->Object().WorldPosition());
}

static bool IsQueueShown() {   // it says itself that a battle is found
  return IsOpenByName("GameMatchUILogic") || IsOpenByName("GamePushMatchUILogic") ||
         IsOpenByName("GameEasyMatchUILogic");
}
void DepotStage::OnUpdate() {
  if (IsBattleComing()) IsQueueShown() ? HideWaitingUI() : KeepWaitingUI();
  if (DepotReady && !IsJoiningBattle()) UpdateLobbyPopUps();
  UpdateResourceUpdateChecker();
  PlayAmbience();
  EndPartnershipWhenDue();
  NetworkReconnect::CheckReconnect(gClock.delta);
  if (mIsHeldUp) DepotAllFinished();
}

bool DepotStage::OnBackKey() {
  // A dialog on top, or a player whose first guides are over, leaves the key to the usual
  // handling. During those guides it leads to the SDK's Quit instead, so no screen they need is
  // closed by it.
  const auto* question = dynamic_cast<const AnyDialog*>(GameManager::UIManager().GetTopUI().Get());
  if (question || AreFirstGuidesOver()) return false;
  SDKConnectorManager::Quit();
  return true;
}

void DepotStage::OnLeaveStage(StageType newStage) {
  // On the way to a battle the lobby's connection isn't cut here; a return to the login does cut
  // it.
  if (newStage == StageType_Login)
    NetDataProcessor::DisConnect(CON_Depot, Format("Depot OnLeaveStage NewStage{0} ", newStage));
  GameManager::UnRegisteMsgFunc({this, &DepotStage::OnDepotSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  OnReceiveDepotServerEnd.Clear();
  OnGameMatchEnter -= {this, &DepotStage::OnArenaGameMatchEnter};
  OnGameMatchStart -= {this, &DepotStage::OnArenaGameMatchStart};
  SoundPlayer::Desotry();
  LiveVoice::SDKLeaveChannel();
  // The next visit has to build the lobby anew, and DepotAllFinished would return at once if this
  // stayed true.
  DepotReady = false;
  gRunFlags.ShowAutoUI = true;
}
