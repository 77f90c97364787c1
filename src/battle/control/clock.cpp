// A battle's phases: ready, start, end, and the way back to the lobby.
#include "engine/scene/clock.h"
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/controller_manager.h"
#include "battle/handlers/voices.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/tower_types.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "core/doors/battle.h"
#include "core/frame_rate.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/matches/arena.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/rounding.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "net/session/net_subsystem.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

// Sent as the number of seconds, this means a battle without a time limit.
constexpr std::uint32_t kUnlimited = 0xffffffff;
constexpr int kBeginner = 3;   // level
constexpr int kFirstBattles = 3;
constexpr float kUsualEndWait = 5, kTowerFalls = 6, kCaptainsSpeak = 5;   // seconds

static void CloseLoading() { GameManager::UIManager().CloseLoadingUI(); }
static void Tell(MsgCommand event, const Any& body = {}) { GameManager::HandleMessage(MsgType_Arena, event, body); }

void ControllerManagerSubSystem::PlayerGameReady(int waitTime) {
  // mIsLeaving must be cleared as well, or PlayerGameEnd would take the next end for a repeated
  // one.
  bGameStart = bGameEnd = mIsLeaving = false;
  // Update counts this down for as long as the battle hasn't started.
  mGameWaitTime = float(waitTime);
  ForEachShip([](ShipController& ship) {
    ship.UpdateTeamInfo();
    ship.ResetCamera();
  });
  if (const auto spectator = GameWatchController::GetGameWatchController()) spectator->ResetCamera();
  CloseLoading();
  Tell(MsgCmd_GameBattleReady);
}

// Only in the FlagDefine mode do the sides have different orders: camp 1 attacks, any other
// defends.
static int OrderFor(int mode) {
  if (mode != emBattleType_FlagDefine) return kBattleStationsNotice;
  return Datas<Arena>().GetMyLoadingCamp() == 1 ? kAttackNotice : kDefendNotice;
}

static int PointsToWin() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // 0 as long as there is no loading information.
  return battle ? int(battle->win_value) : 0;
}

// In the first three battles for beacons somebody explains what it is about; otherwise there is an order.
static void Greet() {
  if (Datas<Arena>().IsGameWatch) return;
  const BattleTotals& totals = Datas<BattleTotals>();
  const int battles = int(totals.GetTotal(E_TOTAL_TYPE_Global, 0)), mode = Datas<Arena>().ArenaBattleMode();
  // Without the Contains test, totals that haven't arrived could pass for a player with no
  // battles. The counts 0, 1 and 2 choose the texts ID_Guide_ArenaDesc0 to ID_Guide_ArenaDesc2.
  const bool isBeginner = totals.UserInfoTotals.Contains(E_TOTAL_TYPE_Global) && battles < kFirstBattles;
  if (isBeginner && mode == emBattleType_CTF)
    ShowShipDesc(battles, Localise(Format("ID_Guide_ArenaDesc{0}", battles), PointsToWin()));
  else if (mode != emBattleType_ClimbingTower)
    PlayerShipController::PlayerAddLocEffectNotify(OrderFor(mode));
}

// Two clocks are set here: the seconds left run from this machine's own time at the call, while
// start and end are kept as the server gave them, for GetGameLastTime.
void ControllerManagerSubSystem::PlayerGameStart(std::uint32_t seconds, std::int64_t start, std::int64_t end) {
  FrameRate::ResetFpsUpdate();
  mMaxTime = mCurTime = float(seconds);
  mGameStartTime = gClock.UnixMilliseconds();
  bGameTimeUnlimited = seconds == kUnlimited;
  mStartTime = start;
  mEndTime = end;
  mGameEndWaitTime = kUsualEndWait;
  // Sets bGameStart before the waiting steps run, so whatever they pass to OnceStarted is done at
  // once.
  GuideGameStart();
  ForEachShip([](ShipController& ship) {
    ship.SetReady(true);
    ship.UpdateTeamInfo();
  });
  // The list is emptied before the steps run, so it can't change under the loop. Guard keeps a
  // failing step from stopping the others.
  for (auto& step : std::exchange(mUntilStart, {})) Guard("what waits for the start", step);
  TellTeamKills();
  CloseLoading();
  Greet();
  PlayerShipController::PlayerAddLocEffectNotify(kStartNotice);
  GameManager::TimeManager().RegisteTime(kCaptainsSpeak, [] {
    // The battle may have ended in these five seconds, so it asks again.
    if (!Battle().IsGameEnd()) RandomPlayQuickVoice(CaptainsCall::GoodLuck, VoiceOf::All);
  });
  // PlayerInfo is tested first because it may be none.
  const bool isBeginner = Datas<Player>().PlayerInfo && Datas<Player>().PlayerInfo->Level <= kBeginner;
  if (isBeginner && Datas<Arena>().ArenaBattleMode() == emBattleType_CTF) {
    mHintsLeft = RandomRange(1, 4);
    mNextHint = float(RandomRange(1, 5));
  }
  AskForSkillStates();
  Tell(MsgCmd_GameBattleStart);
}

