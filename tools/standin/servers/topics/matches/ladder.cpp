// A division of the ladder pays when a captain first reaches it. He is told which ones have.
#include "tools/standin/servers/topics/matches/ladder.h"

#include "data/tables/queries.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdSports.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using PROTO_LADDER::SM_UPDATE_STAGE_AWARD_MARK;

namespace standin {
static List<Row<StdSports>> MarkReached(Room& room) {   // those that weren't marked before
  auto& paid = room.Kept(SM_UPDATE_STAGE_AWARD_MARK);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const std::int64_t score = role ? role->LadderScore : 0;
  paid.ladder_type = kAllLadder;
  return RowsWhere<StdSports>([&](const StdSports& division) {
    const std::uint64_t bit = 1ull << (division.id & 63), before = paid.stageAwardMark;
    if (division.ranktype != int(kAllLadder) || division.min > score) return false;
    paid.stageAwardMark |= bit;
    return !(before & bit);
  });
}
void PayDivisions(Room& room) {
  const auto reached = MarkReached(room);
  for (const auto& division : reached) GiveAll(room, division, "rewardid", "rewardnum");
  if (!reached.empty()) room.Tell(SM_UPDATE_STAGE_AWARD_MARK);
}

static void BeginClimb(Room& room) { MarkReached(room); }   // what he had climbed before was paid then
static void TellPaid(Room& room) { room.Tell(SM_UPDATE_STAGE_AWARD_MARK); }
const Events kLadder{{FirstLogin, BeginClimb}, {EachLogin, TellPaid}};

static int DivisionOf(std::int64_t score) {
  const auto division = FirstRow<StdSports>(
      [=](const StdSports& row) { return row.ranktype == int(kAllLadder) && row.min <= score && score < row.mark; });
  return division ? division->id : 0;
}
void Climb(Room& lobby, std::int64_t score, bool hasWon) {
  auto& role = *lobby.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const std::int64_t before = role.LadderScore;
  role.LadderScore = std::max<std::int64_t>(0, role.LadderScore + score);
  ++role.LadderFightCount, role.ladderWinCount += hasWon;
  lobby.Send(PROTO_ROLE::SM_UPDATE_LADDER_SCORE, {.ladderScore = role.LadderScore, .ladderScoreType = kAllLadder});
  lobby.Send(PROTO_ROLE::SM_UPDATE_LADDER_FIGHT_COUNT,
             {.fight_count = role.LadderFightCount, .win_count = role.ladderWinCount, .ladderScoreType = kAllLadder});
  if (const int from = DivisionOf(before), to = DivisionOf(role.LadderScore); from != to)
    lobby.Send(PROTO_LADDER::SM_LADDER_RANK_UP, {.oldRank = from,
                                                 .newRank = to,
                                                 .ladderType = kAllLadder,
                                                 .oldRankScore = std::uint32_t(before),
                                                 .newRankScore = std::uint32_t(role.LadderScore)});
  PayDivisions(lobby);
  Did(lobby, Goal::LADDER);
}

static void TellCountedBattles(Room& lobby) {   // how many battles its prizes take
  constexpr std::uint32_t kWanted = 30;
  const auto& role = lobby.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  lobby.Send(PROTO_LADDER::SM_LADDER_FIGHT_COUNT_MINISEASON,
             {.ladderFightCount_MiniSeason = role ? std::min(role->LadderFightCount, kWanted) : 0,
              .totalCount = kWanted,
              .IsInCurSeason = 1});
}
const Answer kAskBattles{PROTO_LADDER::CM_LADDER_FIGHT_COUNT_MINISEASON, TellCountedBattles};
}
