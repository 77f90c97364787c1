// The e-sports season: a queue for one, and the team of the fleet to which all captains belong.
#include "data/global/records.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/esports.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::esports_season {
using namespace PROTO_ESPORTS_SEASON;
using namespace PROTO_SOCIAL_ESPORTS;
using PROTO_SOCIAL_ESPORTS::stRole;
using PROTO_SOCIAL_ESPORTS::stTeamMember;

constexpr float kSearch = 6, kMoment = 2;   // seconds

using PROTO_RANKING::eRankingType_ESports_Season;
constexpr std::int64_t kCounted = 100;   // battles of a season
const NumberName kPeakSeason{"season of his peak battles"}, kPeakBattles{"peak battles"}, kPeakWins{"peak battles won"},
    kPeakShip{"ship of his last peak battle"};
static void Renew(Room& room) {
  const std::int64_t season = EndOfSeason(room);
  if (std::exchange(room.Number(kPeakSeason), season) != season) room.Number(kPeakBattles) = room.Number(kPeakWins) = 0;
}
static void TellSeason(Room& room) {
  Renew(room);
  const auto battles = std::uint32_t(room.Number(kPeakBattles)), wins = std::uint32_t(room.Number(kPeakWins));
  room.Send(SCM_ESPORTS_SEASON_INFO,
            {.CurrentFightCnt = battles,
             .FightCnt = battles,
             .CurSeasonScore = std::uint32_t(DeedIn(room, *FindContest(eRankingType_ESports_Season))),
             .BattleWinRate = battles ? wins * 100 / battles : 0,
             .Warship = std::uint32_t(room.Number(kPeakShip)),
             .ScoreRank = PlaceIn(room, eRankingType_ESports_Season),
             .PreESportsRoleName = Stranger(7).name,
             .StdESportsSeasonID = 4,
             .AddScoreBattleCnt = kCounted});
}
void NoteSeasonMatch(Room& room, int ship, bool hasWon) {
  constexpr std::int64_t kWon = 40, kLost = -10;   // points
  Renew(room);
  ++room.Number(kPeakBattles), room.Number(kPeakWins) += hasWon, room.Number(kPeakShip) = ship;
  for (const int type : {0, GetMetaData<StdWarship>(ship)->type})   // each type of ship has a list of its own
    if (const std::uint32_t list = eRankingType_ESports_Season + std::uint32_t(type);
        FindContest(list) && room.Number(kPeakBattles) <= kCounted)
      AddPoints(room, list, hasWon ? kWon : kLost);
  TellSeason(room);
}

// The queue

const NumberName kPeakSearch{"peak search"};   // 0: he looks for nobody
static void TellMatch(Room& room) {
  room.Send(SCM_ESPORTS_MATCH_INFO,
            {.match_status = room.Number(kPeakSearch) ? 1u : 0u, .time = std::uint32_t(room.Number(kPeakSearch))});
}
static void StartSearch(Room& room) {
  const std::int64_t began = room.Number(kPeakSearch) = room.time();
  room.Send(SCM_ESPORTS_MATCH_START, {.match_status = 1, .time = std::uint32_t(began)});
  room.after(kSearch, [room, began]() mutable {
    if (room.Number(kPeakSearch) != began) return;
    room.Number(kPeakSearch) = 0;
    SeatInSeasonMatch(room);
    TellMatch(room);
  });
}
static void Forget(Room& room) { room.Number(kPeakSearch) = 0; }
static void CancelSearch(Room& room) {
  Forget(room);
  room.Send(SCM_ESPORTS_MATCH_CANCEL);
}

// The fleet's team

struct FleetTeam {
  TSCM_ESPORT_FLEET_INFO info;
  std::string talk;   // its number in the chat
};
static TSCM_ESPORT_FLEET_INFO& Team(Room& room) {
  constexpr std::uint32_t kUntilStart = 1800;   // seconds
  auto& team = room.State<FleetTeam>().info;
  if (!team.Rounds.empty()) return team;
  team = {.FleetID = "1", .Score = 1200};
  team.Rounds.push_back(stRound{.StartTime = std::uint32_t(room.time()) + kUntilStart, .IsRun = true});
  for (std::uint32_t i = 0; i < 8; ++i) {
    const auto he = Stranger(7000 + i);
    const stRole role{
        .RoleID = he.role_id, .RoleName = he.name, .SvrID = 1, .SvrName = "晨曦海域", .IsOnline = i % 4 != 3};
    team.Roles.push_back(role);
    if (i < 3) team.Members.push_back(stTeamMember{.Role = role, .IsReady = i != 1});
  }
  return team;
}
static stRole Self(Room& room) {
  return {.RoleID = room.role, .RoleName = NameOf(room), .SvrID = 1, .SvrName = "晨曦海域", .IsOnline = true};
}
static Ref<stTeamMember> SeatOf(Room& room, const std::string& role) {
  for (const auto& member : Team(room).Members)
    if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}
