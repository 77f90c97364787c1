// Keeps what is known of the guilds in each country.
#include "data/global/worldmap/country_fleets.h"

#include "data/global/records.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
using PROTO_FLEET_COMMON::TFleetMemberInfo;
using PROTO_SOCIAL_SLG_COUNTRY::TFleetWait;

// Files what the server tells of guilds in separate stores: rank rows by country and rank, guilds
// by country and id, captains' data and member lists by guild id, and a list of those waiting.
// Updating ranks or guilds overwrites the entries named and leaves the rest, so partial lists add
// up. The stores aren't linked: removing a guild from one leaves it in the others.
void CountryFleets::UpdateSLGCountryFleetRanks(std::uint32_t country, const List<Ref<TRankRow>>& rows) {
  for (const auto& row : rows) CountryFleetRankInfos[country][row->Rank] = row;
}
void CountryFleets::RemoveSLGCountryFleetRanks(std::uint32_t country, const std::string& fleet) {
  for (auto& [rank, row] : ValueAt(CountryFleetRankInfos, country)) {
    // The row is shared through its Ref, so the mark reaches the stored one. It keeps its rank,
    // and the rows below don't move up.
    auto& values = row->Value;   // the fleet's id comes first, the mark third
    if (values.empty() || ToText(values[0]) != fleet) continue;
    // A row with two values gets the mark appended as its third; in a longer one the third is
    // overwritten.
    if (values.size() > 2)
      values[2] = "delete";
    else
      values.push_back("delete");
    return;
  }
}
Ref<CountryFleets::TRankRow> CountryFleets::GetSLGCountryRankFleetInfo(std::uint32_t country,
                                                                       std::uint32_t rank) const {
  return ValueAt(ValueAt(CountryFleetRankInfos, country), rank);
}

void CountryFleets::UpdateSLGCountryFleets(const List<Ref<TFleetInfo>>& fleets) {
  // A guild that changes country also stays under the old one until RemoveSLGCountryFleet takes it
  // out there.
  for (const auto& fleet : fleets) mCountryFleetInfos[fleet->CountryID][fleet->FleetID] = fleet;
}
Dict<std::string, Ref<CountryFleets::TFleetInfo>> CountryFleets::GetSLGCountryFleetInfo(std::uint32_t country) const {
  return ValueAt(mCountryFleetInfos, country);
}
void CountryFleets::RemoveSLGCountryFleet(std::uint32_t country, const std::string& fleet) {
  if (auto* fleets = mCountryFleetInfos.TryGet(country)) fleets->Remove(fleet);
}

void CountryFleets::UpdateFleetInfos(const List<Ref<PROTO_FLEET_COMMON::TFleetInfo>>& fleets) {
  for (const auto& fleet : fleets) UpdateFleetInfo(fleet);
}
void CountryFleets::UpdateFleetInfo(const Ref<PROTO_FLEET_COMMON::TFleetInfo>& fleet) {
  FleetCaptainInfos[fleet->fleetid] = fleet;
}
void CountryFleets::UpdateFleetMemberInfos(const std::string& fleet, const List<Ref<TFleetMemberInfo>>& members) {
  // The list is replaced as a whole: members missing from the new one are gone.
  FleetMemberInfos[fleet] = members;
}

void CountryFleets::UpdateFleetWaitInfos(const List<Ref<TFleetWait>>& fleets) {
  for (const auto& fleet : fleets) PutBy(FleetWaits, fleet, &TFleetWait::FleetID);
}
void CountryFleets::RemoveFleetWaitInfos(const std::string& fleet) {
  RemoveBy(FleetWaits, &TFleetWait::FleetID, fleet);
}
