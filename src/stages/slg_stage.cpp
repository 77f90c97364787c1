// Waits for the map, and leads into the battles that begin on it.
#include "core/stages/slg_stage.h"

#include "battle/control/map_music.h"
#include "core/device/game_quality.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/waiting.h"
#include "core/doors/world_map.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_manager.h"
#include "core/sound/sound_player.h"
#include "core/stages/arena_connection.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "handlers/matches/match_search.h"
#include "handlers/player/forced_logout.h"
#include "handlers/social/companions.h"
#include "handlers/worldmap/world_map.h"
#include "net/session/net_data_processor.h"
#include "teams/live_voice.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/NoticeUILogic.h"

// Loads the map's scene, asks for its data and then either shows the map or goes on into a battle
// that is being joined. mLoadingTime holds the deadline for the data, and a negative value means
// that none is awaited. If the deadline passes, the player is sent to the depot. While a battle
// holds the map up, OnUpdate tries again in each frame.
constexpr double kPatience = 10;   // seconds that the data may take

std::string SLGStage::SceneName() const { return SceneManagerSubsystem::SLGScenceName(); }
bool SLGStage::FadesFrom(StageType last) const {
  return last == StageType_Depot || last == StageType_Arena || last == StageType_Guide;
}

void SLGStage::OnEnterStage(StageType lastStage) {
  // The arena's address and loading data are left over from an earlier battle unless one is being
  // joined now, which still needs them.
  if (!IsJoiningBattle()) {
    Datas<Arena>().ArenaLoadingInfo = nullptr;
    NetSubSystem::ClearArenaIPPort();
  }
  OnGameMatchStart += {this, &SLGStage::OnArenaGameMatchStart};
  OnReceiveSLGMoveInfoAll += {this, &SLGStage::OnReveiveDepotDatasFromServerFinished};
  SceneStage::OnEnterStage(lastStage);
  SLGReady = true;
}

void SLGStage::OnSceneLoadFinished() {
  // Set before the map is started, because the data's handler ignores what comes while this is
  // negative. With the scene ready at second 40, the data has until second 50.
  mLoadingTime = gClock.seconds + kPatience;
  StartWorldMap();
}

void SLGStage::OnReveiveDepotDatasFromServerFinished() {
  if (mLoadingTime < 0) return;   // later moves of the fleets
  mLoadingTime = -1;
  ShowMap();
}
void SLGStage::ShowMap() {
  // Asked anew at each call: as long as the battle is being joined the map stays closed, and if
  // the joining ends while this stage is still current, the next frame shows the map after all.
  mIsHeldUp = IsJoiningBattle();
  if (mIsHeldUp) return GoOnIntoBattle();
  GameManager::UIManager().ClearPushAndPop();
  OnCreateUI();
  DepotReady = true;
  GamingPhone::TellScene(GamingPhone::Ashore);
  PointEvent("进入SLG场景");
  ShowNoticeUILogic();
  ForgetWatchedBattle();
  TellWhySentAway();
}
void SLGStage::OnCreateUI() {
  GameManager::UIManager().CloseLoadingUI();
  PlayMapMusic();
  GameQuality::ResumeAudioBGMusic();
  CameraEffectManager::EnableCameraBloom();
  OpenByName("SLGMapUILogic");
}

void SLGStage::OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match) { JoinMatch(match); }

void SLGStage::OnUpdate() {
  // Returns at once, since this stage has been left by then and nothing more of it should run.
  if (mLoadingTime >= 0 && gClock.seconds >= mLoadingTime) return StageManagerSubsystem::EnterDepotStage();
  if (IsBattleComing()) KeepWaitingUI();
  EndPartnershipWhenDue();
  SceneStage::OnUpdate();
  if (mIsHeldUp) ShowMap();
}

void SLGStage::OnLeaveStage(StageType newStage) {
  // The lobby's connection is given up only on the way to the login; the other stages go on using
  // it.
  if (newStage == StageType_Login)
    NetDataProcessor::DisConnect(CON_Depot, Format("SLG OnLeaveStage NewStage{0} ", newStage));
  OnReceiveSLGMoveInfoAll -= {this, &SLGStage::OnReveiveDepotDatasFromServerFinished};
  OnGameMatchStart -= {this, &SLGStage::OnArenaGameMatchStart};
  SceneStage::OnLeaveStage(newStage);
  SoundPlayer::Desotry();
  LiveVoice::SDKLeaveChannel();
  GameManager::Drop(SubSystemType::SLGMapManager);
  SLGReady = DepotReady = false;
}
