// The six countries of the world map: who belongs to which, and her chat.
#include "tools/standin/servers/topics/worldmap/countries.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGCountryJobAction.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin {
// Keeps the list of countries, and for each captain his membership, his chat and his saved teams.
// The countries lie in one shared room called "countries", while his role, his teams and the time
// of his last login lie in his own. AllCountries founds what is missing and has to run before
// CountryBy can find anything; RoleOf likewise makes his role on first use, with no country. Join
// writes the country into that role, and the talk room follows from it: country 3 talks in "9013",
// and no country gives "0".
static std::string TalkOfCountry(std::uint32_t country) { return country ? Format("90{0}", 10 + country) : "0"; }
// Works for a captain without a country too: he is sent room "0", which is how Leave takes him out
// of the old talk.
void EnterCountryTalk(Room& captain) {
  const std::uint32_t country = CountryOf(captain);
  captain.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_COUNTRY,
               {.im_room_id = TalkOfCountry(country), .countryid = country});
}
// Every caller gets the same stored list by reference, so a change to an entry is seen by all
// captains.
List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TCountryInfo>>& AllCountries(Room& room) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  auto& countries = room.To("countries").Kept(SCM_COUNTRY_LIST).Country_List;
  constexpr std::uint32_t kLevels[] = {6, 7, 8, 5, 6, 7};
  // Starts after those already there, so a second call adds nothing and overwrites nothing. This
  // needs ids without gaps from 1; kLevels has one entry for each.
  for (std::uint32_t id = std::uint32_t(countries.size()) + 1; id <= 6; ++id)
    countries.push_back(TCountryInfo{.CountryID = id,
                                     .Lv = kLevels[id - 1],
                                     .Exp = 160000 + 9000 * id,
                                     .Fleet_Count = 34 + 3 * id,
                                     .Notice = "",
                                     .DonateValue_All = 4000000 + 350000 * (id * 5 % 7),
                                     .DonateValue_Month = 420000 + 61000 * (id * 5 % 7)});
  return countries;
}
Ref<PROTO_SOCIAL_SLG_COUNTRY::TCountryInfo> CountryBy(Room& room, std::uint32_t id) {
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  // Only looks and founds nothing, unlike AllCountries. What it returns is the stored entry, and
  // SetNotice and CountFleets write through it.
  return FindBy(room.To("countries").Kept(SCM_COUNTRY_LIST).Country_List, &TCountryInfo::CountryID, id);
}
List<std::uint32_t> PostsOf(Room& captain) {
  List<std::uint32_t> posts;
  // A captain whose role hasn't been made yet simply has no posts.
  if (const auto& role = captain.Kept(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ROLE_INFO).Role_Info)
    for (const auto& post : role->CJobRole) posts.push_back(post->CJobID);
  return posts;
}
// True if at least one of his posts stands in the action's HandleJob list. An unknown action has
// an empty list, so nobody may do it.
bool MayInCountry(Room& captain, int action) {
  const auto row = FindMetaData<StdSLGCountryJobAction>(action);
  const auto posts = row ? GetPropertyList<std::int32_t>(row, "HandleJob") : List<std::int32_t>();
  return AnyOf(PostsOf(captain), [&](std::uint32_t post) { return posts.Contains(int(post)); });
}
}
namespace standin::countries {
using namespace PROTO_SOCIAL_SLG_COUNTRY;
using PROTO_SOCIAL_SLG_COUNTRY::TCltFightWarship;
using PROTO_SOCIAL_SLG_COUNTRY::TCltTeamData;

static void TellCountries(Room& captain) { captain.Send(SCM_COUNTRY_LIST, {.Country_List = AllCountries(captain)}); }
static void TellCountry(Room& captain, const TCSM_COUNTRY_INFO& ask) {
  // An id that doesn't exist gets no answer at all.
  if (const auto country = FindBy(AllCountries(captain), &TCountryInfo::CountryID, ask.CountryID))
    captain.Send(SCM_COUNTRY_INFO,
                 {.Country_Info = country, .Ranking_DueTime = std::uint32_t(EndOfCountriesWeek(captain))});
}

// The returned reference is into the kept message, so what Join writes there stays.
static TRoleInfo& RoleOf(Room& captain) {
  auto& role = captain.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info;
  if (!role) role = TRoleInfo{.RoleID = captain.role, .FleetID = "", .CountryID = 0, .Lv = 1};
  return *role;
}
static void TellHimself(Room& captain) {   // his place first: the second message opens the screen
  // Copied anew each time, since he may have changed his fleet since the role was made.
  RoleOf(captain).FleetID = captain.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid;
  captain.Send(SCM_COUNTRY_ROLE_INFO, captain.Kept(SCM_COUNTRY_ROLE_INFO));
  auto& self = captain.Kept(SCM_COUNTRY_ROLE_MYSELF);
  // Made once, with ten donations of each kind a day; afterwards the kept one is sent as it is.
  if (!self.Role_Myself)
    self.Role_Myself =
        TRoleMyself{.RoleID = captain.role, .MaxCounter_DayDonate_Money = 10, .MaxCounter_DayDonate_Item = 10};
  captain.Send(SCM_COUNTRY_ROLE_MYSELF, self);
}
static void Join(Room& captain, const TCSM_COUNTRY_ENTER& ask) {
  TRoleInfo& role = RoleOf(captain);
  // He has to leave first; a role without a country has 0 here.
  if (role.CountryID)
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_RoleAlreadyInCountry});
  // No country has the id 0, so asking for it is refused as well.
  if (!FindBy(AllCountries(captain), &TCountryInfo::CountryID, ask.CountryID))
    return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_InvalidCountry});
  // Has to be set before EnterCountryTalk, which looks his country up again to choose the room.
  role.CountryID = ask.CountryID;
  captain.Send(SCM_COUNTRY_ENTER, {.CountryID = ask.CountryID});
  EnterCountryTalk(captain);
}