void ControllerManagerSubSystem::UpdateHints() {
  // The countdown runs only while hints are left, since the first test cuts off the second.
  if (mHintsLeft <= 0 || (mNextHint -= gClock.delta) > 0) return;
  --mHintsLeft;
  mNextHint = float(RandomRange(1, 10));
  // A hint that finds no flag is spent all the same.
  if (mFlag.GetAllFlags().empty()) return;
  const glm::vec3 place = mFlag.GetAllFlags()[0]->Position();
  // The notice carries a place on the map: the world's x and z go into x and y, moved at random so
  // that it doesn't point exactly at the flag.
  Tell(MsgCmd_UpdateMapNotice, glm::vec3(glm::vec2(place.x, place.z) + RandomInCircle() * 10.f, 0));
}

// Runs the step now if the battle has started or the player's ship is there, and otherwise keeps
// it for PlayerGameStart. Clear drops steps still waiting.
void ControllerManagerSubSystem::OnceStarted(std::function<void()> step) {
  if (bGameStart || PlayerShipController::GetMainPlayerController())
    step();
  else
    mUntilStart.push_back(std::move(step));
}

void ControllerManagerSubSystem::GuideGameStart() {
  bGameStart = true;
  bGameEnd = false;
}
// Only turns the flags over: no notices, no timers, no way back to the lobby.
void ControllerManagerSubSystem::GuideGameEnd() {
  bGameStart = false;
  bGameEnd = true;
}

void ControllerManagerSubSystem::GameTimeAdd(std::uint32_t seconds, std::int64_t start, std::int64_t end) {
  // The time left follows at the next Update: of 300 seconds with 200 gone, 60 more leave 160.
  mMaxTime += float(seconds);
  if (start) {   // later than before, if it has stood still
    mStartTime = start;
    mEndTime = end;
  }
  // Puts the battle back into its started state, even after GuideGameEnd.
  if (Datas<Arena>().ArenaBattleMode() == emBattleType_ClimbingTower) GuideGameStart();
  Tell(MsgCmd_GameTimeAdd);
}
void ControllerManagerSubSystem::ContinueBattle(std::uint32_t seconds) {
  // The start is handed on unchanged. If it is 0, GameTimeAdd leaves the end alone too.
  GameTimeAdd(seconds, mStartTime, mEndTime + seconds);
}

// The clock

float ControllerManagerSubSystem::GetGameTimeFloat() const {   // seconds left
  constexpr float kNoEnd = 999;
  return bGameTimeUnlimited ? kNoEnd : mCurTime;
}
std::int64_t ControllerManagerSubSystem::GetGameLastTime() const {
  // Time gone since the start by the server's clock, and 0 if the start still lies ahead.
  return std::max<std::int64_t>(0, std::int64_t(CurServerTime()) - mStartTime);
}
std::string ControllerManagerSubSystem::GetGameTime() const {
  if (bGameTimeUnlimited) return "99:99";
  // Shown after the end as well if GuideGameEnd has cleared bGameStart.
  if (!bGameStart) return "Wait";
  const int left = WholePart(mCurTime);
  const auto twoDigits = [](int number) { return Format(number < 10 ? "0{0}" : "{0}", number); };
  // 125 seconds give "02:05"; from 6000 on the minutes take three digits, "100:00".
  return twoDigits(left / 60) + ":" + twoDigits(left % 60);
}

