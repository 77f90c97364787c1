// What the war for the seas brings: by place to captains and fleets, and each day to those who hold a sea.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "tables/StdClanWarReward.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/guild/sea_wars.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/lists.h"
using namespace PROTO_FLEET_CLANWARS;
using namespace PROTO_RANKING;

namespace standin::sea_wars {
// Rankings: each sea has one of fleets and one of captains.

static std::uint32_t RankingOf(const StdClanWarsArea& area, std::uint32_t first) {
  constexpr std::uint32_t kEach = 6;
  // The types of one kind must lie six apart from sea to sea: sea 1 gets first itself, sea 3 gets
  // first + 12. Ids count from 1.
  return first + kEach * std::uint32_t(area.Id - 1);
}
static std::uint32_t ZonesWon(Room& fleet) {   // where her side is the stronger, also by what was given there
  const auto& sign = fleet.Kept(SM_CLANWARS_CHANGESIGN);
  return std::uint32_t(std::ranges::count_if(ArenasOf(fleet, sign.areaid), [&](const auto& zone) {
    // A tie goes to the defence: with 24000 on both sides, position 1 hasn't won the zone, while
    // the other side has.
    return sign.position == 1 ? zone->ceattact > zone->cedefine : zone->cedefine >= zone->ceattact;
  }));
}
template <int area>
static std::uint64_t ScoreOfFleet(Room& captain, std::uint32_t) {
  constexpr std::uint64_t kForZone = 20;
  Room fleet = FleetOf(captain);
  // AreaOf is asked only for a captain who is in a fleet. Without one the row stays empty and the
  // score is 0.
  const auto row = IsInFleet(captain) ? AreaOf(fleet) : Row<StdClanWarsArea>();
  if (!row || row->Id != area) return 0;
  std::uint64_t score = 0;
  // Members whom nobody plays count as well; OthersFight raises their part of this sum.
  for (const auto& member : InfoOf(fleet).member) score += member->clanwarsscore;
  // Zones add something only when a member has scored. 500 points and 3 zones make 560, but 0
  // points and 3 zones stay 0, or a fleet that didn't fight could be placed by her zones alone.
  return score ? score + kForZone * ZonesWon(fleet) : 0;
}
static Row<StdClanWarsArea> SeaOf(Room& captain) {   // that he fought for, also if he has left his fleet since
  // CallToFight writes this number and BeginAnew clears it, so between the two it goes before
  // whatever his present fleet has signed for.
  if (const std::int64_t sea = captain.Number(kFoughtFor)) return FindMetaData<StdClanWarsArea>(int(sea));
  Room fleet = FleetOf(captain);
  return IsInFleet(captain) ? AreaOf(fleet) : Row<StdClanWarsArea>();
}
template <int area>   // 0: any
static std::uint64_t ScoreOfCaptain(Room& captain, std::uint32_t) {
  // The sea is a template argument because a Contest takes a plain function pointer, which can't
  // carry the sea along. A captain without a sea scores 0 even on the ranking of any sea.
  const auto row = SeaOf(captain);
  return row && (!area || row->Id == area) ? captain.Kept(SM_CLANWARS_BATTLESCORE).score : 0;
}
static Contest OfFleets(std::uint32_t type, std::uint64_t (*deed)(Room&, std::uint32_t)) {
  return {.type = type, .deed = deed, .best = 1800, .bands = UsualPrizes()};
}
static Contest OfCaptains(std::uint32_t type, std::uint64_t (*deed)(Room&, std::uint32_t)) {
  return {.type = type, .deed = deed, .best = 900, .bands = UsualPrizes()};
}
const Contests kSeaWarRankings{OfFleets(eRankingType_FleetClanWars_Mix_1, ScoreOfFleet<1>),
                               OfFleets(eRankingType_FleetClanWars_Mix_2, ScoreOfFleet<2>),
                               OfFleets(eRankingType_FleetClanWars_Mix_3, ScoreOfFleet<3>),
                               OfFleets(eRankingType_FleetClanWars_Mix_4, ScoreOfFleet<4>),
                               OfCaptains(eRankingType_FleetClanWars_Role_Mix_1, ScoreOfCaptain<0>),   // of any sea
                               OfCaptains(eRankingType_FleetClanWars_Role_Mix_2, ScoreOfCaptain<2>),
                               OfCaptains(eRankingType_FleetClanWars_Role_Mix_3, ScoreOfCaptain<3>),
                               OfCaptains(eRankingType_FleetClanWars_Role_Mix_4, ScoreOfCaptain<4>)};

// CallAll runs this once a round for a fleet, when one of her played captains has joined.
void OthersFight(Room& fleet) {
  for (const auto& member : InfoOf(fleet).member) {
    // Those whom somebody plays are left out, as they get their score from EndFight.
    if (!member->clanwarsmainshipid || fleet.roles().Contains(ToText(member->role_id))) continue;
    // The gain lies between 60 and 119 and follows from contribute alone: 130 gives 60 + 10 = 70
    // in each round.
    member->clanwarsscore += 60 + member->contribute % 60;
    TellFleet(fleet, SM_CLANWARS_UPDATECLANWARSSCORE, {.roleid = member->role_id, .score = member->clanwarsscore});
  }
}

// Prizes by place

static std::uint32_t PlaceOfFleet(Room& captain) {   // 0: she had none in the fight
  Room fleet = FleetOf(captain);
  const auto area = IsInFleet(captain) ? AreaOf(fleet) : Row<StdClanWarsArea>();
  return area ? PlaceIn(captain, RankingOf(*area, eRankingType_FleetClanWars_Mix_1)) : 0;
}
bool HasWonSea(Room& captain) { return PlaceOfFleet(captain) == 1; }

static void FillStore(Room& fleet, const StdClanWarsArea& area, std::uint32_t place) {
  // The property list is read from a Row, so the one that belongs to the reference is looked up
  // again.
  const Row<StdClanWarsArea> row = GetMetaData<StdClanWarsArea>(area.Id);
  for (const int id : GetPropertyList<std::int32_t>(row, "FleetRewardGroupID")) {
    const auto prize = id > 0 ? FindMetaData<StdClanWarReward>(id) : Row<StdClanWarReward>();
    // Both bounds belong to the prize, and they are compared with the place, not with points: from
    // 2 to 5, places 2 and 5 are paid and 6 is not.
    if (!prize || int(place) < prize->ScoreMin || int(place) > prize->ScoreMax) continue;
    // Columns count from 1, and the first one without an item ends the prize, so a gap in the
    // table would hide what follows it.
    for (int i = 1; NumberedColumn(prize, "ItemId", i) > 0; ++i) {
      const auto item = std::uint32_t(NumberedColumn(prize, "ItemId", i));
      InStore(fleet, item) += std::uint64_t(NumberedColumn(prize, "ItemCount", i));
      TellStore(fleet, item);
    }
  }
}
// Has to run while the scores of the war still stand. EnterPhase calls it when the results are
// shown, and BeginAnew wipes the scores at the next sign-up.
void PayWar(Room& seas) {
  constexpr std::uint32_t kOwnPlace = 19, kFleetsPlace = 20;   // letters
  std::map<std::string, std::uint32_t> fleets;                 // and their places
  for (const std::string& role : seas.roles()) {
    Room captain = seas.To(role), fleet = FleetOf(captain);
    // Comes before the test for a fleet, so that a captain who has left his fleet still gets the
    // prize for his own place.
    if (const auto sea = SeaOf(captain))
      PayPlace(captain, RankingOf(*sea, eRankingType_FleetClanWars_Role_Mix_1), kOwnPlace);
    const auto area = IsInFleet(captain) ? AreaOf(fleet) : Row<StdClanWarsArea>();
    if (!area) continue;
    PayPlace(captain, RankingOf(*area, eRankingType_FleetClanWars_Mix_1), kFleetsPlace);
    const std::uint32_t place = PlaceOfFleet(captain);
    // emplace succeeds for the first captain of a fleet and fails for the others, so three played
    // captains of one fleet fill her store once.
    if (place && fleets.emplace(fleet.role, place).second) FillStore(fleet, *area, place);
  }
}

// What a sea yields: her holder's store each morning, and something to all her members

const NumberName kYieldCame{"the sea's yield came"};
static void TakeFleetsPart(Room& captain) {   // once for all of them
  // Less than 24 hours, so that a morning that comes a little early still pays, while a second
  // captain on the same morning finds the time too short.
  constexpr std::int64_t kNearlyADay = 20 * 3600;
  if (!IsInFleet(captain)) return;
  Room fleet = FleetOf(captain);
  const auto held = AreaHeldBy(fleet);
  const auto area = held ? FindMetaData<StdClanWarsArea>(int(held->areaid)) : Row<StdClanWarsArea>();
  // A reference into the fleet's room: writing to it below is what stops her other captains.
  std::int64_t& last = fleet.Number(kYieldCame);
  if (!area || fleet.time() < last + kNearlyADay) return;
  last = fleet.time();
  for (const auto& [items, counts] : {std::pair("FleetCurrency", "FleetCurrencyNum"), {"FleetItem", "FleetItemNum"}})
    for (int i = 1; NumberedColumn(area, items, i) > 0; ++i) {
      const auto item = std::uint32_t(NumberedColumn(area, items, i));
      InStore(fleet, item) += std::uint64_t(NumberedColumn(area, counts, i));
      TellStore(fleet, item);
    }
}
static int RaisedByHolding(Room& captain, Boost kind) {
  if (!IsInFleet(captain)) return 0;
  Room fleet = FleetOf(captain);
  const auto held = AreaHeldBy(fleet);
  int percent = 0;
  // Rows add up: two that fit the same sea and kind with 5 and 10 percent give 15. Without a sea
  // no row fits and the result is 0.
  for (const ServerRow& row : ServerList("social/server/holders"))
    if (held && row.Number("area") == held->areaid && row.Number("raises") == std::uint32_t(kind))
      percent += int(row.Number("percent"));
  return percent;
}
const Boosts kHolders{RaisedByHolding};
const Event kYields{EachMorning, TakeFleetsPart};
}
