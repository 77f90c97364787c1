// A division of the ladder pays when a captain first reaches it. He is told which ones have.
#include "tools/standin/servers/topics/matches/ladder.h"

#include "core/lookups/match_modes.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSports.h"
#include "tools/standin/servers/topics/matches/teams.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using PROTO_ROLE::TcltRoleInfo;

namespace standin {
// Battles alone and battles with a team have a ladder each; both count for the whole one.
struct Ladder {
  std::uint32_t type;   // ELadderType
  // Pointers to members let Move and the others work on whichever ladder they are given, as in
  // role.*ladder.score.
  std::int64_t TcltRoleInfo::* score;
  std::uint32_t TcltRoleInfo::*fights, TcltRoleInfo::*wins;
};
constexpr Ladder kWholeLadder{ELadderType_All, &TcltRoleInfo::LadderScore, &TcltRoleInfo::LadderFightCount,
                              &TcltRoleInfo::ladderWinCount};
constexpr Ladder kAlone{ELadderType_Single, &TcltRoleInfo::LadderScore_single, &TcltRoleInfo::LadderFightCount_single,
                        &TcltRoleInfo::LadderWinCount_single};
constexpr Ladder kInTeam{ELadderType_Team, &TcltRoleInfo::LadderScore_team, &TcltRoleInfo::LadderFightCount_team,
                         &TcltRoleInfo::LadderWinCount_team};
const NumberName kClimbs{"ladder that his battle counts for"};
// Only tells which ladder would fit now. ClimbOn must store it, so that the battle counts for that
// ladder even if his team changes before the end.
std::uint32_t LadderToClimb(Room& room) { return TeamOf(room, room.role) ? kInTeam.type : kAlone.type; }
void ClimbOn(Room& room, std::uint32_t ladder) { room.Number(kClimbs) = ladder; }
// Anything but the team's type, also a number that was never set, means the ladder for battles
// alone. The whole ladder is never returned, as Count moves it in any case.
static const Ladder& LadderOf(Room& room) { return room.Number(kClimbs) == kInTeam.type ? kInTeam : kAlone; }

const NumberName kPaid{"paid divisions of ladder {0}"};   // a bit for each
static void TellPaid(Room& room, const Ladder& ladder) {
  room.Send(PROTO_LADDER::SM_UPDATE_STAGE_AWARD_MARK,
            {.stageAwardMark = std::uint64_t(room.Number(kPaid, ladder.type)), .ladder_type = ladder.type});
}
// The filter marks while it selects, so a second call with the same score returns nothing. Without
// role info the score counts as 0.
static List<Row<StdSports>> MarkReached(Room& room, const Ladder& ladder) {   // those that weren't marked before
  std::int64_t& paid = room.Number(kPaid, ladder.type);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const std::int64_t score = role ? (*role).*ladder.score : 0;
  return RowsWhere<StdSports>([&](const StdSports& division) {
    // The lowest six bits of the id choose the bit: id 70 takes bit 6. Divisions of one ladder
    // therefore need ids that don't differ by a multiple of 64.
    const std::int64_t bit = 1ll << (division.id & 63), before = paid;
    if (division.ranktype != int(ladder.type) || division.min > score) return false;
    paid |= bit;
    return !(before & bit);
  });
}
// A leap over several divisions pays for each of them. Whoever falls back and climbs again gets
// nothing, since the marks remain.
void PayDivisions(Room& room) {
  for (const Ladder& ladder : {kAlone, kInTeam}) {
    const auto reached = MarkReached(room, ladder);
    for (const auto& division : reached) GiveAll(room, division, "rewardid", "rewardnum");
    if (!reached.empty()) TellPaid(room, ladder);
  }
}
static void BeginClimb(Room& room) {   // what he had climbed before was paid then
  for (const Ladder& ladder : {kAlone, kInTeam}) {
    // Marks without paying, and only while no division is marked. Otherwise the next PayDivisions
    // would pay for everything he had reached before.
    if (!room.Number(kPaid, ladder.type)) MarkReached(room, ladder);
    TellPaid(room, ladder);
  }
}
const Event kLadder{EachLogin, BeginClimb};

// A charm saves the points of one lost battle, for a while.

constexpr int kCharms = 49;   // item_type
const NumberName kCharmsLeft{"ladder charms"}, kCharmItem{"the ladder charms' item"}, kCharmedUntil{"charmed until"};
static void TellCharms(Room& room) {
  // With none left nothing is sent here; SavesPoints and LoseCharm report the end with messages of
  // their own. The due time goes out as what remains: until 1000, at 940, makes 60.
  const std::int64_t left = room.Number(kCharmsLeft);
  if (left > 0)
    room.Send(PROTO_LADDER::SM_PROTECT_SCORE_INFO,
              {.ResidueDailyCnt = int(left),
               .ResidueTotalCnt = int(left),
               .DueTime = std::uint32_t(std::max<std::int64_t>(room.Number(kCharmedUntil) - room.time(), 0)),
               .ItemId = std::uint32_t(room.Number(kCharmItem))});
}
static void WearCharm(Room& room, const StdItem_Stuff& charm, std::uint32_t count) {
  room.Number(kCharmsLeft) += count;
  room.Number(kCharmItem) = charm.id;
  std::int64_t& until = room.Number(kCharmedUntil);
  // Times don't add up, the later end holds. With an end at 500, a charm of 300 worn at 100
  // changes nothing, while the number of charms still grows.
  until = std::max(until, room.time() + GetMetaData<StdItem_Buff>(charm.item_to_xxx_param1)->time);
  TellCharms(room);
}
const Uses kWearing{kCharms, WearCharm};
static void LoseCharm(Room& room) {
  if (room.Number(kCharmsLeft) <= 0 || room.time() < room.Number(kCharmedUntil)) return;
  // All that are left lapse together. The 0 also keeps this message from being sent again in the
  // next second.
  room.Number(kCharmsLeft) = 0;
  room.Send(PROTO_LADDER::SM_PROTECT_SCORE_DUE, {.ItemId = std::uint32_t(room.Number(kCharmItem))});
}
const Events kCharmTimes{{EachSecond, LoseCharm}, {EachLogin, TellCharms}};

static bool HasPoints(Room& room) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Move never goes below 0, so a captain without points has nothing to lose, and a charm would be
  // spent for nothing.
  return role && (role->LadderScore > 0 || (*role).*LadderOf(room).score > 0);
}
// Asking already spends a charm, so call it once for each lost battle. The caller must then leave
// the points alone itself.
bool SavesPoints(Room& room) {
  if (room.Number(kCharmsLeft) <= 0 || !HasPoints(room)) return false;
  // While some remain he is told the new number; after the last one he is told that they have run
  // out.
  if (--room.Number(kCharmsLeft) > 0)
    TellCharms(room);
  else
    room.Send(PROTO_LADDER::SM_PROTECT_SCORE_NOTENOUGH, {.ItemId = std::uint32_t(room.Number(kCharmItem))});
  return true;
}

