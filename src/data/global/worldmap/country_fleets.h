// The guilds (fleets) that make up a country: their ranks, captains and members, and who wants to join.
#pragma once
#include "data/global/store.h"

namespace PROTO_FLEET_COMMON {
struct TFleetInfo;
struct TFleetMemberInfo;
}
namespace PROTO_SOCIAL_SLG_COUNTRY {
// This is a different type from the one of the same name above. Inside CountryFleets the plain
// name means this one, and the other must be qualified.
struct TFleetInfo;
struct TFleetWait;
struct TRankRow;
}

inline namespace GlobalDatas {
// Holds several views of the same guilds, each filled by its own update method. No method brings
// them into line, so whoever removes a guild must call the removal for each view that matters.
struct CountryFleets : Facet {
  using TRankRow = PROTO_SOCIAL_SLG_COUNTRY::TRankRow;
  using TFleetInfo = PROTO_SOCIAL_SLG_COUNTRY::TFleetInfo;

  std::uint32_t SlGRankingDueTime = 0;   // when the ranks are settled, in Unix seconds
  // A new row at a taken rank replaces the old one, so a guild that moves can stand at two ranks
  // until its old rank is overwritten.
  Dict<std::uint32_t, Dict<std::uint32_t, Ref<TRankRow>>> CountryFleetRankInfos;   // by country, then by rank
  Dict<std::string, Ref<PROTO_FLEET_COMMON::TFleetInfo>> FleetCaptainInfos;        // by fleet
  // By guild id too, with the whole list replaced at each update.
  Dict<std::string, List<Ref<PROTO_FLEET_COMMON::TFleetMemberInfo>>> FleetMemberInfos;
  List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TFleetWait>> FleetWaits;

  void UpdateSLGCountryFleetRanks(std::uint32_t countryId, const List<Ref<TRankRow>>& rankFleets);
  void RemoveSLGCountryFleetRanks(std::uint32_t countryId, const std::string& fleetID);   // marks its row "delete"
  Ref<TRankRow> GetSLGCountryRankFleetInfo(std::uint32_t countryId, std::uint32_t key) const;

  void UpdateSLGCountryFleets(const List<Ref<TFleetInfo>>& fleets);
  Dict<std::string, Ref<TFleetInfo>> GetSLGCountryFleetInfo(std::uint32_t countryId) const;
  void RemoveSLGCountryFleet(std::uint32_t countryId, const std::string& fleetID);

  void UpdateFleetInfos(const List<Ref<PROTO_FLEET_COMMON::TFleetInfo>>& fleetInfos);
  void UpdateFleetInfo(const Ref<PROTO_FLEET_COMMON::TFleetInfo>& fleetInfo);
  // Drops the guild's entry in FleetCaptainInfos and nothing else: its members, rank and place in
  // the country stay.
  void RemoveSLGCountryJobs(const std::string& fleetid) { FleetCaptainInfos.Remove(fleetid); }
  void UpdateFleetMemberInfos(const std::string& fleetid,
                              const List<Ref<PROTO_FLEET_COMMON::TFleetMemberInfo>>& fleetMemberInfos);

  void UpdateFleetWaitInfos(const List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TFleetWait>>& infos);
  void RemoveFleetWaitInfos(const std::string& fleetID);

 private:
  // By country, then by guild id. GetSLGCountryFleetInfo gives out a copy of the inner table,
  // though its Refs lead to the same guilds.
  Dict<std::uint32_t, Dict<std::string, Ref<TFleetInfo>>> mCountryFleetInfos;
};
}
