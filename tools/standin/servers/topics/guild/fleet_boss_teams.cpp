// Teams of a fleet's members against their beast. Members whom nobody plays come when they are invited, choose a ship
// and get ready.
#include "data/global/records.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/guild/hunters.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::fleet_boss_teams {
using namespace PROTO_FLEET_BOSS;
using namespace PROTO_ERROR;
using PROTO_FLEET_BOSS::TMemberInfo;

// Counted when somebody sits down, in Join and again in Come; an invitation keeps no place free.
constexpr std::size_t kPlaces = 5;
constexpr float kMoment = 2;                         // seconds
enum News { TeamChanged, TeamAdded, TeamRemoved };   // TSM_BOSS_TEAM_INFO_SIMP_UPDATE.type

// The list holds the teams of all fleets together, so a team also carries the room of its own
// fleet. Teams are handed about below by value and their members are changed through info, so the
// code counts on the copies sharing one info.
struct Hunters {
  struct Team {
    Room fleet;
    Ref<TSM_BOSS_TEAM_INFO> info;
  };
  List<Team> all;
  // Goes up with each new team and is never set back here: the first is "hunters-1", and after it
  // has broken up the next is still "hunters-2". Come relies on this, for a late guest who looks
  // up his team by its id can't land in a newer one.
  int founded = 0;
};
using Team = Hunters::Team;

// Null when the role isn't in the team. Callers that got the team through HuntersOf with the same
// role use the result without asking.
static Ref<TMemberInfo> Member(const Team& team, const std::string& role) {
  return FindBy(team.info->member, &TMemberInfo::roleid, role);
}
// The first match is enough, because MayJoin and Come turn away whoever already has a team.
// SitDown itself doesn't check that, so a new way in has to.
static std::optional<Team> HuntersOf(Room& room, const std::string& role) {
  for (const Team& team : room.State<Hunters>().all)
    if (Member(team, role)) return team;
  return std::nullopt;
}
// Searches across all fleets; Join compares the fleets afterwards.
static std::optional<Team> TeamById(Room& room, const std::string& id) {
  for (const Team& team : room.State<Hunters>().all)
    if (ToText(team.info->teamid) == id) return team;
  return std::nullopt;
}
static std::optional<Team> Own(Room& room) {   // none: he is in no team, and has been told
  const auto team = HuntersOf(room, room.role);
  if (!team) Refuse(room, eError_FleetBoss_You_NotInTeam);
  return team;
}
// None means that the refusal has been sent already, either by Own or here, so callers just
// return.
static std::optional<Team> Led(Room& room) {
  const auto team = Own(room);
  if (!team || Member(*team, room.role)->iscaptain) return team;
  Refuse(room, eError_Team_OnlyCaptainCanOperate);
  return std::nullopt;
}

// type_identity_t keeps the body out of deduction: Body comes from the command alone, which is why
// callers can pass a bare braced list.
template <class Body>
static void TellTeam(const Team& team, FromServer<Body> command, const std::type_identity_t<Body>& body) {
  // A member who isn't among the roles has a seat in the list like the others, but nothing is sent
  // to him.
  for (const auto& member : team.info->member)
    if (team.fleet.roles().Contains(std::string(member->roleid))) team.fleet.To(member->roleid).Send(command, body);
}
static void TellList(const Team& team, News news) {   // to the whole fleet
  // The team mustn't be empty here, and its captain has to stand first. SitDown makes the first
  // member captain, and Part moves the heir to the front before it calls this.
  const auto& captain = team.info->member[0];
  const Ref<TTeamInfoSimp> brief = TTeamInfoSimp{.teamid = team.info->teamid,
                                                 .captainid = captain->roleid,
                                                 .captainname = captain->rolename,
                                                 .num = std::uint32_t(team.info->member.size())};
  Room fleet = team.fleet;
  // The kept list follows the news. The old entry goes first in each case, so a changed team isn't
  // listed twice; it moves to the end. A removed one simply isn't put back.
  auto& all = fleet.Kept(SM_BOSS_TEAM_INFO_SIMP).TeamInfoSimp;
  RemoveBy(all, &TTeamInfoSimp::teamid, brief->teamid);
  if (news != TeamRemoved) all.push_back(brief);
  TellFleet(fleet, SM_BOSS_TEAM_INFO_SIMP_UPDATE, {.type = std::uint32_t(news), .TeamInfoSimp = brief});
}

// In and out

