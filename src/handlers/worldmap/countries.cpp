// Keeps what is told of the countries.
#include "handlers/worldmap/countries.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/global/worldmap/teams.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

// Sorts the server's messages about countries into the stores Countries, CountryFleets, LobbyChat
// and WorldMapTeams. Where a handler notifies, it does so after storing, because the notifications
// carry no arguments and listeners must read the store. The functions that send change nothing
// locally; the stores follow only when the server's messages reach the handlers in kCountries.
inline namespace NetDataReceiver_Depot {
// One country is updated, but the due time of the ranking is a single field in CountryFleets, not
// one for each country: the last message received decides it.
static void OnReciveSLGCountryInfo(const TSCM_COUNTRY_INFO& msg) {
  Datas<Countries>().UpdateCountryInfo(msg.Country_Info);
  Datas<CountryFleets>().SlGRankingDueTime = msg.Ranking_DueTime;
  OnDelegateReciveSLGCountryInfo();
}
// The whole list is replaced, so countries missing from the message drop out of CountryInfos.
static void OnReciveSLGCountryInfoList(const TSCM_COUNTRY_LIST& msg) {
  Datas<Countries>().CountryInfos = msg.Country_List;
  OnDelegateReciveSLGCountryInfoList();
}
static void OnReciveMySLGCountryRoleInfo(const TSCM_COUNTRY_ROLE_MYSELF& msg) {
  Datas<Countries>().SLGMyRoleInfo = msg.Role_Myself;
  OnDelegateReciveSLGCountrySelfRoleInfo();
}
// Raises no notification here, unlike the handler above that replaces the player's whole record.
static void OnReciveSLGUpdateSelfExp(const TSCM_COUNTRY_ROLE_EXP& msg) { Datas<Countries>().UpdateSLGRoleExp(msg); }

static void OnReciveSLGEnterCountry(const TSCM_COUNTRY_ENTER& msg) {
  Datas<Countries>().JoinSLGCountry(msg.CountryID);
  OnDelegateReciveSLGEnteryCountry();
}
static void OnReciveSLGEnterFromCountry(const TSCM_COUNTRY_ENTER_INFORM& msg) {   // the player's fleet was let in
  Datas<Countries>().JoinSLGCountry(msg.CountryID);
  // The message names only the country, so the player's own record is asked for separately. The
  // reply comes later: listeners of the notification below can't count on it yet and have to wait
  // for OnDelegateReciveSLGCountrySelfRoleInfo.
  SendSLGGetMyCountryRoleInfo();
  OnDelegateReciveSLGEnteryCountry();
}
static void OnReciveSLGLeaveCountry(const TSCM_COUNTRY_LEAVE& msg) {
  Datas<Countries>().LeaveSLGCountry(msg.CountryID);
  // As after being let in, the player's own record is fetched anew, and its reply arrives after
  // the notification below.
  SendSLGGetMyCountryRoleInfo();
  OnDelegateReciveSLGLeaveCountry();
}

// Brings a single holder of an office, whose record itself names the country; the next handler
// gets a list with the country beside it. Both end in the same notification.
static void OnReciveSLGRoleJobInfo(const TSCM_COUNTRY_CJOBROLE_INFO& msg) {
  Datas<Countries>().AddSLGCountryJobs(msg.JobRole_Info->CountryID, msg.JobRole_Info);
  OnDelegateReciveSLGCountryJobInfo();
}
static void OnReciveSLGCountryJobInfos(const TSCM_COUNTRY_CJOBROLE_CONY& msg) {
  Datas<Countries>().AddSLGCountryJobs(msg.CountryID, msg.JobRole_List);
  OnDelegateReciveSLGCountryJobInfo();
}
// A notice for a country that isn't in the store is dropped without a notification, as there is no
// record to hold it.
static void OnReciveSLGCountryNotice(const TSCM_COUNTRY_NOTICE& msg) {
  const auto country = Datas<Countries>().GetSLGCountryInfo(msg.CountryID);
  if (!country) return;
  country->Notice = msg.Notice;
  OnDelegateReciveSLGCountryNotice();
}

// Stored without a notification; listeners hear only of the ranking and of fleets that were
// kicked.
static void OnReciveSLGCountryFleetInfos(const TSCM_COUNTRY_FLEET_LIST& msg) {
  Datas<CountryFleets>().UpdateSLGCountryFleets(msg.Fleet_List);
}
static void OnReciveSLGCountryFleetRankInfos(const TSCM_COUNTRY_FLEET_LIST_RANK& msg) {
  Datas<CountryFleets>().UpdateSLGCountryFleetRanks(msg.CountryID, msg.Row);
  // An empty page still goes to the store, but listeners aren't called when there are no rows to
  // show.
  if (!msg.Row.empty()) OnDelegateReciveSLGCountryFleetRankInfo();
}
// A fleet is kept in two places, the country's list and its ranking. Both are cleared before
// listeners are told, so that they don't find it in one and miss it in the other.
static void OnReciveSLGCountryKickFleet(const TSCM_COUNTRY_KICK_FLEET& msg) {
  Datas<CountryFleets>().RemoveSLGCountryFleet(msg.CountryID, msg.FleetID);
  Datas<CountryFleets>().RemoveSLGCountryFleetRanks(msg.CountryID, msg.FleetID);
  OnDelegateReciveSLGCountryKickFleet();
}

// UpdateChatMessage takes a Ref, hence the wrapping; it has to run before the notification, since
// listeners read the line from the store.
static void OnReciveSLGPolicyChat(const TSCM_COUNTRY_CHAT& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_COUNTRY_CHAT>(msg));
  OnDelegateReciveSLGChat();
}

