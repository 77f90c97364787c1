// Who governs the six countries, their fleets, and fleets that want to join.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGCountryJob.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/worldmap/countries.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/strangers.h"

// Works out the people and fleets of a country from their ids, and lets a captain with the right
// post decide about them. A fleet's id is hashed to the number of a stranger, so officers, fleet
// details and member lists agree without being stored. What can change is kept: the ranking in a
// shared room for each country, the applicants in the captain's own. Agree and Kick alter the
// ranking and then need CountFleets, which numbers it afresh and corrects the country's count.
static std::string FleetId(std::uint32_t country, std::uint32_t place) {
  return Format("fleet-{0}-{1}", country, place);
}
// Places count from 1, and the result falls with each, rounded down: 3000 for the first, 2769 for
// the second, 1500 for the thirteenth. That keeps a new list in order without sorting.
std::uint32_t standin::GivenAt(std::uint32_t place) { return 3000 * 12 / (11 + place); }
List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TRankRow>>& standin::FleetsOf(Room& room, std::uint32_t country) {
  auto& fleets =
      room.To(Format("country-{0}", country)).Kept(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_FLEET_LIST_RANK).Row;
  // The country is looked up only while the list is empty. If it isn't found, the list stays empty
  // and is tried again at the next call.
  const auto info = fleets.empty() ? CountryBy(room, country) : nullptr;
  // Fleet_Count decides the length only this first time; later CountFleets sets it from the list.
  // Ids count from 0 and ranks from 1, so the first of country 2 is fleet-2-0.
  for (std::uint32_t place = 1; info && place <= info->Fleet_Count; ++place)
    fleets.push_back(PROTO_SOCIAL_SLG_COUNTRY::TRankRow{
        .Rank = place, .Value = {FleetId(country, place - 1), ToText(GivenAt(place))}});
  return fleets;
}

namespace standin::country_people {
using namespace PROTO_SOCIAL_SLG_COUNTRY;

enum Action { kNotice = 1, kSendAway = 4, kLetIn = 5 };   // StdSLGCountryJobAction

// Gives 0 to 39. std::hash promises the same result only within one run of the program, so the
// number shouldn't be stored.
static std::uint32_t CaptainOf(const std::string& fleet) {   // a stranger
  return std::uint32_t(std::hash<std::string>{}(fleet) % 40);
}

static void TellOfficers(Room& captain, const TCSM_COUNTRY_CJOBROLE_CONY& ask) {
  TSCM_COUNTRY_CJOBROLE_CONY all{.CountryID = ask.CountryID};
  const auto& own = captain.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info;
  for (const auto& [id, job] : GetMetaDataMap<StdSLGCountryJob>())
    for (std::uint32_t seat = 0; int(seat) < std::max(job->CountMax, 1); ++seat) {
      // He can only hold the first seat of a post, and only in the country asked about; the other
      // seats go to strangers.
      const bool isHis = own && own->CountryID == ask.CountryID && seat == 0 &&
                         FindBy(own->CJobRole, &TCJobRole::CJobID, std::uint32_t(id));
      const std::string fleet = FleetId(ask.CountryID, std::uint32_t(id) + seat * 3);
      // Leaves the same seats empty at each question: the first of post 3, the second of post 2,
      // the third of post 1. His own seat is never skipped.
      if (!isHis && (std::uint32_t(id) + seat) % 4 == 3) continue;   // vacant
      all.JobRole_List.push_back(
          TCJobRole{.CountryID = ask.CountryID,
                    .CJobID = std::uint32_t(id),
                    .Index = seat,
                    .FleetID = isHis ? ToText(own->FleetID) : fleet,
                    .RoleID = isHis ? captain.role : ToText(Stranger(CaptainOf(fleet)).role_id)});
    }
  captain.Send(SCM_COUNTRY_CJOBROLE_CONY, all);
}

static void TellRanks(Room& captain, const TCSM_COUNTRY_FLEET_LIST_RANK& ask) {
  TSCM_COUNTRY_FLEET_LIST_RANK ranks{.CountryID = ask.CountryID};
  const auto& fleets = FleetsOf(captain, ask.CountryID);
  // Both ends are positions from 0 and both are included: 0 to 9 brings ten rows, the first with
  // Rank 1. A range past the end is cut short, or leaves the answer empty.
  for (std::size_t place = ask.Rank_Start; place <= ask.Rank_Stop && place < fleets.size(); ++place)
    ranks.Row.push_back(fleets[place]);
  captain.Send(SCM_COUNTRY_FLEET_LIST_RANK, ranks);
}
static void CountFleets(Room& captain) {   // after one has come or gone
  const std::uint32_t country = CountryOf(captain);
  auto& fleets = FleetsOf(captain, country);
  // A removed fleet leaves a gap and a new one comes without a rank, so all are numbered again by
  // position.
  for (std::size_t place = 0; place < fleets.size(); ++place) fleets[place]->Rank = std::uint32_t(place + 1);
  const auto info = CountryBy(captain, country);
  // Written into the shared entry, so the list of countries shows the new count too.
  info->Fleet_Count = std::uint32_t(fleets.size());
  captain.Send(SCM_COUNTRY_INFO, {.Country_Info = info});
}
// Sends the refusal itself, so callers just return.
static bool May(Room& captain, Action action) {   // else he has been told
  if (MayInCountry(captain, action)) return true;
  captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_CJobActionNotHandle});
  return false;
}