static void TellFleet(Room& room, auto command, const auto& body) {   // those who wait there
  for (const auto& role : List<Ref<stRole>>(Team(room).Roles))
    if (IsPlayed(room, role->RoleID)) room.To(role->RoleID).Send(command, body);
}
static void TellChange(Room& room, const Ref<stTeamMember>& member) {
  TellFleet(room, SCM_ESPORT_FLEET_TEAM_UPDATE, TSCM_ESPORT_FLEET_TEAM_UPDATE{.Members = {member}});
}
static void TellTeam(Room& room) { room.Send(SCM_ESPORT_FLEET_INFO, Team(room)); }
static void Wait(Room& room) {
  std::string& talk = room.State<FleetTeam>().talk;
  if (talk.empty()) talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_ESPORTS, {.im_room_id = talk});
  if (FindBy(Team(room).Roles, &stRole::RoleID, room.role)) return;
  const stRole self = Self(room);
  TellFleet(room, SCM_ESPORT_FLEET_LIST_APPEND, TSCM_ESPORT_FLEET_LIST_APPEND{.Role = self});
  Team(room).Roles.push_back(self);
}
static void Go(Room& room) {
  if (!RemoveBy(Team(room).Roles, &stRole::RoleID, room.role)) return;
  TellFleet(room, SCM_ESPORT_FLEET_LIST_REMOVE, TSCM_ESPORT_FLEET_LIST_REMOVE{.RoleID = room.role});
}
static void Join(Room& room) {   // the first player leads the team
  constexpr std::size_t kSeats = 10;
  auto& members = Team(room).Members;
  if (SeatOf(room, room.role) || members.size() >= kSeats) return;
  const bool leads = std::ranges::none_of(members, &stTeamMember::IsCaptain);
  const stTeamMember self{.Role = Self(room), .IsCaptain = leads};
  members.push_back(self);
  TellFleet(room, SCM_ESPORT_FLEET_TEAM_APPEND, TSCM_ESPORT_FLEET_TEAM_APPEND{.Member = self});
  if (leads)
    room.after(kMoment, [room, wants = members[0]->Role]() mutable {
      if (SeatOf(room, room.role)) room.Send(SCM_ESPORT_FLEET_CAPTAIN_APPLY, {.Role = wants});
    });
}
static void Leave(Room& room) {
  const auto self = SeatOf(room, room.role);
  if (!self) return;
  std::erase(Team(room).Members, self);
  TellFleet(room, SCM_ESPORT_FLEET_TEAM_REMOVE, TSCM_ESPORT_FLEET_TEAM_REMOVE{.RoleID = room.role});
}
template <bool isReady>
static void SetReady(Room& room) {
  const auto self = SeatOf(room, room.role);
  if (!self) return;
  self->IsReady = isReady;
  TellChange(room, self);
}
static void AskToLead(Room& room) {
  for (const auto& member : Team(room).Members)
    if (member->IsCaptain && IsPlayed(room, member->Role->RoleID))
      room.To(member->Role->RoleID).Send(SCM_ESPORT_FLEET_CAPTAIN_APPLY, {.Role = Self(room)});
}
static void LetLead(Room& room, const TCSM_ESPORT_FLEET_TEAM_CAPTAIN_AGREE& ask) {
  const auto self = SeatOf(room, room.role), heir = SeatOf(room, ask.RoleID);
  if (!self || !self->IsCaptain || !heir) return;
  self->IsCaptain = false, heir->IsCaptain = true;
  TellChange(room, self), TellChange(room, heir);
}

const Answers kEsportsSeason{{CSM_ESPORTS_SEASON_INFO, TellSeason},
                             {CSM_ESPORTS_MATCH_INFO, TellMatch},
                             {CSM_ESPORTS_MATCH_START, StartSearch},
                             {CSM_ESPORTS_MATCH_CANCEL, CancelSearch},
                             {CSM_ESPORT_FLEET_INFO, TellTeam},
                             {CSM_ESPORT_FLEET_JOIN, Wait},
                             {CSM_ESPORT_FLEET_QUIT, Go},
                             {CSM_ESPORT_FLEET_TEAM_JOIN, Join},
                             {CSM_ESPORT_FLEET_TEAM_QUIT, Leave},
                             {CSM_ESPORT_FLEET_TEAM_READY, SetReady<true>},
                             {CSM_ESPORT_FLEET_TEAM_UN_READY, SetReady<false>},
                             {CSM_ESPORT_FLEET_TEAM_CAPTAIN_APPLY, AskToLead},
                             {CSM_ESPORT_FLEET_TEAM_CAPTAIN_AGREE, LetLead}};
const Event kSearchesEnd{EachStart, Forget};
}
