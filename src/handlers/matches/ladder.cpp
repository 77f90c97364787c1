// Keeps how the player stands on the three ladders, and how often he was the last one afloat. Screens read his role.
#include "handlers/matches/ladder.h"

#include "core/doors/screens.h"
#include "core/game_manager.h"
#include "core/stages/depot_stage.h"
#include "core/stages/where.h"
#include "data/global/matches/season.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ROLE;

namespace {
// Writes ladder results into the player's role through pointers to members, so that one handler
// serves all ladder types. The type in a message picks a row of kLadders, and the row says which
// fields of the role are meant. Season figures go to Datas<Season>() instead, and a rise in rank
// is either shown at once or left in LobbyState. The table at the end binds each message to its
// handler.
struct Ladder {
  std::int64_t TcltRoleInfo::* score;
  std::uint32_t TcltRoleInfo::*fights, TcltRoleInfo::*wins;
};
}   // namespace
constexpr Ladder kAll{&TcltRoleInfo::LadderScore, &TcltRoleInfo::LadderFightCount, &TcltRoleInfo::ladderWinCount};
// Types 0 and 1 share the overall fields, 2 is for single fights and 3 for teams. A score of 1500
// with type 2 therefore lands in LadderScore_single and leaves the others alone.
constexpr Ladder kLadders[] = {
    // by ELadderType
    kAll,
    kAll,
    {&TcltRoleInfo::LadderScore_single, &TcltRoleInfo::LadderFightCount_single, &TcltRoleInfo::LadderWinCount_single},
    {&TcltRoleInfo::LadderScore_team, &TcltRoleInfo::LadderFightCount_team, &TcltRoleInfo::LadderWinCount_team},
};

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleUpdateLadderScore(const TSM_UPDATE_LADDER_SCORE& msg) {
  // A type of 4 or more would read past the end of the table, so such a message is dropped.
  if (msg.ladderScoreType >= std::size(kLadders)) return;
  (*Datas<Player>().PlayerInfo).*kLadders[msg.ladderScoreType].score = msg.ladderScore;
}
static void OnReceiveHandleUpdateLadderFightCount(const TSM_UPDATE_LADDER_FIGHT_COUNT& msg) {
  if (msg.ladderScoreType >= std::size(kLadders)) return;
  TcltRoleInfo& role = *Datas<Player>().PlayerInfo;
  role.*kLadders[msg.ladderScoreType].fights = msg.fight_count;
  role.*kLadders[msg.ladderScoreType].wins = msg.win_count;
}
// Asks for a redraw itself, since no notification goes with this count.
static void OnReceiveHandleUpdateEatChickenCount(const PROTO_DIAMOND_BATTLE::TSM_DIAMOND_BATTLE_CHICKENCOUNT& msg) {
  Datas<Player>().PlayerInfo->chicken_count_all = msg.ChickenCountAll;
  GameManager::UIManager().Reflesh();
}

// The record is stored before the notification, because listeners get no arguments and read it
// from Datas<Season>().
static void OnReceiveHandleLadderFightCount(const PROTO_LADDER::TSM_UPDATE_WARSHIPTASK_CURRENCY& msg) {
  Datas<Season>().LadderFightCount = msg;
  OnDelegateReceiveLadderFightCount();
}
static void OnReceiveUpdateStageAwardMark(const PROTO_LADDER::TSM_UPDATE_STAGE_AWARD_MARK& msg) {
  Datas<Season>().SetStageAwardMark(msg.ladder_type, msg.stageAwardMark);
}
static void OnReceiveLadderRankUp(const PROTO_LADDER::TSM_LADDER_RANK_UP& msg) {   // during a battle it waits
  const Ref<PROTO_LADDER::TSM_LADDER_RANK_UP> rise = msg;
  const bool isInLobby = IsInLobby() && DepotStage::DepotReady;
  // The window is tried only in a lobby whose depot is ready. If it can't be tried or doesn't
  // open, the rise is kept in LobbyState, where a later one replaces it.
  if (!isInLobby || !OpenByName("LadderRankUpFrameUILogic", rise)) Datas<LobbyState>().NewLadderRankUp = rise;
}
void SendToServerAskLadderFightCountMiniseason() { Send(PROTO_LADDER::CM_LADDER_FIGHT_COUNT_MINISEASON); }

const Handlers kLadder{
    {PROTO_LADDER::SM_LADDER_FIGHT_COUNT_MINISEASON, OnReceiveHandleLadderFightCount},
    {PROTO_LADDER::SM_UPDATE_STAGE_AWARD_MARK, OnReceiveUpdateStageAwardMark},
    {PROTO_LADDER::SM_LADDER_RANK_UP, OnReceiveLadderRankUp},
    {SM_UPDATE_LADDER_SCORE, OnReceiveHandleUpdateLadderScore},
    {SM_UPDATE_LADDER_FIGHT_COUNT, OnReceiveHandleUpdateLadderFightCount},
    {PROTO_DIAMOND_BATTLE::SM_DIAMOND_BATTLE_CHICKENCOUNT, OnReceiveHandleUpdateEatChickenCount},
};
}
