// What captains earn for their country raises their fleet in her list, and her among the six. Each Monday the places
// bring prizes, and all begin anew.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdSLGRankingReward.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/topics/worldmap/countries.h"
#include "tools/standin/servers/topics/worldmap/war.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

namespace standin::country_weeks {
// Value[0] of a row is the fleet, Value[1] its merit as text; what can't be read as a number
// counts as 0.
static std::uint32_t GivenBy(const TRankRow& fleet) { return ParseOrZero<std::uint32_t>(ToText(fleet.Value[1])); }
// Null if he has no fleet, or if it isn't in the list yet.
static Ref<TRankRow> OwnFleetIn(Room& captain, const List<Ref<TRankRow>>& fleets) {
  if (!IsInFleet(captain)) return nullptr;
  const Text fleet = FleetOf(captain).role;
  const auto own = std::ranges::find_if(fleets, [&](const auto& row) { return row->Value[0] == fleet; });
  return own == fleets.end() ? nullptr : *own;
}

static void SortFleets(List<Ref<TRankRow>>& fleets) {
  // Stable, so that of two fleets with equal merit the earlier stays ahead: 300, 500, 300 get
  // ranks 2, 1, 3.
  std::ranges::stable_sort(fleets, std::greater(), [](const auto& row) { return GivenBy(*row); });
  for (std::size_t place = 0; place < fleets.size(); ++place) fleets[place]->Rank = std::uint32_t(place + 1);
}

static void PayFleetsPlace(Room& captain) {
  constexpr int kFleets = 1000;               // of StdSLGRankingReward
  constexpr std::uint32_t kWithThanks = 56;   // a letter
  const auto own = OwnFleetIn(captain, FleetsOf(captain, CountryOf(captain)));
  for (const auto& row : RowsWhere(&StdSLGRankingReward::SLGRankingStdID, kFleets)) {
    // Both ends of the range count. A fleet that gave nothing gets nothing, whatever its rank.
    if (!own || !GivenBy(*own) || int(own->Rank) < row->RankTop || int(own->Rank) > row->RankLow) continue;
    std::map<std::uint32_t, std::uint32_t> goods;
    // An item named by two columns is sent once, with both counts together.
    for (int i = 1; NumberedColumn(row, "RewardItem", i) > 0; ++i)
      goods[std::uint32_t(NumberedColumn(row, "RewardItem", i))] += std::uint32_t(NumberedColumn(row, "Count", i));
    WriteLetter(captain, kWithThanks, {ToText(own->Rank)}, goods);
  }
}
static void EndCountriesWeek(Room& room) {
  auto countries = AllCountries(room);
  std::ranges::stable_sort(countries, std::greater(), [](const auto& one) { return one->DonateValue_Month; });
  for (std::size_t i = 0; i < countries.size(); ++i) {
    GrantPolicies(room, countries[i]->CountryID, std::uint32_t(i + 1));
    // This sets the amount of each fleet by its rank, those of captains too. BeginAnew puts theirs
    // to 0 and therefore has to come later.
    for (const auto& fleet : FleetsOf(room, countries[i]->CountryID)) fleet->Value[1] = ToText(GivenAt(fleet->Rank));
  }
}
static void BeginAnew(Room& captain) {
  auto& fleets = FleetsOf(captain, CountryOf(captain));
  if (const auto own = OwnFleetIn(captain, fleets)) {
    own->Value[1] = "0";
    SortFleets(fleets);
  }
}

const NumberName kWeekEnds{"countries' week ends"};
static void GoOn(Room& anyone) {
  Room countries = anyone.To("countries");
  std::int64_t& end = countries.Number(kWeekEnds);
  if (end && end <= countries.time()) {
    List<Room> captains;
    for (const std::string& role : anyone.roles())
      if (Room captain = anyone.To(role); CountryOf(captain)) captains.push_back(captain);
    // The order matters: prizes go by the ranks of the week that ends, then the amounts are
    // replaced, and last the captains' fleets go to 0 and are ranked anew. Were that done first,
    // they would get no prizes.
    for (Room& captain : captains) PayFleetsPlace(captain);
    EndCountriesWeek(countries);
    // Makes the last line set the next end; the old one would be due again each second.
    end = 0;
    for (Room& captain : captains) BeginAnew(captain);
  }
  if (!end) end = EndOfWeek(countries);
}
const Event kWeeks{SharedSecond, GoOn};
}

std::int64_t standin::EndOfCountriesWeek(Room& room) { return room.To("countries").Number(country_weeks::kWeekEnds); }
void standin::CountForCountry(Room& captain, std::uint32_t merit) {
  using namespace country_weeks;
  const auto country = CountryBy(captain, CountryOf(captain));
  if (!country) return;
  country->DonateValue_All += merit;
  country->DonateValue_Month += merit;
  // Without a fleet his merit counts for the country alone.
  if (!IsInFleet(captain)) return;
  auto& fleets = FleetsOf(captain, country->CountryID);
  // A fleet that isn't listed enters with its first merit, and is counted then.
  if (!OwnFleetIn(captain, fleets)) {
    fleets.push_back(TRankRow{.Value = {FleetOf(captain).role, "0"}});
    ++country->Fleet_Count;
  }
  // Looked up again, since the row may have been added just now.
  const auto own = OwnFleetIn(captain, fleets);
  own->Value[1] = ToText(GivenBy(*own) + merit);
  SortFleets(fleets);
}
