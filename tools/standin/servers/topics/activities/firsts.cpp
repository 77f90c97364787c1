// Contests by goal: who reaches one while places are vacant is listed for good, and finds its prize in his letters.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdFastupLv.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::firsts {
using namespace PROTO_RANKING;

static void AddRow(TSM_RANKING_RESULT_TEMPLATE_1& list, const Profile& he) {
  list.rows.push_back(TRankingResultRow{
      .rank = ++list.rank_count, .role_id = he.ID, .role_name = he.Name, .level = he.Level, .value1 = he.VipLevel});
}
static TSM_RANKING_RESULT_TEMPLATE_1& Firsts(Room& room, const StdFastupLv& contest) {
  const auto id = std::uint32_t(contest.ID);
  auto& list = room.To("firsts").Kept(SM_RANKING_RESULT_TEMPLATE_1, id);
  if (list.child_id) return list;
  list = {.ranking_type = std::uint32_t(contest.type), .child_id = id};
  for (std::uint32_t i = 1; i <= 6 + 2 * id; ++i) AddRow(list, ProfileOf(Stranger(300 + 20 * id + i)));
  return list;
}
static void TellFirsts(Room& room, const TCM_RANKING_ASK_TEMPLATE_1& ask) {
  const auto contest = FindMetaData<StdFastupLv>(int(ask.child_id));
  if (!contest) return;
  TSM_RANKING_RESULT_TEMPLATE_1 answer = Firsts(room, *contest);
  const auto own = FindBy(answer.rows, &TRankingResultRow::role_id, room.role);
  answer.own_rank = own ? own->rank : 0;
  room.Send(SM_RANKING_RESULT_TEMPLATE_1, answer);
}

static bool HasReached(Room& room, const StdFastupLv& contest) {
  constexpr int kBestShip = 0;   // param_1: else a goal
  if (contest.param_1 != kBestShip) return int(DoneSoFar(room, Goal(contest.param_1))) >= contest.param_3;
  return AnyOf(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships,
               [&](auto& ship) { return StarsOf(int(ship->StdWarshipID)) >= contest.param_3; });
}
const NumberName kWasFirst{"was among the first of {0}"};
static void Look(Room& room) {
  struct Letter {   // one for all that he has reached at once
    std::string places;
    std::map<std::uint32_t, std::uint32_t> prizes;
  };
  std::map<std::uint32_t, Letter> letters;
  for (const auto& contest : EveryRow<StdFastupLv>()) {
    std::int64_t& place = room.Number(kWasFirst, contest->ID);
    if (place || !EndOfActivity(room, std::uint32_t(contest->activity_id)) || !HasReached(room, *contest)) continue;
    auto& list = Firsts(room, *contest);
    if (int(list.rank_count) >= contest->param_2) continue;
    AddRow(list, ProfileOf(room));
    place = list.rank_count;
    Letter& letter = letters[std::uint32_t(contest->email_templete)];
    letter.places += (letter.places.empty() ? "" : ", ") + ToText(place);
    for (const auto& [item, count] : Summed(ItemsIn(contest, "give_item_{0}_id", "give_item_{0}_count")))
      letter.prizes[item] += count;
  }
  for (const auto& [kind, letter] : letters) WriteLetter(room, kind, {letter.places}, letter.prizes);
}

const Answers kFirsts{{CM_RANKING_ASK_TEMPLATE_1, TellFirsts}};
const Events kGoalsReached{{EachSecond, Look}};
}