static void SitDown(const Team& team, const std::string& role) {
  // The role has to belong to the fleet, for his record is read without a check. His profile may
  // be missing, and then the frame is 0.
  Room fleet = team.fleet;
  const auto who = MemberOf(fleet, role);
  const auto he = FindProfile(fleet, role);
  auto& members = team.info->member;
  // Whoever finds the team empty becomes captain. The index counts up until no member has it, so a
  // number that somebody left behind is given out again before a higher one.
  TMemberInfo member{.roleid = role,
                     .rolename = who->name,
                     .level = who->role_level,
                     .militaryrank = who->military_rank,
                     .ladderscore = std::uint32_t(who->ladder_Score),
                     .iscaptain = members.empty(),
                     .warshipmedal = ShipGroupsOf(fleet, role),
                     .frameid = he ? he->FrameStdID : 0,
                     .ladder_type = ELadderType_All};
  while (FindBy(members, &TMemberInfo::index, member.index)) ++member.index;
  // Told before he is added, so this reaches the ones who were there already. He gets the whole
  // team instead, with himself in it.
  TellTeam(team, SM_BOSS_ADD_TEAM_MEMBER, {.teamid = team.info->teamid, .member = member});
  members.push_back(member);
  fleet.To(role).Send(SM_BOSS_TEAM_INFO, *team.info);
  // One member after the push means that the team has just been founded.
  TellList(team, members.size() == 1 ? TeamAdded : TeamChanged);
}
// Having a team already comes before the reasons of WhyNoHunt, and one refusal at most is sent.
static bool MayJoin(Room& room) {
  const std::uint32_t error =
      HuntersOf(room, room.role) ? std::uint32_t(eError_FleetBoss_You_AlreadyInTeam) : WhyNoHunt(room);
  if (error) Refuse(room, error);
  return !error;
}
static void Create(Room& room) {
  if (!MayJoin(room)) return;
  Hunters& hunters = room.State<Hunters>();
  // The team has to stand in the list, still empty, before its founder sits down; as its first
  // member he becomes captain.
  hunters.all.push_back({FleetOf(room), TSM_BOSS_TEAM_INFO{.teamid = Format("hunters-{0}", ++hunters.founded)}});
  SitDown(hunters.all.back(), room.role);
}
static void Join(Room& room, const TCM_BOSS_JOIN_BOSS_TEAM& ask) {
  if (!MayJoin(room)) return;
  const auto team = TeamById(room, ask.teamid);
  // A team of another fleet is refused just like one that doesn't exist.
  if (!team || team->fleet.role != FleetOf(room).role) return Refuse(room, eError_FleetBoss_TeamNotExist);
  if (team->info->member.size() >= kPlaces) return Refuse(room, eError_FleetBoss_IsFull);
  SitDown(*team, room.role);
}
static void Part(const Team& team, const std::string& role) {
  // Told while he is still in the list, so that he hears it himself.
  TellTeam(team, SM_BOSS_QUIT_TEAM_MEMBER, {.teamid = team.info->teamid, .roleid = role});
  const bool wasCaptain = Member(team, role)->iscaptain;
  auto& members = team.info->member;
  // TellList needs a captain in first place even for a team that breaks up, so the old members are
  // kept to be put back for that last message.
  const List<Ref<TMemberInfo>> before = members;
  RemoveBy(members, &TMemberInfo::roleid, role);
  // The first in the list who is among the fleet's roles. If the one who left wasn't captain, this
  // merely shows that the team can go on.
  const auto heir =
      std::ranges::find_if(members, [&](auto& one) { return team.fleet.roles().Contains(std::string(one->roleid)); });
  if (heir == members.end()) {   // nobody is left who could lead it
    members = before;
    TellList(team, TeamRemoved);
    Room fleet = team.fleet;
    // Found by its info, since the team in hand is a copy of the one in the list.
    std::erase_if(fleet.State<Hunters>().all, [&](auto& one) { return one.info == team.info; });
    return;
  }
  // The heir begins unready and moves to the front. With A as captain, B outside the roles and C
  // within them, A's leaving makes C captain, and the order becomes C, B.
  if (wasCaptain) {
    (*heir)->iscaptain = true;
    (*heir)->ready = false;
    TellTeam(team, SM_BOSS_CHANGE_CAPTAIN,
             {.teamid = team.info->teamid, .oldroleid = role, .newroleid = (*heir)->roleid});
    std::iter_swap(members.begin(), heir);
  }
  TellList(team, TeamChanged);
}
static void Quit(Room& room, const TCM_BOSS_QUIT_TEAM& ask) {
  if (const auto team = Own(room)) return Part(*team, room.role);
  room.Send(SM_BOSS_QUIT_TEAM_MEMBER, {.teamid = ask.teamid, .roleid = room.role});   // he didn't hear that he is out
}
static void Kick(Room& room, const TCM_BOSS_KICK& ask) {
  const auto team = Led(room);
  // The captain can't put himself out this way, and a role that isn't in the team is passed over;
  // neither gets an answer.
  if (team && Member(*team, ask.roleid) && ToText(ask.roleid) != room.role) Part(*team, ask.roleid);
}

