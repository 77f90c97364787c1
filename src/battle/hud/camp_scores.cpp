// The head of the screen: clock, points, and a pip for each ship afloat.
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleInfoLogic.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/battle_names.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

constexpr int kLastSecondsNotice = 5006, kCountdownNotice = 5002;
constexpr float kLastSeconds = 30, kConditionStays = 10;
constexpr std::uint32_t kPoints = 28, kLostPoints = 29;   // fields of the report
constexpr Colour4 kRed{1, 0, 0, 1};

void CampScores::Init() {
  mTeamCounter->text = mEnemyCounter->text = "0";
  mPlayerKillerCount->text = mHelpKillerCount->text = "0";
  mWaitBeginLabel->text = Localise("ID_Battle_WaitBegin");
  mVictoryBG.SetActive(false);
}

void CampScores::Update(ShipController& ship) {
  if (Battle().IsGameStart())
    ShowClock(ship);
  else if (Battle().GetGameWaitTime() >= 0)
    ShowCountdown(ship);
  ShowLineUp(mTeamLineUp, true), ShowLineUp(mEnemyLineUp, false);
  if (mVictoryConditionKeepTime > 0) mVictoryConditionKeepTime -= 0.1f;
  mVictoryBG.SetActive(mVictoryConditionKeepTime > 0);
}

void CampScores::ShowClock(ShipController& ship) {
  mTimerBG.SetActive(false);
  mTimer->text = HasClock() ? Battle().GetGameTime() : "";
  const float left = Battle().GetGameTimeFloat();
  const int second = int(left);
  const bool isLast = left < kLastSeconds;
  if (isLast && std::exchange(mGameWaitTime, second) != second && !ship.IsDie())
    ship.AddLocEffectNotify(kLastSecondsNotice);
  mTimer->color = isLast ? kRed : Colour4{};
  mTimer.Object().scale = glm::vec3(isLast ? 1 + 0.12f * (1 - (left - second)) : 1);
}

void CampScores::ShowCountdown(ShipController& ship) {
  const int second = int(Battle().GetGameWaitTime());
  if (std::exchange(mGameWaitTime, second) == second) return;
  ship.AddLocEffectNotify(kCountdownNotice);
  mTimer->text = Format("{0}", second);
  mTimerBG.SetActive(true);
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || battle->map_type == 0) return;
  const int camp = battle->map_type == WARSHIP::emBattleType_FlagDefine ? int(Datas<Arena>().GetMyLoadingCamp()) : 0;
  mVictoryCondition->text = Localise("ID_WinCondition");
  mVictoryConditionText->text = GameUtil::GetBattleModeDesc(int(battle->map_type), camp);
  mVictoryConditionKeepTime = kConditionStays;
}

void CampScores::ShowLineUp(GUIGrid<Member>& grid, bool ofTeam) {
  const List<Ref<NetPlayerInfo>> players = Battle().GetCampPlayers(ofTeam);
  if (int(players.size()) != grid.Size()) grid.Fill(players.size(), [](Member&, int) {});
  for (int i = 0; i < grid.Size(); ++i) {
    const bool isSunk = !players[i]->Controller || players[i]->Controller->IsDie();
    grid[i].mPip->spriteName = std::string(ofTeam ? "pip/ally" : "pip/enemy") + (isSunk ? "/sunk" : "");
  }
}

void CampScores::UpdateTeamKillCount(const List<int>& kills) {
  const auto me = Battle().GetNetPlayerInfo(Battle().GetMainPlayerIndex());
  mPlayerKillerCount->text = Format("{0}", me ? me->GetPlayerKillCount() : 0);
  mHelpKillerCount->text = Format("{0}", me ? me->GetPlayerZhuGongCount() : 0);
  if (HasScores() || BattleMode() == WARSHIP::emBattleType_Bounty) return;
  mTeamCounter->text = Format("{0}", kills[0]), mEnemyCounter->text = Format("{0}", kills[1]);
}

void CampScores::UpdateCampReport(const Any& body) {
  const auto& report = *body.Get<Ref<TSM_CAMP_REPORT_UPDATE>>();
  const int side = std::uint32_t(report.CampID) == Datas<Arena>().GetMyLoadingCamp() ? 0 : 1;
  for (auto& field : report.Report) {
    if (field->ID == kPoints) mValues[side] = int(field->Value);
    if (field->ID == kLostPoints) mLosses[side] = int(field->Value);
  }
  if (HasScores()) ShowScores();
}
void CampScores::ShowScores() {
  mTeamCounter->text = Format("{0}", mValues[0] - mLosses[0]);
  mEnemyCounter->text = Format("{0}", mValues[1] - mLosses[1]);
}
