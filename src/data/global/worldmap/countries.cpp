// Keeps countries, the players in them, and their jobs.
#include "data/global/worldmap/countries.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGCountryJobAction.h"
#include "tables/StdSLGfunction.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Keeps roles by role id, countries in one list, and job holders by country. What concerns the
// player goes through CountryRoleInfo, so his role must have been added first: until then updates
// to it are dropped and queries answer null, false or an empty list. A CountryID of 0 in a role
// means no country. The player's own jobs are read from his role and not from mCountryJobInfos, so
// changing a country's job list doesn't change what IsSLGMySelfCountryKing answers.
Ref<Countries::Role> Countries::CountryRoleInfo() const { return GetSLGRoleInfo(Datas<Player>().RoleId()); }
Ref<Countries::Role> Countries::GetSLGRoleInfo(const std::string& roleId) const {
  return ValueAt(mCountryRoleInfos, roleId);
}
void Countries::AddSLGRoleInfo(const Ref<Role>& role) { mCountryRoleInfos[role->RoleID] = role; }
void Countries::UpdateSLGRoleExp(const TSCM_COUNTRY_ROLE_EXP& exp) {
  if (const Ref<Role> me = CountryRoleInfo()) {
    me->Lv = exp.Lv;
    me->Exp = exp.Exp;
  }
}
void Countries::JoinSLGCountry(std::uint32_t countryId) {
  if (const Ref<Role> me = CountryRoleInfo()) me->CountryID = countryId;
}
// The argument isn't used: the player leaves whichever country he is in.
void Countries::LeaveSLGCountry(std::uint32_t) { JoinSLGCountry(0); }

Ref<Countries::Country> Countries::GetSLGCountryInfo(std::uint32_t id) const {
  return FindBy(CountryInfos, &Country::CountryID, id);
}
Ref<Countries::Country> Countries::GetSLGMyCountryInfo() const {
  const Ref<Role> me = CountryRoleInfo();
  return me ? GetSLGCountryInfo(me->CountryID) : nullptr;
}
bool Countries::IsMySLGCountry(int id) const {
  const Ref<Role> me = CountryRoleInfo();
  // The test for 0 keeps a player without a country from matching an id of 0.
  return me && me->CountryID != 0 && int(me->CountryID) == id;
}
void Countries::UpdateCountryInfo(const Ref<Country>& info) {
  const Ref<Country> own = GetSLGCountryInfo(info->CountryID);
  // Copying into the object that is already there updates everyone who has its Ref. Only an
  // unknown CountryID adds an entry, so ids stay unique.
  if (own)
    *own = *info;   // screens hold it
  else
    CountryInfos.push_back(info);
}
const List<Ref<Countries::Country>>& Countries::GetSLGCountryRankInfo() {
  // This reorders the stored list itself, and the caller gets a reference to it. A country added
  // later goes to the end until the next call sorts again.
  Sort(CountryInfos, [](auto& a, auto& b) { return a->DonateValue_Month > b->DonateValue_Month; });
  return CountryInfos;
}

void Countries::AddSLGCountryJobs(std::uint32_t country, const List<Ref<Job>>& jobs) {
  mCountryJobInfos[country] = jobs;
}
// Whoever held the seat before has left it, and the new holder his own.
void Countries::AddSLGCountryJobs(std::uint32_t country, const Ref<Job>& job) {
  auto& jobs = mCountryJobInfos[country];
  std::erase_if(jobs, [&](const Ref<Job>& own) {
    // A seat may have no holder. Without the test for an empty RoleID, filing one vacant seat
    // would erase all other vacant ones of the country.
    const bool isSameRole = !job->RoleID.Get().empty() && own->RoleID == job->RoleID;
    // A seat is job and index together: job 2 at index 1 and job 2 at index 2 can both stay.
    return isSameRole || (own->CJobID == job->CJobID && own->Index == job->Index);
  });
  jobs.push_back(job);
}
void Countries::RemoveSLGCountryJobs(std::uint32_t country, const Ref<Job>& job) {
  // TryGet avoids making an empty list for a country that has none, as indexing would.
  auto* jobs = mCountryJobInfos.TryGet(country);
  if (!jobs) return;
  const auto found = std::find_if(jobs->begin(), jobs->end(), [&](auto& own) {
    // The index isn't compared: job and holder decide, and the first match alone is erased.
    return own->CJobID == job->CJobID && ToText(own->RoleID) == ToText(job->RoleID);
  });
  if (found != jobs->end()) jobs->erase(found);
}
List<Ref<Countries::Job>> Countries::GetSLGCountryJobInfo(std::uint32_t country) const {
  return ValueAt(mCountryJobInfos, country);
}
List<Ref<Countries::Job>> Countries::GetSLGMyCountryJobInfo() const {
  const Ref<Role> me = CountryRoleInfo();
  return me ? me->CJobRole : List<Ref<Job>>();
}
bool Countries::IsSLGMySelfCountryKing() const {
  constexpr int kKing = 1;
  return bool(FindBy(GetSLGMyCountryJobInfo(), &Job::CJobID, kKing));
}

List<Row<StdSLGCountry>> GlobalDatas::GetSLGCountryInfos() { return EveryRow<StdSLGCountry>(); }
List<Row<StdSLGfunction>> GlobalDatas::GetSLGFuncitionList() {
  return SortedBy(&StdSLGfunction::Sort, EveryRow<StdSLGfunction>());
}
bool GlobalDatas::IsHaveKob(std::uint32_t action, const List<std::uint32_t>& jobs) {
  // Without jobs, or for an action without a row, nothing is allowed.
  const auto row = jobs.empty() ? Row<StdSLGCountryJobAction>() : GetMetaData<StdSLGCountryJobAction>(action);
  if (!row) return false;
  const int allowed[] = {row->HandleJob1, row->HandleJob2, row->HandleJob3, row->HandleJob4, row->HandleJob5};
  // One match is enough: with allowed jobs 1 and 3, a holder of jobs 3 and 5 passes.
  return std::any_of(std::begin(allowed), std::end(allowed), [&](int job) { return jobs.Contains(job); });
}
bool GlobalDatas::IsHaveKob(std::uint32_t action, const List<Ref<TCJobRole>>& jobs) {
  List<std::uint32_t> ids;
  // Only the job ids matter here, so the other overload can decide.
  for (const auto& job : jobs) ids.push_back(job->CJobID);
  return IsHaveKob(action, ids);
}