// Holds the id of the country whose applicants are in the kept list.
const NumberName kHadApplicants{"applicants"};   // to this country
static void TellApplicants(Room& captain, const TCSM_COUNTRY_FLEET_WAIT_LIST& ask) {
  auto& waits = captain.Kept(SCM_COUNTRY_FLEET_WAIT_LIST).FleetWait_List;
  // The list is made anew only when he asks about another country than last time. Fleets he has
  // let in or turned away therefore stay gone, even once the list is empty.
  if (captain.Number(kHadApplicants) != ask.CountryID) {
    waits.clear();
    for (std::uint32_t i = 1; i <= 7; ++i)
      waits.push_back(TFleetWait{.CountryID = ask.CountryID,
                                 .FleetID = FleetId(8 + ask.CountryID, i),
                                 .EnterTime = std::uint32_t(captain.time() - 3600 * i)});
    captain.Number(kHadApplicants) = ask.CountryID;
  }
  captain.Send(SCM_COUNTRY_FLEET_WAIT_LIST, {.FleetWait_List = waits});
}
static bool Decide(Room& captain, const Text& fleet) {   // false: that one doesn't wait
  // The right is checked first; without it nothing is removed from the list.
  return May(captain, kLetIn) &&
         RemoveBy(captain.Kept(SCM_COUNTRY_FLEET_WAIT_LIST).FleetWait_List, &TFleetWait::FleetID, fleet);
}
static void Agree(Room& captain, const TCSM_COUNTRY_ENTER_AGREE& ask) {
  if (!Decide(captain, ask.FleetID)) return;
  // It has given nothing yet, so the end is its proper place; CountFleets then fills in the rank.
  FleetsOf(captain, CountryOf(captain)).push_back(TRankRow{.Value = {ask.FleetID, "0"}});
  CountFleets(captain);
}
// Taking the fleet off the list is all there is to do, so the result isn't needed.
static void Reject(Room& captain, const TCSM_COUNTRY_ENTER_REJECT& ask) { Decide(captain, ask.FleetID); }
static void Kick(Room& captain, const TCSM_COUNTRY_KICK_FLEET& ask) {
  if (!May(captain, kSendAway)) return;
  // Removes only from his own country, whatever country the question names.
  std::erase_if(FleetsOf(captain, CountryOf(captain)), [&](const auto& row) { return row->Value[0] == ask.FleetID; });
  captain.Send(SCM_COUNTRY_KICK_FLEET, {.CountryID = ask.CountryID, .FleetID = ask.FleetID});
  CountFleets(captain);
}

static void SetNotice(Room& captain, const TCSM_COUNTRY_NOTICE& ask) {
  if (!May(captain, kNotice)) return;
  if (const auto country = CountryBy(captain, CountryOf(captain))) country->Notice = ask.Notice;
  captain.Send(SCM_COUNTRY_NOTICE, {.CountryID = CountryOf(captain), .Notice = ask.Notice});
}
static void Leave(Room& captain, const TCSM_COUNTRY_LEAVE& ask) {
  const auto& role = captain.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info;
  if (!role || role->CountryID != ask.CountryID)
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_RoleNotInCountry});
  role->CountryID = 0;
  // Posts go with the country. If they stayed, MayInCountry would still let him act, also in the
  // next country he joins.
  role->CJobRole.clear();
  captain.Send(SCM_COUNTRY_LEAVE, {.CountryID = ask.CountryID});
  // Comes after the country is cleared, so that he is moved to room "0".
  EnterCountryTalk(captain);
}