static void OnReceiveReciveCOUNTRY_TEAMDATA(const TSCM_COUNTRY_TEAMDATA& msg) {
  for (const auto& teams : msg.TeamDataTypeList) Datas<WorldMapTeams>().UpDateTeamData(teams);
  // Runs once after the loop, when the teams of each type in the message have been handed over,
  // and not once for each type.
  Datas<WorldMapTeams>().UpDateTeam();
  OnDelegateReciveSLGTeamData();
}
// Replaces the teams of one type. Of the three handlers for teams this is the one that also shows
// the player a toast.
static void OnReceiveReciveCOUNTRY_UPDATE_TEAMDATA(const TSCM_COUNTRY_UPDATE_TEAMDATA& msg) {
  Datas<WorldMapTeams>().UpDateTeamData(msg.TeamType, msg.TeamDataList);
  Datas<WorldMapTeams>().UpDateTeam();
  ShowToast(Localise("ID_RichManLineupKeep"));
  OnDelegateReciveSLGTeamData();
}
// Carries one team and the index of the default one for its type, which go to the store together.
static void OnReceiveReciveCOUNTRY_UPDATE_DEFAULT_TEAM(const TSCM_COUNTRY_UPDATE_DEFAULT_TEAM& msg) {
  Datas<WorldMapTeams>().UpDateTeamData(msg.TeamType, msg.TeamData, msg.DefaultTeamIndex);
  Datas<WorldMapTeams>().UpDateTeam();
  OnDelegateReciveSLGTeamData();
}
static void OnReciveSLGCountryError(const TSCM_COUNTRY_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendSLGGetCountryList() { Send(CSM_COUNTRY_LIST); }
void SendSLGGetCountryInfo(std::uint32_t country) { Send(CSM_COUNTRY_INFO, {.CountryID = country}); }
void SendSLGGetMyCountryRoleInfo() { Send(CSM_COUNTRY_ROLE_MYSELF); }
void SendSLGJoinCountry(std::uint32_t country, const std::string& fleet) {
  Send(CSM_COUNTRY_ENTER, {.CountryID = country, .FleetID = fleet});
}
void SendSLGLeaveCountry(std::uint32_t country, const std::string& fleet) {
  Send(CSM_COUNTRY_LEAVE, {.CountryID = country, .FleetID = fleet});
}
void SendSLGGetCountryJobInfo(std::uint32_t country) { Send(CSM_COUNTRY_CJOBROLE_CONY, {.CountryID = country}); }
// No country is sent along, only the text.
void SendToServerSetCountryNotice(const std::string& notice) { Send(CSM_COUNTRY_NOTICE, {.Notice = notice}); }
void SendSLGGetCountryFleetRankInfo(std::uint32_t country, std::uint32_t first, std::uint32_t last) {
  Send(CSM_COUNTRY_FLEET_LIST_RANK, {.CountryID = country, .Rank_Start = first, .Rank_Stop = last});
}
void SendToServerKickFleet(const std::string& fleet, std::uint32_t country) {
  Send(CSM_COUNTRY_KICK_FLEET, {.CountryID = country, .FleetID = fleet});
}
void SendToServerSLGCountryChat(const std::string& text) {
  // Filtered before sending, so the unmasked text doesn't leave through this function.
  Send(CSM_COUNTRY_CHAT, {.Text = TextContentFilter::Instance().Replace(text)});
}
void SendToServerSLGCountryCOUNTRY_TEAMDATA() { Send(CSM_COUNTRY_TEAMDATA); }
// The server expects a list, so the single team is sent as a list of one. The number is cast to
// ETeamType without a check: callers must pass a value of that enum.
void SendToServerSLGCountryCOUNTRY_SAVE_TEAMDATA(int type, const Ref<PROTO_SOCIAL_SLG_COUNTRY::TCltTeamData>& team) {
  Send(CSM_COUNTRY_SAVE_TEAMDATA, {.TeamDataList = {team}, .TeamType = ETeamType(type)});
}

const Handlers kCountries{
    {SCM_COUNTRY_INFO, OnReciveSLGCountryInfo},
    {SCM_COUNTRY_LIST, OnReciveSLGCountryInfoList},
    {SCM_COUNTRY_FLEET_LIST, OnReciveSLGCountryFleetInfos},
    {SCM_COUNTRY_FLEET_LIST_RANK, OnReciveSLGCountryFleetRankInfos},
    {SCM_COUNTRY_ROLE_MYSELF, OnReciveMySLGCountryRoleInfo},
    {SCM_COUNTRY_CJOBROLE_INFO, OnReciveSLGRoleJobInfo},
    {SCM_COUNTRY_CJOBROLE_CONY, OnReciveSLGCountryJobInfos},
    {SCM_COUNTRY_ENTER, OnReciveSLGEnterCountry},
    {SCM_COUNTRY_LEAVE, OnReciveSLGLeaveCountry},
    {SCM_COUNTRY_ENTER_INFORM, OnReciveSLGEnterFromCountry},
    {SCM_COUNTRY_KICK_FLEET, OnReciveSLGCountryKickFleet},
    {SCM_COUNTRY_NOTICE, OnReciveSLGCountryNotice},
    {SCM_COUNTRY_CHAT, OnReciveSLGPolicyChat},
    {SCM_COUNTRY_ROLE_EXP, OnReciveSLGUpdateSelfExp},
    {SCM_COUNTRY_TEAMDATA, OnReceiveReciveCOUNTRY_TEAMDATA},
    {SCM_COUNTRY_UPDATE_TEAMDATA, OnReceiveReciveCOUNTRY_UPDATE_TEAMDATA},
    {SCM_COUNTRY_UPDATE_DEFAULT_TEAM, OnReceiveReciveCOUNTRY_UPDATE_DEFAULT_TEAM},
    {SCM_COUNTRY_ERROR, OnReciveSLGCountryError},
};
}
