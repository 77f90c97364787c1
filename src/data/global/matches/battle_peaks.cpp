// Writes the tournament's log.
#include "data/global/matches/battle_peaks.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
using namespace PROTO_INDIVIDUAL_RACE;

// Turns the tournament's log messages into lines of text and tells the lobby whether the event is
// on and has something new. AddRiZhiData checks the type and the number of parameters, then TextOf
// picks the text, and FinalRanks lays out the last round. The constructor fills five of the
// message Refs with empty messages, so that handlers can write into them before the server has
// sent anything; FIGHT_YAOQINGDATA starts without one.
BattlePeaksData::BattlePeaksData()
    : CREDITVALUE(TSM_CREDIT_VALUE{}),
      BASEDATA(TSM_INDIVIDUAL_RACE{}),
      TEAMDATA(TSM_IR_MATCH_TEAM_INFO{}),
      MY_TEAMDATA(TMember{}),
      RANKDATA(TSM_UPDATE_RANK_LIST{}) {}

static std::string FinalRanks(const List<Text>& players) {   // name, place, name, place …
  std::string text = Localise("ID_BattlePeaks_LogType_LastRoundOver") + "\n";
  // Starts at 1 and looks back, so a last name without a place is left out: five entries give two
  // lines, and an empty list leaves just the heading.
  for (std::size_t i = 1; i < players.size(); i += 2)
    text += Localise("ID_BattlePeaks_LogType_MCMZ", players[i - 1], players[i]) + "\n";
  return text;
}
static std::string TextOf(const TLog& log) {   // throws when parameters are missing; empty: there is nothing to say
  const auto& params = log.params;
  switch (log.type) {
    case LogType_EnterOver: return Localise("ID_BattlePeaks_LogType_EnterOver");
    case LogType_FirstRoundWait:
    case LogType_NextRoundWait: return Localise("ID_BattlePeaks_LogType_FirstRoundWait");
    case LogType_RoundStart: return Localise("ID_BattlePeaks_LogType_RoundStart", params[0]);
    case LogType_RoundEnd: return Localise("ID_BattlePeaks_LogType_RoundEnd", params[0], params[1]);
    case LogType_PenultimateRoundOver:
      return Localise("ID_BattlePeaks_LogType_PenultimateRoundOver", params[0], params[1]);
    case LogType_LastRoundOver: return FinalRanks(params);
    case LogType_FightWinPlayer: return Localise("ID_BattlePeaks_LogType_FightWinPlayer", params[0]);
    case LogType_FightLostPlayer: return Localise("ID_BattlePeaks_LogType_FightLostPlayer", params[0]);
    default: return "";
  }
}
void BattlePeaksData::AddRiZhiData(const TLog& log) {
  constexpr std::size_t kParams[] = {0, 0, 0, 0, 1, 2, 2, 0, 1, 1};   // that each type needs
  // The type is checked first because it is the index into kParams, where 10 or more has no entry.
  // Type 5 needs two parameters, so with one it is dropped before TextOf is called.
  if (log.type >= std::size(kParams) || log.params.size() < kParams[log.type]) return;
  if (const std::string text = TextOf(log); !text.empty()) RiZhiList.insert(RiZhiList.begin(), text);
}

// The older of the two seasons has its own screen; without any, the battle itself has days.
bool IsPeakBattleDue() {
  using namespace FunctionPreviewHelper;
  // Once StarRoadNew is visible this answer is final, even if it is false; the cases below aren't
  // tried.
  if (FunctionPreviewHelper::GetIsFunctionVisible(StarRoadNew))
    return FunctionPreviewHelper::GetIsFunctionVisible(PeaksBattleOld) &&
           FunctionPreviewHelper::GetIsFunctionUnlock(PeaksBattleOld);
  // Both must be visible to decide here; otherwise the event's own days below count.
  if (FunctionPreviewHelper::GetIsFunctionVisible(StarRoadOld) &&
      FunctionPreviewHelper::GetIsFunctionVisible(PeaksBattle))
    return FunctionPreviewHelper::GetIsFunctionUnlock(PeaksBattle);
  return IsInShowTime(PROTO_ACTIVITY::ID_BattlePeaks) && FunctionPreviewHelper::GetIsFunctionVisible(DianFengZhiZhan);
}
// Only the old battle remembers that the player has seen it.
bool HasPeakBattleNews() {
  using namespace FunctionPreviewHelper;
  return !FunctionPreviewHelper::GetIsFunctionVisible(PeaksBattleOld) &&
         !FunctionPreviewHelper::GetIsFunctionVisible(PeaksBattle) &&
         !Datas<RedPontStateController>().HaveState(RedPontStateController::eDianFengZhiZhan);
}