// Getting ready

static void Board(const Team& team, TMemberInfo& member, std::uint32_t ship, std::uint32_t rank, bool isElite) {
  // Readiness stays as it was: whoever changes his ship while ready remains ready.
  member.warshipstdid = ship;
  member.warshiprank = rank;
  member.elite = isElite;
  TellTeam(
      team, SM_BOSS_UPDATE_WARSHIP,
      {.teamid = team.info->teamid,
       .ship = {TWARSHIPINFO{.roleid = member.roleid, .warshipstdid = ship, .warshiprank = rank, .elite = isElite}}});
}
static void SetReady(const Team& team, TMemberInfo& member, bool isReady) {
  member.ready = isReady;
  TellTeam(team, SM_BOSS_UPDATE_REDAY,
           {.teamid = team.info->teamid, .updateready = {TReadyState{.roleid = member.roleid, .ready = isReady}}});
}
static void ChangeShip(Room& room, const TCM_BOSS_CHANGE_WARSHIP& ask) {
  const auto team = Own(room);
  const auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  const auto ship = FindBy(ships, &PROTO_WARSHIP::TWarshipData::StdWarshipID, ask.shipid);
  // Own has already told him that he has no team, so this comes before the refusal about the ship.
  if (!team) return;
  if (!ship) return Refuse(room, eError_FleetBoss_NotHaveShip);
  Board(*team, *Member(*team, room.role), ask.shipid, ship->Rank, ship->Elitewarship == 1);
}
static void Ready(Room& room, const TCM_BOSS_READY& ask) {
  const auto team = Own(room);
  if (!team) return;
  const auto self = Member(*team, room.role);
  // A ship is needed for getting ready, not for taking it back.
  if (ask.ready && !self->warshipstdid) return Refuse(room, eError_Team_NotSelectShip);
  SetReady(*team, *self, ask.ready);
}

// Somebody whom nobody plays; who is there himself comes sooner.
static void Come(Room room, const std::string& id, const std::string& role, int place) {
  // The first guest comes after 2 * 3 = 6 seconds, the second after 10, the third after 14. The
  // team is carried along by its id and looked up again then, because it may have broken up
  // meanwhile.
  room.after(kMoment * float(3 + 2 * place), [=]() mutable {
    const auto team = TeamById(room, id);
    // The team may also have filled up, or he may have joined another one, since the invitation.
    if (!team || team->info->member.size() >= kPlaces || HuntersOf(room, role)) return;
    SitDown(*team, role);
    room.after(kMoment, [=]() mutable {
      // He may have been put out during these two seconds, so both team and member are looked up
      // anew.
      const auto still = TeamById(room, id);
      const auto member = still ? Member(*still, role) : nullptr;
      if (!member) return;
      const auto ships =
          RowsWhere<StdWarship>([](const StdWarship& ship) { return ship.type <= 3 && ship.level == 4; });
      Board(*still, *member, std::uint32_t(Drawn(ships)->id), 3, false);
      SetReady(*still, *member, true);
    });
  });
}
static void Invite(Room& room, const TCM_BOSS_INVITE& ask) {
  // Any member may invite, not just the captain.
  const auto team = Own(room);
  if (!team) return;
  Room fleet = team->fleet;
  const auto self = MemberOf(fleet, room.role);
  // Counts just those whom nobody plays. If one who is played and two others are asked, the two
  // come after 6 and 10 seconds. More may be asked than there are places; Come sorts that out.
  int coming = 0;
  for (const Text& role : ask.invite_role_id)
    if (!MemberOf(fleet, role))
      continue;
    else if (IsPlayed(room, role))
      room.To(role).Send(SM_BOSS_INVITE, {.teamid = team->info->teamid,
                                          .role_id = room.role,
                                          .role_name = self->name,
                                          .role_level = self->role_level,
                                          .team_name = team->info->team_name});
    else
      Come(room, team->info->teamid, role, coming++);
}

// Into battle: side by side