// The map's chat shows it, and so does the lobby's; places on the map are only for the first.
static void Chat(Room& captain, const TCSM_COUNTRY_CHAT& ask) {
  constexpr std::uint32_t kChannel = 5;
  const std::string text = ask.Text;
  // Text with a '[' stays out of the talk room, but still goes to the map's chat below.
  if (CountryOf(captain) && text.find('[') == text.npos)
    SayInRoom(captain, TalkOfCountry(CountryOf(captain)), kChannel, text);
  const auto& self = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto& fleet = captain.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO);
  // Built once from the sender, then sent unchanged to each captain of the same country.
  const TSCM_COUNTRY_CHAT line{.RoleId = captain.role,
                               .RoleName = self ? self->Name : Text(""),
                               .Text = ask.Text,
                               .FeetId = fleet.fleetid.Get(),
                               .FeetName = fleet.name.Get(),
                               .CountryId = CountryOf(captain),
                               .PeerageId = 1};
  for (const std::string& role : captain.roles()) {
    Room other = captain.To(role);
    if (CountryOf(other) == line.CountryId) other.Send(SCM_COUNTRY_CHAT, line);
  }
}

// Teams for convoys and for the board of voyages. The first time his strongest ships sail with the convoys.
static TSCM_COUNTRY_TEAMDATA& SavedTeams(Room& captain) {
  constexpr std::size_t kShips = 5;
  auto& saved = captain.Kept(SCM_COUNTRY_TEAMDATA);
  // A list with anything in it has been set up before, so his own choice isn't replaced by the
  // first team.
  if (!saved.TeamDataTypeList.empty()) return saved;
  TCltTeamData escort;
  // Takes the first five ships with a Rank, in the order of the list, which isn't sorted here.
  // Index is the size before adding, so they are numbered 0 to 4.
  for (const auto& ship : captain.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    if (ship->Rank && escort.FightWarshipList.size() < kShips)
      escort.FightWarshipList.push_back(
          TCltFightWarship{.Index = std::uint32_t(escort.FightWarshipList.size()), .WarshipStdId = ship->StdWarshipID});
  // Both kinds have to be here from the start, because SaveTeam only looks for a kind and refuses
  // one that is missing.
  saved.TeamDataTypeList = {TCltTeamDataType{.TeamDataList = {TCltTeamData{}}, .TeamType = ETeamRichMan},
                            TCltTeamDataType{.TeamDataList = {escort}, .TeamType = ETeamEscort}};
  return saved;
}
static void TellTeams(Room& captain) { captain.Send(SCM_COUNTRY_TEAMDATA, SavedTeams(captain)); }
static void SaveTeam(Room& captain, const TCSM_COUNTRY_SAVE_TEAMDATA& ask) {
  // Going through SavedTeams sets the list up first, so he can save a team before he has ever
  // asked for them.
  const auto kind = FindBy(SavedTeams(captain).TeamDataTypeList, &TCltTeamDataType::TeamType, ask.TeamType);
  if (!kind) return captain.Send(SCM_COUNTRY_ERROR, {.Error = PROTO_ERROR::eError_SLG_Country_InvalidRoleInfo});
  // Teams are matched by TeamIndex within their kind. The answer holds only those he sent, not the
  // whole list.
  for (const auto& team : ask.TeamDataList) PutBy(kind->TeamDataList, team, &TCltTeamData::TeamIndex);
  captain.Send(SCM_COUNTRY_UPDATE_TEAMDATA, {.TeamDataList = ask.TeamDataList, .TeamType = ask.TeamType});
}

// The time of his last login, whether or not he heard anything then.
const NumberName kOverheard{"overheard"};
// What his people talked about while he was away.
static void Overhear(Room& captain) {
  // Each line holds its Chinese and its English, parted by a bar; Spoken gets both.
  constexpr const char* kTalk[] = {"两小时后在要塞集合。|We meet at the fortress in two hours.",
                                   "西边的渔场空着，谁去驻扎？|The western fishery is free, who takes it?",
                                   "祝大家一路顺风！|Fair wind, everybody!",
                                   "谁跟商队一起出海？|Who sails with the convoy?",
                                   "科学院还差一点金币就升级了。|A little more gold, and the academy rises."};
  constexpr std::int64_t kAway = 600;   // seconds; not after a moment without a line
  // The exchange stores the new time even when this returns, so the wait runs from the last login
  // and not from the last talk. After logins at 1000 and 1400, one at 1900 is silent, because 1900
  // is less than 2000.
  if (captain.time() < std::exchange(captain.Number(kOverheard), captain.time()) + kAway) return;
  for (std::uint32_t i = 0; CountryOf(captain) && i < std::size(kTalk); ++i) {
    // Gives strangers 2, 8, 14, 20 and 26, so five different people speak, and the same ones each
    // time.
    const auto he = Stranger(i * 6 + 2);
    captain.Send(SCM_COUNTRY_CHAT, {.RoleId = he.role_id,
                                    .RoleName = he.name,
                                    .Text = Spoken(kTalk[i]),
                                    .FeetId = "",
                                    .FeetName = NameOfFleet(i),
                                    .CountryId = CountryOf(captain),
                                    .PeerageId = 1 + i * 2});
  }
}

const Events kCountryTalk{{EachLogin, Overhear}, {EachLogin, EnterCountryTalk}};
const Answers kCountries{{CSM_COUNTRY_LIST, TellCountries},
                         {CSM_COUNTRY_INFO, TellCountry},
                         {CSM_COUNTRY_ROLE_MYSELF, TellHimself},
                         {CSM_COUNTRY_ENTER, Join},
                         {CSM_COUNTRY_CHAT, Chat},
                         {CSM_COUNTRY_TEAMDATA, TellTeams},
                         {CSM_COUNTRY_SAVE_TEAMDATA, SaveTeam}};
}
