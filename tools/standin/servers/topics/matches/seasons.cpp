// The seasons' rankings, which pay at their end; and rankings of what captains do in single battles.
#include "tools/standin/servers/topics/matches/seasons.h"
#include "core/lookups/report_fields.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SEASON.h"
#include "messages/WARSHIP.h"
#include "tables/StdESportsSeason.h"
#include "tools/standin/servers/topics/esports/season.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/clock.h"
using namespace PROTO_RANKING;
using PROTO_ROLE::TcltRoleInfo;

namespace standin {
// 0 stands for no season: SeasonAt may find none at the room's present time, and TellSeason then
// sends 0 as the beginning.
static std::int64_t BeginOfSeason(Room& room) {
  const auto season = esports_season::SeasonAt(room.time());
  return season ? TimeIn(season->startTime) : 0;
}
std::int64_t EndOfSeason(Room& room) { return esports_season::NextSeasons(esports_season::kEnds, room.time()); }
// Settlement and end are sent as the same moment, and the season before as an empty entry.
static void TellSeason(Room& room) {
  const auto begin = std::uint32_t(BeginOfSeason(room)), end = std::uint32_t(EndOfSeason(room));
  room.Send(PROTO_SEASON::SM_SEASON_INFO,
            {.CurSeason = PROTO_SEASON::TSeasonTimeInfo{.BeginTime = begin, .SettlementTime = end, .EndTime = end},
             .PreSeason = PROTO_SEASON::TSeasonTimeInfo{},
             .Opened = {PROTO_SEASON::E_SeasonID_Role, PROTO_SEASON::E_SeasonID_Fleet}});
}
const Answers kSeasons{{PROTO_SEASON::CM_SEASON_INFO, TellSeason}};

// What a fleet has is what its members have.
template <auto score>
static std::uint64_t ScoreOfFleet(Room& captain, std::uint32_t) {
  if (!IsInFleet(captain)) return 0;
  Room fleet = FleetOf(captain);
  // Members on this list are counted by their own cards; the others by the score noted in the
  // fleet's member row. Cards of 300 and 200 and a row of 50 give 550.
  const List<std::string> played = PlayedMembers(fleet);
  std::uint64_t sum = 0;
  for (const auto& member : InfoOf(fleet).member) {
    const std::string role = member->role_id;
    // The captain's own room is taken as it is; only the others are reached through the fleet's.
    Room his = role == captain.role ? captain : fleet.To(role);
    sum += played.Contains(role) ? CardOf(his).*score : (*member).*score;
  }
  return sum;
}
// The assignment inside the message sets the kept score to 0 and sends that same 0, so record and
// client agree. The new season's times follow.
static void BeginAnew(Room& captain) {
  if (const auto role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo)
    captain.Send(PROTO_ROLE::SM_SCORE_SEASON, {.score_season = role->ScoreSeason = 0});
  TellSeason(captain);
}
constexpr std::uint32_t kSeasonLetter = 57, kFleetsLetter = 58, kLadderLetter = 22, kTeamLadderLetter = 64;
// The bands adjoin from 1 to 200 without gap or overlap: one ends at 10, the next begins at 11.
// Both ladders use them.
static List<PrizeBand> LadderPrizes() {
  return {{1, 1, 1000}, {2, 2, 700}, {3, 3, 500}, {4, 10, 300}, {11, 100, 120}, {101, 200, 60}};
}
const Contests kSeasonsPlaces{
    // fleets first: their scores are those of their members
    {.type = eRankingType_FleetScoreSeason,
     .deed = ScoreOfFleet<&PROTO_CLIENT_FLEET::TMember::cur_battle_score>,
     .best = 920'000,
     .end = EndOfSeason,
     .letter = kFleetsLetter},
    {.type = eRankingType_FleetScore,
     .deed = ScoreOfFleet<&PROTO_CLIENT_FLEET::TMember::all_battle_score>,
     .best = 7'300'000},
    {.type = eRankingType_ScoreSeason, .end = EndOfSeason, .letter = kSeasonLetter, .whenOver = BeginAnew},
    {.type = eRankingType_Ladder_Rank_Role,
     .end = EndOfSeason,
     .bands = LadderPrizes(),
     .letter = kLadderLetter,
     .isPaid = HasFoughtOnLadder,
     .whenOver = [](Room& room) { SlipDownLadder(room, false); }},
    {.type = eRankingType_Ladder_Rank_Team,
     .end = EndOfSeason,
     .bands = LadderPrizes(),
     .letter = kTeamLadderLetter,
     .isPaid = HasFoughtOnLadder,
     .whenOver = [](Room& room) { SlipDownLadder(room, true); }}};

// Single battles

constexpr std::uint32_t kInfections = eRankingType_Zombie, kHits = eRankingType_FleetPVE_Damage,
                        kFastest = eRankingType_FleetPVE_FastPassTime_Common_1001, kSlowest = 3600;   // seconds
const NumberName kGhostBattles{"battles among ghosts"}, kGhostsSunk{"ghosts sunk"},
    kHittingShip{"ship of his best hits"}, kHitRaid{"raid of his best hits"}, kHonourWith{"honour with ship {0}"};
void CountForRankings(Room& lobby, const SeaBattle& battle, const Ship& own, bool hasWon) {
  constexpr std::uint32_t kRaid = 4, kFirstRaid = 1001;   // EMATCH_TYPE, StdPVE
  // A line that the ship's deeds don't have counts as 0; `at` alone would throw.
  const auto countOf = [&](int line) { return own.deeds.contains(line) ? own.deeds.at(line) : 0; };
  // `hasWon` counts as 0 or 1: a victory with 3 sunk gives 5 + 30 + 15 = 50, a defeat with none
  // gives 5.
  const int sunk = countOf(EReportField_AtkKill), points = 5 + 10 * sunk + 15 * hasWon;
  lobby.Number(kHonourWith, own.figures.id) += points;
  if (battle.wishes.mode == WARSHIP::emBattleType_Zombie) {
    AddPoints(lobby, kInfections, points);
    ++lobby.Number(kGhostBattles);
    lobby.Number(kGhostsSunk) += sunk;
  }
  // What follows is for raids only; honour and infections have been counted by now.
  if (battle.wishes.kind != kRaid) return;
  // Ship and raid are noted only when ReachPoints answers true, so both belong to the hits that it
  // has just taken.
  if (ReachPoints(lobby, kHits, countOf(EReportField_AtkOut))) {
    lobby.Number(kHittingShip) = own.figures.id;
    lobby.Number(kHitRaid) = battle.wishes.map;
  }
  // More points are better, so the time is turned round: 400 seconds give 3200, 300 seconds give
  // 3300.
  if (hasWon && battle.wishes.map == kFirstRaid) ReachPoints(lobby, kFastest, kSlowest - std::int64_t(battle.Lasted()));
}
// The honour moves to the new ship, on top of what she has, and the old one is left with 0.
// Without a new ship it stays where it is.
const Belongings kHonoursWithShips{[](Room& room, std::uint32_t from, std::uint32_t to) {
  if (to) room.Number(kHonourWith, to) += std::exchange(room.Number(kHonourWith, from), 0);
}};
// The others' times are turned round as in CountForRankings: place 1 gets 3600 - 240 - 17 = 3343,
// which is 257 seconds, and place 10 gets 3190, or 410 seconds.
const Contests kSingleBattles{
    {.type = kInfections, .best = 9200},
    {.type = kHits, .best = 6'400'000},
    {.type = kFastest, .others = [](std::uint32_t place) { return std::uint64_t(kSlowest - 240 - 17 * place); }},
    {.type = eRankingType_TopHonor_Type,   // of each ship
     .deed = [](Room& room, std::uint32_t ship) { return std::uint64_t(room.Number(kHonourWith, ship)); }}};

// A type without a case leaves the row as it came, and so does a captain who is in no fleet.
void ShowOwnDeeds(Room& captain, std::uint32_t type, TRankingResultRow& row) {
  switch (type) {
    case eRankingType_FleetScore: {
      Room fleet = FleetOf(captain);
      if (IsInFleet(captain)) {
        row.level = InfoOf(fleet).level;
        row.value1 = InfoOf(fleet).member.size();
      }
      break;
    }
    case kInfections:
      row.value2 = std::uint64_t(captain.Number(kGhostBattles));
      row.value3 = std::uint64_t(captain.Number(kGhostsSunk));
      break;
    case kHits:
      row.value3 = std::uint64_t(captain.Number(kHittingShip));
      row.values_int[0] = std::uint64_t(captain.Number(kHitRaid));
      break;
    default: break;
  }
}
}