static bool MaySail(Room& room, const Team& team) {   // else he has been told why not
  // Gives back false so that a check can refuse and return in one step. The mate at fault is named
  // to the one who gave the order.
  const auto refuse = [&](const Text& mate, std::uint32_t error) {
    RefuseFor(room, mate, error);
    return false;
  };
  for (const auto& member : team.info->member) {
    if (!member->warshipstdid) return refuse(member->roleid, eError_Team_NotSelectShip);
    // The captain needn't be ready, since sailing is his own order, but he needs a ship and
    // mustn't be away either.
    if ((!member->ready && !member->iscaptain) || IsAway(room, member->roleid))
      return refuse(member->roleid, eError_Team_Somebody_NotReady);
  }
  const std::uint32_t why = WhyNoHunt(room);
  return !why || refuse(room.role, why);
}
static void Sail(Room& room, const TCM_BOSS_ENTER&) {
  const auto team = Led(room);
  if (!team) return;
  if (!MaySail(room, *team)) return;
  Room fleet = team->fleet;
  Mission mission = HuntOf(fleet);
  // The captain's ship becomes the mission's own, members who are played sail as mates by role,
  // and the rest are added as friends with name, ship and rank.
  for (const auto& member : team->info->member)
    if (ToText(member->roleid) == room.role)
      mission.ship = int(member->warshipstdid);
    else if (IsPlayed(room, member->roleid))
      mission.mates[member->roleid] = int(member->warshipstdid);
    else
      mission.fleets.friends.push_back(
          {.name = member->rolename, .ship = int(member->warshipstdid), .rank = int(member->warshiprank)});
  // Those whom nobody plays stay ready: Come gets them ready once, and nobody would do it for them
  // again.
  for (const auto& [role, ship] : mission.mates) SetReady(*team, *Member(*team, role), false);   // for the next one
  BeginMission(room, mission);
}

// What they say

static void Tell(Room& room) {
  // Uses HuntersOf and not Own, so that a captain without a team isn't refused at each login.
  if (const auto team = HuntersOf(room, room.role)) room.Send(SM_BOSS_TEAM_INFO, *team->info);
}
static void TellAsked(Room& room, const TCM_BOSS_TEAM_INFO&) { Tell(room); }
static void Talk(Room& room, const TCM_BOSS_CHAT& ask) {
  if (const auto team = Own(room))
    TellTeam(*team, SM_BOSS_CHAT,
             {.teamid = team->info->teamid,
              .role_id = room.role,
              .role_name = Member(*team, room.role)->rolename,
              .txt = ask.txt});
}
static void Speak(Room& room, const TCM_TEAM_VOICE& ask) {
  if (const auto team = Own(room))
    TellTeam(*team, SM_TEAM_VOICE,
             {.teamid = team->info->teamid,
              .role_id = room.role,
              .role_name = Member(*team, room.role)->rolename,
              .DataStream = ask.DataStream});
}
static void Rename(Room& room, const TCM_BOSS_CHANGE_TEAMNAME& ask) {
  const auto team = Led(room);
  if (!team) return;
  team->info->team_name = ask.New_Team_Name;
  TellTeam(*team, SM_BOSS_CHANGE_TEAMNAME, {.teamid = team->info->teamid, .New_Team_Name = ask.New_Team_Name});
}
static void LeaveWithoutFleet(Room& room) {
  // Looks each second whether he is still in the fleet for which his team was founded. Part then
  // chooses an heir or breaks the team up, just as if he had quit.
  const auto team = HuntersOf(room, room.role);
  if (team && FleetOf(room).role != team->fleet.role) Part(*team, room.role);
}

// No team has been founded yet at a start, so entries left in the kept list would name teams that
// TeamById can't find.
static void ForgetTeams(Room& room) { FleetOf(room).Kept(SM_BOSS_TEAM_INFO_SIMP).TeamInfoSimp.clear(); }

// The channel bears the team's id, so a captain gets into that of his own team alone.
const VoiceChannels kHunterVoices{[](Room& captain, const std::string& channel) {
  const auto team = HuntersOf(captain, captain.role);
  return team && team->info->teamid == channel;
}};
const Answers kHunters{{CM_BOSS_TEAM_INFO, TellAsked}, {CM_BOSS_CREAT_BOSS_TEAM, Create},
                       {CM_BOSS_JOIN_BOSS_TEAM, Join}, {CM_BOSS_QUIT_TEAM, Quit},
                       {CM_BOSS_KICK, Kick},           {CM_BOSS_CHANGE_WARSHIP, ChangeShip},
                       {CM_BOSS_READY, Ready},         {CM_BOSS_INVITE, Invite},
                       {CM_BOSS_ENTER, Sail},          {CM_BOSS_CHAT, Talk},
                       {CM_TEAM_VOICE, Speak},         {CM_BOSS_CHANGE_TEAMNAME, Rename}};
const Events kTeamsOfFleets{{EachLogin, Tell}, {EachSecond, LeaveWithoutFleet}, {EachStart, ForgetTeams}};
}