const NumberName kToday{"ladder battles today"};
static void TellToday(Room& room) {
  using namespace WARSHIP;
  room.Send(PROTO_WARSHIP::SM_TOTAL_CLASSIFY,
            {.TotalType = E_TOTAL_TYPE_Global,
             .MatchMode = emMatchMode_Athletics,
             .Totals = {PROTO_WARSHIP::TCltTotalData{E_WARSHIP_TOTAL_Today_Fight_Normal,
                                                     std::uint64_t(room.Number(kToday))}}});
}
static void BeginDay(Room& room) {
  room.Number(kToday) = 0;
  TellToday(room);
}
const Events kDays{{EachLogin, TellToday}, {EachMorning, BeginDay}};

static int DivisionOf(std::int64_t score, const Ladder& ladder) {
  // The lower bound belongs to the division and the upper one doesn't, so a score equal to mark
  // falls outside it. A score that fits no division gives 0.
  const auto division = FirstRow<StdSports>(
      [&](const StdSports& row) { return row.ranktype == int(ladder.type) && row.min <= score && score < row.mark; });
  return division ? division->id : 0;
}
static std::int64_t Move(Room& lobby, const Ladder& ladder, std::int64_t score, bool hasWon) {   // where he was before
  // The role info must be there already; it isn't checked.
  TcltRoleInfo& role = *lobby.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const std::int64_t before = role.*ladder.score;
  // A score can't fall below 0: 5 points and a loss of 20 leave 0. The new value is stored first
  // and then sent.
  role.*ladder.score = std::max<std::int64_t>(0, before + score);
  ++(role.*ladder.fights);
  role.*ladder.wins += hasWon;
  lobby.Send(PROTO_ROLE::SM_UPDATE_LADDER_SCORE, {.ladderScore = role.*ladder.score, .ladderScoreType = ladder.type});
  lobby.Send(PROTO_ROLE::SM_UPDATE_LADDER_FIGHT_COUNT,
             {.fight_count = role.*ladder.fights, .win_count = role.*ladder.wins, .ladderScoreType = ladder.type});
  return before;
}
std::pair<int, int> OwnLadder(Room& room) {
  const Ladder& ladder = LadderOf(room);
  return {int(ladder.type), int((*room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo).*ladder.score)};
}
static void Count(Room& lobby, std::int64_t score, bool hasWon) {
  const Ladder& ladder = LadderOf(lobby);
  // The whole ladder moves with either of the others. Its earlier score isn't needed, as only
  // divisions of the climbed ladder are announced.
  Move(lobby, kWholeLadder, score, hasWon);
  const std::int64_t before = Move(lobby, ladder, score, hasWon),
                     now = (*lobby.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo).*ladder.score;
  // Sent whenever the division differs, so also when he has fallen into a lower one.
  if (const int from = DivisionOf(before, ladder), to = DivisionOf(now, ladder); from != to)
    lobby.Send(PROTO_LADDER::SM_LADDER_RANK_UP, {.oldRank = from,
                                                 .newRank = to,
                                                 .ladderType = ladder.type,
                                                 .oldRankScore = std::uint32_t(before),
                                                 .newRankScore = std::uint32_t(now)});
}
// With a charm he loses no points, but the battle still counts as fought and not won. Unlike
// Climb, this neither pays divisions nor raises today's count.
void LoseByLeaving(Room& lobby) { Count(lobby, SavesPoints(lobby) ? 0 : kForLosing, false); }
void Climb(Room& lobby, std::int64_t score, bool hasWon) {
  Count(lobby, score, hasWon);
  // After Count, since it reads the score that was just stored.
  PayDivisions(lobby);
  ++lobby.Number(kToday);
  TellToday(lobby);
  Did(lobby, Goal::LADDER);
}

