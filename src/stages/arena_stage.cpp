// Leads into a battle and out of it.
#include "stages/arena_stage.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/session.h"
#include "battle/hud/leaving.h"
#include "battle/hud/loading_screens.h"
#include "core/doors/chat.h"
#include "core/doors/gaming_phone.h"
#include "core/event_points.h"
#include "core/frame_rate.h"
#include "core/game_manager.h"
#include "core/scenes/scene_manager.h"
#include "core/sound/sound_player.h"
#include "core/stages/battle_clock.h"
#include "core/stages/run_flags.h"
#include "core/text/chat_ads.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/session/network_reconnect.h"
#include "teams/live_voice.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Carries a battle's stage from its entry to its end. Entering hooks up two server callbacks and
// wipes what the last battle left, then hands over to the base stage. Once the scene is loaded the
// server is told, and its data in turn closes the loading screen and starts the ping clock, while
// the updates drive that clock, the reconnection and a frame-rate report. Leaving undoes the
// hooks, the clock and the sounds. ArenaLoadingInfo names the map and may be null, so its readers
// test it first.
std::string ArenaStage::SceneName() const {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle ? battle->CltMapName.Get() : "";
}

bool ArenaStage::OnBackKey() {
  if (GameManager::UIManager().GetTopUI()) return false;   // that closes first
  AskToLeave(Localise("ID_GlobalPveBattleExitQuitTips"), SendToServerQuiteArena);
  return true;
}

void ArenaStage::OnEnterStage(StageType lastStage) {
  // Both callbacks are set before the base stage is entered, so an answer that comes early finds
  // its handler.
  OnReceiveArenaDataEnd = {this, &ArenaStage::OnReveiveArenaDatasFromServerFinished};
  OnReceiveServerPongCallback = {this, &ArenaStage::OnReceiveServerPong};
  Datas<BattleState>() = {};   // reports read the last one's until now: scores, offers, who sank him
  Datas<BattleReports>().SafeFreeBattleReport();
  Datas<RollRewards>() = {};
  Datas<RandomTask>().ClearBattleRandomTask();
  Datas<WholeDatas>().TW2WinCount = Datas<WholeDatas>().TW2RaceCount = 0;
  if (const auto battle = Datas<Arena>().ArenaLoadingInfo)
    SceneManagerSubsystem::SetLodSceneDesc(battle->map_name.Get());
  SceneStage::OnEnterStage(lastStage);
  gRunFlags.ShowAutoUI = true;
}

void ArenaStage::ShowLoading() { ShowBattleLoadingScreen(); }
void ArenaStage::OnSceneLoadFinished() {
  GamingPhone::TellScene(GamingPhone::Calm);
  SendToServerArenaLoadFinished();
  // A new battle counts from zero again, else the last one's mark would hold back its first
  // reports.
  mFrameWaitingTime = 0;
}
void ArenaStage::OnReveiveArenaDatasFromServerFinished() {
  GameManager::UIManager().CloseLoadingUI();
  FrameRate::UpdateCurFPS(StageType_Arena);
  ArenaSynTime::StartSyncTime();
  TellWhoHadLeft();
}

void ArenaStage::OnReceiveServerPong(const PROTO_ACTION::TSM_POING& pong) { ArenaSynTime::OnReceiveServerPong(pong); }

void ArenaStage::OnUpdate() {
  ArenaSynTime::TickPingPong();
  CheckReconnect();
  if (Battle().IsGameStart()) ReportingFrame();
}
void ArenaStage::ReportingFrame() {   // once a minute
  const std::int64_t lasts = Battle().GetGameLastTime();
  if (lasts <= mFrameWaitingTime) return;
  // Rounds up to the next full minute: a report at second 130 sets the mark to 130 / 60 * 60 + 60
  // = 180, so the next one goes out at second 181.
  mFrameWaitingTime = lasts / 60 * 60 + 60;
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  PointEvent(GameBattleFrame, Format("{0}|{1}", battle ? battle->battle_id.Get() : "0", int(FrameRate::FPS())));
}
void ArenaStage::CheckReconnect() {   // the lobby comes back first
  if (NetworkReconnect::CheckReconnectDepot(gClock.delta) && !Battle().IsGameEnd())
    NetworkReconnect::CheckReconnectArena(gClock.delta);
}

void ArenaStage::OnLeaveStage(StageType newStage) {
  // The callbacks go first, so that late data can't start the clock again after StopSyncTime.
  OnReceiveArenaDataEnd.Clear();
  OnReceiveServerPongCallback.Clear();
  Battle().Clear();
  ArenaSynTime::StopSyncTime();
  FrameRate::UpdateCurFPS(StageType_None);
  SoundPlayer::Desotry();
  LiveVoice::SDKLeaveChannel();
  ChatAdChecker::Clear();
  if (newStage != StageType_Arena)   // the next battle talks on in the same room
    SocialChatSubSystem::SetChatRoomID(SocialChatChannel_AREANALL, 0);
  SceneStage::OnLeaveStage(newStage);
}
