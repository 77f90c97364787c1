// The world map's countries: who belongs to them, and who holds which job. Job 1 is the king.
#pragma once
#include "data/global/store.h"

struct StdSLGCountry;
struct StdSLGfunction;
namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TCJobRole;
struct TCountryInfo;
struct TRoleInfo;
struct TRoleMyself;
struct TSCM_COUNTRY_ROLE_EXP;
}

inline namespace GlobalDatas {
struct Countries : Facet {
  using Country = PROTO_SOCIAL_SLG_COUNTRY::TCountryInfo;
  using Role = PROTO_SOCIAL_SLG_COUNTRY::TRoleInfo;
  using Job = PROTO_SOCIAL_SLG_COUNTRY::TCJobRole;

  std::int64_t SLGTime = 0;   // when the country's screen last emptied what it knew of fleets
  List<Ref<Country>> CountryInfos;
  Ref<PROTO_SOCIAL_SLG_COUNTRY::TRoleMyself> SLGMyRoleInfo;   // the player's donations of today

  // Players, by role id.
  Ref<Role> CountryRoleInfo() const;   // the player
  Ref<Role> GetSLGRoleInfo(const std::string& roleId) const;
  void AddSLGRoleInfo(const Ref<Role>& roleInfo);
  void UpdateSLGRoleExp(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_ROLE_EXP& exp);
  void JoinSLGCountry(std::uint32_t countryId);
  void LeaveSLGCountry(std::uint32_t countryId);
  void ClearSLGRoleInfo() { mCountryRoleInfos.Clear(); }

  Ref<Country> GetSLGCountryInfo(std::uint32_t id) const;
  Ref<Country> GetCountryInfoBuyCountryId(int countryid) const { return GetSLGCountryInfo(countryid); }
  Ref<Country> GetSLGMyCountryInfo() const;   // none: in no country
  bool IsMySLGCountry(int id) const;
  void UpdateCountryInfo(const Ref<Country>& info);
  const List<Ref<Country>>& GetSLGCountryRankInfo();   // sorts CountryInfos by this month's donations

  void AddSLGCountryJobs(std::uint32_t countryId, const List<Ref<Job>>& jobs);
  void AddSLGCountryJobs(std::uint32_t countryId, const Ref<Job>& job);
  void RemoveSLGCountryJobs(std::uint32_t countryId, const Ref<Job>& job);
  List<Ref<Job>> GetSLGCountryJobInfo(std::uint32_t countryId) const;
  List<Ref<Job>> GetSLGMyCountryJobInfo() const;   // the player's
  bool IsSLGMySelfCountryKing() const;

 private:
  Dict<std::string, Ref<Role>> mCountryRoleInfos;
  Dict<std::uint32_t, List<Ref<Job>>> mCountryJobInfos;
};

List<Row<StdSLGCountry>> GetSLGCountryInfos();
List<Row<StdSLGfunction>> GetSLGFuncitionList();   // as they are shown
// Whether one of those jobs allows an action (StdSLGCountryJobAction).
bool IsHaveKob(std::uint32_t jobId, const List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TCJobRole>>& jobRole);
bool IsHaveKob(std::uint32_t jobId, const List<std::uint32_t>& jobRole);
}
