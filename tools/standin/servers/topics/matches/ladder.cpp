// A division of the ladder pays when a captain first reaches it. He is told which ones have.
#include "tools/standin/servers/topics/matches/ladder.h"

#include "data/tables/queries.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdSports.h"
#include "tools/standin/servers/world/purse.h"
using PROTO_LADDER::SM_UPDATE_STAGE_AWARD_MARK;

namespace standin {
constexpr std::uint32_t kAllLadder = 1;   // ELadderType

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
}