void ControllerManagerSubSystem::UpdateReports(const TSM_REPORT_UPDATE& report) {
  // An index nobody has is passed over, but the team sums are still told.
  if (const auto info = GetNetPlayerInfo(int(report.RoleIndex))) info->UpdateReport(report.Report);
  TellTeamKills();
}
void ControllerManagerSubSystem::TellTeamKills() {
  List<int> kills;
  // The order matters to those who read the list: the player's side first, the others second.
  for (const bool ofTeam : {true, false}) {
    kills.push_back(0);
    for (auto& info : GetCampPlayers(ofTeam)) kills.back() += info->GetPlayerKillCount();
  }
  Tell(MsgCmd_UpdateTeamKillCount, kills);
}

// The end

void ControllerManagerSubSystem::SetVictoryCamp(const TSM_SEND_VICTORY_CAMP& camp) {
  // With the variable off, mVictoryCamp stays none and the end takes its longer pauses. It has to
  // be set before PlayerGameEnd, which reckons its wait by it.
  if (GameUtil::GetStdGlobalVariablesInt(Variable::HasVictoryBanner) == 1) mVictoryCamp = TSM_SEND_VICTORY_CAMP(camp);
}

static void LeaveZoom() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto spectator = GameWatchController::GetGameWatchController();
  if (own && own->GetCamFollow()->CameraKickoffMode()) own->TriggerCameraKickoffMode(true);
  if (spectator && spectator->GetCamFollow()->CameraKickoffMode()) spectator->TriggerCameraKickoffMode(true);
}

// One that hasn't begun, or has ended when somebody comes to look on, can be left too.
void ControllerManagerSubSystem::PlayerGameEnd(int seconds) {
  if (bGameEnd && (mIsLeaving || !IsInBattle())) return;
  mIsLeaving = true;
  // 0 keeps the wait set at the start. With a victory camp 1 becomes 2, because FinishBattle shows
  // the victory after one second and leaving must come later.
  if (seconds != 0) mGameEndWaitTime = float(mVictoryCamp && seconds <= 1 ? seconds + 1 : seconds);
  bGameEnd = true;
  CameraBattleEffect::HideBattleRain();
  const auto own = GetTower(kMainTower, true), other = GetTower(kMainTower, false);
  const auto hasFallen = [](Weak<ShipController> tower) { return tower && tower->Player().CurHp() == 0; };
  const bool showsTower = Datas<Arena>().ArenaBattleMode() == emBattleType_Moba && (hasFallen(own) || hasFallen(other));
  if (!showsTower) return FinishBattle();
  LeaveZoom();
  // If both towers are down, the other side's is shown.
  WatchShip(hasFallen(other) ? other : own);
  // FinishBattle starts its own waits only then, so a falling tower adds six seconds to the whole
  // end.
  GameManager::TimeManager().RegisteTime(kTowerFalls, {this, &ControllerManagerSubSystem::FinishBattle});
}

void ControllerManagerSubSystem::FinishBattle() {
  LeaveZoom();
  PlayerShipController::PlayerAddLocEffectNotify(kBattleEndsNotice);
  // Both timers start here. With the usual wait of 5 and no camp, the victory shows after 2.5
  // seconds and the arena is left after 5.
  const float pause = mVictoryCamp ? 1 : mGameEndWaitTime / 2;
  GameManager::TimeManager().RegisteTime(pause, {this, &ControllerManagerSubSystem::ShowVictory});
  LeaveArena(int(mGameEndWaitTime));
}
void ControllerManagerSubSystem::ShowVictory() {
  CameraEffectManager::EnableCameraBlur();
  ShowBattleFinish(mVictoryCamp);   // none: the sea alone
}

// Sets bGameEnd itself, so it also works without PlayerGameEnd before it. The connection is closed
// before the depot stage is entered.
void ControllerManagerSubSystem::LeaveArena(int seconds) {
  bGameEnd = true;
  GameManager::TimeManager().RegisteTime(float(seconds), [] {
    Datas<WholeDatas>().QuitArenaTime = int(GameUtil::GetTimestamp());
    NetSubSystem::FinishConnect(CON_Arena, "PlayerGameEnd LeaveArena");
    StageManagerSubsystem::EnterDepotStage();
  });
}