static PROTO_FLEET_COMMON::TFleetInfo OwnFleet(Room& captain) {
  Room fleet = FleetOf(captain);
  const auto& info = InfoOf(fleet);
  // A fleet without a captain is still told, with an empty id and name for him.
  const auto head = FindBy(info.member, &PROTO_CLIENT_FLEET::TMember::job, PROTO_CLIENT_FLEET::EFleetJob_Captain);
  return {.fleetid = info.fleetid,
          .fleetname = info.name,
          .lv = info.level,
          .captainid = head ? head->role_id : Text(),
          .captainname = head ? head->name : Text(),
          .membernum = std::uint32_t(info.member.size()),
          .membernummax = info.max_member,
          .manifesto = info.manifesto};
}
static PROTO_FLEET_COMMON::TFleetInfo FleetOfStrangers(const Text& id) {
  // Everything but the id follows from this number: 13 gives level 5 and 25 members. Members range
  // from 12 to 41 and so stay below the 50 allowed.
  const std::uint32_t number = CaptainOf(ToText(id));
  const auto he = Stranger(number);
  return {.fleetid = id,
          .fleetname = NameOfFleet(number),
          .lv = 1 + number % 9,
          .captainid = he.role_id,
          .captainname = he.name,
          .membernum = 12 + number % 30,
          .membernummax = 50,
          .manifesto = ""};
}
static bool IsOwn(Room& captain, const Text& fleet) {
  // Membership is asked first, so FleetOf isn't called for a captain without a fleet.
  return IsInFleet(captain) && FleetOf(captain).role == fleet.Get();
}
static void TellFleets(Room& captain, const PROTO_FLEET_COMMON::TCM_QUERY_FLEET_INFO& ask) {
  PROTO_FLEET_COMMON::TSM_QUERY_FLEET_INFO told;
  // One entry for each id, in the order asked; ids that aren't his own fleet are answered as
  // strangers.
  for (const Text& id : ask.fleetid)
    told.fleet.push_back(IsOwn(captain, id) ? OwnFleet(captain) : FleetOfStrangers(id));
  captain.Send(PROTO_FLEET_COMMON::SM_QUERY_FLEET_INFO, told);
}
static void TellMembers(Room& captain, const PROTO_FLEET_COMMON::TCM_QUERY_FLEET_MEMBER_INFO& ask) {
  using PROTO_FLEET_COMMON::TFleetMemberInfo;
  PROTO_FLEET_COMMON::TSM_QUERY_FLEET_MEMBER_INFO told{.fleetid = ask.fleetid};
  if (IsOwn(captain, ask.fleetid)) {
    Room fleet = FleetOf(captain);
    for (const auto& one : InfoOf(fleet).member)
      told.member.push_back(TFleetMemberInfo{.roleid = one->role_id, .job = std::uint32_t(one->job)});
  } else {
    // The list begins with the stranger whom FleetOfStrangers names as captain, with job 0; the
    // next gets 1, the rest 2. Numbers wrap at 40, so from 35 they run to 39 and on from 0 to 6,
    // and nobody comes twice.
    const std::uint32_t first = CaptainOf(ToText(ask.fleetid));
    for (std::uint32_t i = 0; i < 12; ++i)
      told.member.push_back(TFleetMemberInfo{.roleid = Stranger((first + i) % 40).role_id, .job = i < 2 ? i : 2});
  }
  captain.Send(PROTO_FLEET_COMMON::SM_QUERY_FLEET_MEMBER_INFO, told);
}

const Answers kCountryPeople{{CSM_COUNTRY_CJOBROLE_CONY, TellOfficers},
                             {CSM_COUNTRY_FLEET_LIST_RANK, TellRanks},
                             {CSM_COUNTRY_FLEET_WAIT_LIST, TellApplicants},
                             {CSM_COUNTRY_ENTER_AGREE, Agree},
                             {CSM_COUNTRY_ENTER_REJECT, Reject},
                             {CSM_COUNTRY_KICK_FLEET, Kick},
                             {CSM_COUNTRY_NOTICE, SetNotice},
                             {CSM_COUNTRY_LEAVE, Leave},
                             {PROTO_FLEET_COMMON::CM_QUERY_FLEET_INFO, TellFleets},
                             {PROTO_FLEET_COMMON::CM_QUERY_FLEET_MEMBER_INFO, TellMembers}};
}