constexpr std::uint32_t kWanted = 30;   // battles of a season, for a prize by place
const NumberName kFoughtBefore{"ladder battles of earlier seasons"};
static std::uint32_t FoughtThisSeason(Room& room) {
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The count of the whole ladder runs on through the seasons, so the earlier battles are taken
  // off: 130 fought, 100 of them before, leaves 30.
  return role ? role->LadderFightCount - std::uint32_t(room.Number(kFoughtBefore)) : 0;
}
bool HasFoughtOnLadder(Room& room) { return FoughtThisSeason(room) >= kWanted; }
void SlipDownLadder(Room& room, bool isOfTeams) {
  constexpr int kLost = 5;   // a fifth of his points
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // From here on the battles of this season count as 0, so HasFoughtOnLadder must be asked before
  // this call.
  if (role && isOfTeams) room.Number(kFoughtBefore) = role->LadderFightCount;   // that one ends last
  // The whole ladder slips along with the one for battles alone, and so only once. Division rounds
  // down: 1203 loses 240 and becomes 963, and fewer than 5 points lose nothing.
  for (const Ladder& ladder : isOfTeams ? List<Ladder>{kInTeam} : List<Ladder>{kAlone, kWholeLadder})
    if (role)
      room.Send(
          PROTO_ROLE::SM_UPDATE_LADDER_SCORE,
          {.ladderScore = (*role).*ladder.score -= (*role).*ladder.score / kLost, .ladderScoreType = ladder.type});
}
// What is shown stops at the number wanted: after 42 battles he sees 30 of 30.
static void TellCountedBattles(Room& lobby) {
  lobby.Send(PROTO_LADDER::SM_LADDER_FIGHT_COUNT_MINISEASON,
             {.ladderFightCount_MiniSeason = std::min(FoughtThisSeason(lobby), kWanted),
              .totalCount = kWanted,
              .IsInCurSeason = 1});
}
const Answer kAskBattles{PROTO_LADDER::CM_LADDER_FIGHT_COUNT_MINISEASON, TellCountedBattles};
}
