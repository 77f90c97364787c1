// Teams for matches: captains gather, choose ships, get ready, and sail on one side. Friends whom nobody plays come
// when they are invited, choose a ship and get ready.
#include "tools/standin/servers/topics/matches/teams.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEShipLimit.h"
#include "tables/StdTeamCtrl.h"
#include "tables/StdTeamMode.h"
#include "tables/StdTeamShipLimit.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVP;

namespace standin {
// Found keeps one of these in the team, and ChangeMode looks up its row to learn whether the
// captain may change the mode. FoundTeam uses the first, CreateOpen the second, JoinAnyTeam the
// third.
enum Control { FreeMode = 1, FixedMode, MadeByServer };   // StdTeamCtrl
constexpr int kFirstTeam = 910000;                        // they number rooms of the chat, too
constexpr float kMoment = 2, kSearch = 6;                 // seconds
constexpr int kLentRank = 6;                              // of the ships that a festival lends to everybody

struct Teams {
  List<Ref<stTeam>> all;
  List<std::string> seekers;   // who look for any team
  // Only raised, even when teams go: the delayed steps find their team by its id and must not meet
  // a later one.
  int founded = 0;
};

// Delayed steps carry the id and ask here again when their time comes; null tells them that the
// team is gone.
static Ref<stTeam> TeamById(Room& room, const std::string& id) {
  return FindBy(room.State<Teams>().all, &stTeam::TeamID, id);
}
static Ref<stTeamMember> Member(const stTeam& team, const std::string& role) {
  for (const auto& member : team.Members)
    if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}
Ref<stTeam> TeamOf(Room& room, const std::string& role) {
  for (const auto& team : room.State<Teams>().all)
    if (Member(*team, role)) return team;
  return nullptr;
}
static bool IsFull(const stTeam& team) { return team.Members.size() >= team.Member_CountMax; }

static void RefuseTeam(Room& room, std::uint32_t error) { room.Send(SCM_TEAM_ERROR, {.Error = error}); }
// Who is in no team gets the same error as who isn't its captain. The refusal is sent here, so
// callers just return on null.
Ref<stTeam> OfCaptain(Room& room) {
  const auto team = TeamOf(room, room.role);
  if (team && team->Captain_RoleID.Get() == room.role) return team;
  RefuseTeam(room, PROTO_ERROR::eError_Team_OnlyCaptainCanOperate);
  return nullptr;
}
// Who comes along

static PROTO_SOCIAL_TEAM::stRole RoleOf(Room& room) {
  // Until his role info is kept, his name is empty.
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return {.RoleID = room.role, .RoleName = role ? role->Name : Text(), .SvrName = "S1", .SvrID = 1};
}
static stTeamMember NewMember(const PROTO_SOCIAL_TEAM::stRole& role) {
  return {.Role = role, .Commander = stCommander{}, .Pokemon = stPokemon{}};
}
// Somebody unplayed stays at rank 1 here; CrewOf raises him later. A played captain gets the data
// of his own ship, or kLentRank for one that he doesn't own. Ship 0 takes his ship away and leaves
// rank 1.
static void Board(Room& room, stTeamMember& member, std::uint32_t ship, std::uint32_t replaces = 0) {
  member.WarshipStdID = ship;
  member.ReplaceShipType = replaces;
  member.WarshipRank = 1;
  if (!IsPlayed(room, member.Role->RoleID)) return;
  Room his = room.To(member.Role->RoleID);
  const auto& ships = his.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  if (const auto owned = FindBy(ships, &PROTO_WARSHIP::TWarshipData::StdWarshipID, ship)) {
    member.WarshipRank = owned->Rank;
    member.IsElite = owned->Elitewarship == 1;
    member.HonorType = owned->HonorType;
    member.WarshipZoomLv = owned->ZoomLv;
    member.FightCapcity = PowerOf(his, ship);
  } else if (ship)
    member.WarshipRank = kLentRank;
}
static void TellShip(Room& room, const stTeam& team, const stTeamMember& member) {
  if (member.ReplaceShipType)   // the short message has no place for it
    return TellAll(room, team, SCM_TEAM_INFO, TSCM_TEAM_INFO{.Team = team});
  TellAll(room, team, SCM_TEAM_CHANGE_WARSHIP,
          TSCM_TEAM_CHANGE_WARSHIP{.Member_RoleID = member.Role->RoleID,
                                   .Warship_StdID = member.WarshipStdID,
                                   .Warship_Rank = member.WarshipRank,
                                   .Warship_IsElite = member.IsElite,
                                   .WarshipMedal = member.WarshipMedal,
                                   .HonorType = member.HonorType,
                                   .FightCapcity = member.FightCapcity,
                                   .KeepsakeStdID = member.KeepsakeStdID,
                                   .KeepsakeStar = member.KeepsakeStar,
                                   .WeaponSuit = member.WeaponSuit,
                                   .Commander = member.Commander,
                                   .Pokemon = member.Pokemon,
                                   .WarshipZoomLv = member.WarshipZoomLv});
}
// Only changes the mark and tells the team; whether they can sail now is for the caller to find
// out.
void SetReady(Room& room, const stTeam& team, stTeamMember& member, bool isReady) {
  member.IsReady = isReady;
  TellAll(room, team, SCM_TEAM_READY, TSCM_TEAM_READY{.Member_RoleID = member.Role->RoleID, .Is_Ready = isReady});
}

static void Welcome(Room room, const Ref<stTeam>& team) {   // into the team, and its talk
  room.Send(SCM_TEAM_INFO, {.Team = team});
  // The talk has the id of the team, and kTeamVoices compares the voice channel with the same id.
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_TEAM, {.im_room_id = team->TeamID, .social_team_id = team->TeamID});
}
static void Enlist(Room& room, const Ref<stTeam>& team, stTeamMember member) {
  // Looks for a free position from the given one upwards: with 0, 1 and 3 taken, 0 becomes 2.
  // After each step all members are compared again.
  while (std::ranges::any_of(team->Members, [&](auto& other) { return other->Position == member.Position; }))
    ++member.Position;
  // The others hear of him before he is on the list; he himself gets the whole team from Welcome,
  // which must come after the push to include him.
  TellAll(room, *team, SCM_TEAM_JOIN, TSCM_TEAM_JOIN{.Member = member});
  team->Members.push_back(member);
  const std::string role = member.Role->RoleID;
  if (IsPlayed(room, role)) Welcome(room.To(role), team);
}

// For leaving and for being kicked alike. He is taken out of the queue and the team is told while
// he is still on the list.
static void Part(Room& room, const std::string& role) {
  const auto team = TeamOf(room, role);
  if (!team) return;
  Room his = room.To(role);
  LeaveQueue(his);
  TellAll(room, *team, SCM_TEAM_QUIT, TSCM_TEAM_QUIT{.Member_RoleID = role});
  std::erase_if(team->Members, [&](auto& member) { return member->Role->RoleID.Get() == role; });
  // Only somebody who is played can become captain. If there is nobody left who is, the team goes,
  // with all who came by invitation.
  const auto next = std::ranges::find_if(team->Members, [&](auto& one) { return IsPlayed(room, one->Role->RoleID); });
  if (next == team->Members.end()) return void(std::erase(room.State<Teams>().all, team));
  if (team->Captain_RoleID.Get() != role) return;
  // The heir is the first played member on the list. Flag and captain's id change together, and
  // his ready mark is cleared, as a captain doesn't need one.
  const Text heir = (*next)->Role->RoleID;
  team->Captain_RoleID = heir;
  (*next)->IsCaptain = true;
  (*next)->IsReady = false;
  TellAll(room, *team, SCM_TEAM_CAPTAIN_SWAP,
          TSCM_TEAM_CAPTAIN_SWAP{.OldCaptain_RoleID = role, .NewCaptain_RoleID = heir});
}

// Into battle

static Row<StdTeamShipLimit> LimitsOf(const stTeam& team) {   // none: any ships will do
  // The number of members must match exactly: a row for 3 says nothing about a team of 2. So other
  // limits may hold after each joining or leaving.
  return FirstRow<StdTeamShipLimit>([&](const StdTeamShipLimit& row) {
    return row.team_mode == int(team.Team_Mode) && row.battle_mode == int(team.Match_Mode) &&
           row.member_number == int(team.Members.size()) && row.ship_limit == 1;
  });
}
// The type that he replaces goes before the type of his ship. Without a ship he counts as 0, which
// is none of the types that the limits know.
static int CountShips(const stTeam& team, int type) {
  return int(std::ranges::count_if(team.Members, [&](const auto& member) {
    const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
    return type == (member->ReplaceShipType ? int(member->ReplaceShipType) : ship ? ship->type : 0);
  }));
}
static bool FitsLimits(const stTeam& team) {
  constexpr int kTypes = 6;
  const auto limits = LimitsOf(team);
  // Without limits the loop doesn't begin and every team fits. With at least 1 and at most 2 of a
  // type, 0 or 3 ships fail.
  for (int type = 1; limits && type <= kTypes; ++type)
    if (const int count = CountShips(team, type);
        count > NumberedColumn(limits, "max_amount", type) || count < NumberedColumn(limits, "min_amount", type))
      return false;
  return true;
}
struct Obstacle {
  std::uint32_t error = 0;     // 0: they may sail
  Ref<stTeamMember> whose{};   // none: everybody's
};
// The first obstacle is the answer: members in their order, for each the ship before readiness,
// and the limits last. The captain needs no ready mark, but he must not be away.
static Obstacle WhatIsMissing(Room& room, const stTeam& team) {
  for (const auto& member : team.Members) {
    if (!member->WarshipStdID) return {PROTO_ERROR::eError_Team_NotSelectShip, member};
    if ((!member->IsReady && !member->IsCaptain) || IsAway(room, member->Role->RoleID))
      return {PROTO_ERROR::eError_Team_Somebody_NotReady, member};
  }
  return {FitsLimits(team) ? 0 : std::uint32_t(PROTO_ERROR::eError_Team_ShipLimit_Error)};
}
// The captain hears of what concerns himself or the whole team as his own error. Otherwise he is
// told who is to blame, and that member, if played, gets the error as well.
bool MaySail(Room& captain, const stTeam& team) {
  const auto [error, whose] = WhatIsMissing(captain, team);
  if (!error) return true;
  if (!whose || whose->Role->RoleID.Get() == captain.role) {
    RefuseTeam(captain, error);
    return false;
  }
  captain.Send(SCM_TEAM_MEMBER_ERROR, {.Error = error, .ErrorRole = whose->Role});
  if (IsPlayed(captain, whose->Role->RoleID)) captain.To(whose->Role->RoleID).Send(SCM_TEAM_ERROR, {.Error = error});
  return false;
}
// All stay on side 0, as a team sails together. A played member without that ship has her lent,
// and CaptainOf then takes the rank that Board gave her.
List<TeamMate> MatesOf(Room& room, const stTeam& team) {
  List<TeamMate> mates;
  for (const auto& member : team.Members) {
    const bool isPlayed = IsPlayed(room, member->Role->RoleID);
    Room his = room.To(member->Role->RoleID);
    mates.push_back({.role = member->Role->RoleID,
                     .name = member->Role->RoleName,
                     .ship = int(member->WarshipStdID),
                     .rank = int(member->WarshipRank),
                     .isPlayed = isPlayed,
                     .isLent = isPlayed && !WarshipOf(his, member->WarshipStdID)});
  }
  return mates;
}
static void SailWithTeam(Room& room, const Ref<stTeam>& team) {
  // Operations ask the members first; only the other teams go on to the queue below.
  if (team->Team_Type == ETeamType_PVE) return AskBeforeSailing(room, team);
  TellAll(room, *team, SCM_TEAM_MATCH_ENTER, TSCM_TEAM_MATCH_ENTER{.Wait_Time = 5, .Is_CanCancel = true});
  // The callback holds the team itself, not its id, so it can still walk through the members if
  // the team has been dropped from the list.
  QueueTeam(room, team->TeamID, MatesOf(room, *team), team->Match_Mode,
            [room, team]() mutable {   // they come back unready
              for (const auto& member : team->Members)
                if (IsPlayed(room, member->Role->RoleID)) SetReady(room, *team, *member, false);
            });
}
static void StartTeam(Room& room) {
  const auto team = OfCaptain(room);
  if (team && MaySail(room, *team)) SailWithTeam(room, team);
}

// Whom nobody plays

static int StarsFor(Room& room, const stTeam& team) {   // as many as his ship has, or the best that he could take
  // In JoinAnyTeam he isn't a member yet when the stranger's ship is chosen; then the best of his
  // own ships decides, and at least 1.
  const auto he = Member(team, room.role);
  if (he && he->WarshipStdID) return StarsOf(int(he->WarshipStdID));
  int best = 1;
  for (const auto& owned : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    best = std::max(best, StarsOf(int(owned->StdWarshipID)));
  return best;
}
// The team's mode is looked up among the operations. Without a row or without limits any ship is
// admitted. Otherwise the columns of her type decide: for type 3 IsForbid_3 and the levels from
// MinShipLevel_3 to MaxShipLevel_3, both included.
static bool Admits(const stTeam& team, const StdWarship& ship) {
  const auto battle = FindMetaData<StdGlobalPVE>(int(team.Team_Mode));
  const auto limits =
      battle ? FindMetaData<StdGlobalPVEShipLimit>(battle->WarshipLimitPropId) : Row<StdGlobalPVEShipLimit>();
  return !limits || (!GetProperty(*limits, Format("IsForbid_{0}", ship.type)).Get<bool>() &&
                     ship.level >= NumberedColumn(limits, "MinShipLevel_", ship.type) &&
                     ship.level <= NumberedColumn(limits, "MaxShipLevel_", ship.type));
}
static std::uint32_t ShipFor(Room& room, const stTeam& team, std::uint32_t position) {   // one that the mode takes
  constexpr int kUsual = 3;
  List<int> types{2, 1, 3, 4, 5};   // StdWarship.type
  // Turns only the first three types, so that neighbours choose differently: position 0 begins
  // with 2, 1, 3, position 1 with 1, 3, 2, position 2 with 3, 2, 1, and position 3 is like 0.
  // Types 4 and 5 stay last.
  std::rotate(types.begin(), types.begin() + position % kUsual, types.begin() + kUsual);
  const auto mode = FindMetaData<StdTeamMode>(int(team.Team_Mode));
  const auto limits = LimitsOf(team);
  for (const int type : types) {
    // A type that has reached its maximum is passed over, as one more would break FitsLimits.
    if (limits && CountShips(team, type) >= NumberedColumn(limits, "max_amount", type)) continue;
    // Goes down from the highest level and takes the first at which a ship of this type is
    // admitted; among several, one is drawn.
    for (int level = mode ? mode->max_ship_level : StarsFor(room, team); level > 0; --level) {
      const auto ships = RowsWhere<StdWarship>(
          [&](const StdWarship& ship) { return ship.type == type && ship.level == level && Admits(team, ship); });
      if (!ships.empty()) return std::uint32_t(Drawn(ships)->id);
    }
  }
  // Nothing fits. GetReady then leaves him without a ship and asks again after kMoment.
  return 0;
}
// A played captain starts by himself, through StartTeam. Here an obstacle is no error: nobody is
// told, and the team just waits.
static void SailIfAllAreReady(Room& room, const std::string& id) {   // when nobody plays the captain
  const auto team = TeamById(room, id);
  if (team && !IsPlayed(room, team->Captain_RoleID) && !WhatIsMissing(room, *team).error) SailWithTeam(room, team);
}
// Comes at least twice: without a ship he chooses one, and after kMoment he gets ready. Team and
// member are looked up each time, since he may have been kicked between.
static void GetReady(Room room, const std::string& id, const std::string& role) {
  const auto team = TeamById(room, id);
  const auto member = team ? Member(*team, role) : nullptr;
  if (!member) return;
  if (member->WarshipStdID) return SetReady(room, *team, *member, true);
  Board(room, *member, ShipFor(room, *team, member->Position));
  TellShip(room, *team, *member);
  room.after(kMoment, [=] { GetReady(room, id, role); });
}
static void Come(Room room, const std::string& id, const PROTO_FRIEND::TFriendData& he) {
  // Checked only after the wait, as the team may be full or gone by then, or he in another one.
  // From the call he takes 2 seconds to come, 4 to have a ship and 6 to be ready.
  room.after(kMoment, [=]() mutable {
    const auto team = TeamById(room, id);
    const std::string role = he.role_id;
    if (!team || IsFull(*team) || TeamOf(room, role)) return;
    Enlist(room, team, NewMember({.RoleID = he.role_id, .RoleName = he.name, .SvrName = "S1", .SvrID = 1}));
    room.after(kMoment, [=] { GetReady(room, id, role); });
  });
}
// One of a thousand, so the same one may be drawn again; Come then turns him away if he is in a
// team.
static PROTO_FRIEND::TFriendData AnyStranger() { return Stranger(std::uint32_t(gChance() % 1000)); }

static void Recruit(Room room, const std::string& id) {   // as long as the team is open to all
  // Each round calls one stranger and orders the next round. It ends when the captain closes the
  // team, or when the team is full, which closes it.
  room.after(kSearch, [=]() mutable {
    const auto team = TeamById(room, id);
    if (!team || !team->IsOpenSearchMember) return;
    // A stranger needs kMoment to come and the next look is after kSearch, so he is counted by
    // then and not more are called than fit.
    if (!IsFull(*team)) {
      Come(room, id, AnyStranger());
      return Recruit(room, id);
    }
    team->IsOpenSearchMember = false;
    TellAll(room, *team, SCM_TEAM_SEARCH_MEMBER, TSCM_TEAM_SEARCH_MEMBER{.IsOpen = false});
  });
}

// How a team comes together

static Ref<stTeam> Found(Room& room, std::uint32_t mode, Control control, stTeamMember captain) {
  // The mode may be one of StdTeamMode or an operation. An operation makes it a PVE team; the size
  // comes from the first row, else from the operation, else it is 5.
  const auto row = FindMetaData<StdTeamMode>(int(mode));
  const auto operation = FindMetaData<StdGlobalPVE>(int(mode));
  Teams& teams = room.State<Teams>();
  captain.IsCaptain = true;
  // The counter is raised first, so the first team is 910001. The captain is the first member, on
  // which JoinAnyTeam relies.
  return teams.all.emplace_back(stTeam{.TeamID = std::to_string(kFirstTeam + ++teams.founded),
                                       .Team_Type = operation ? ETeamType_PVE : ETeamType_PVP,
                                       .Team_Mode = mode,
                                       .Match_Mode = std::uint32_t(row ? row->battle_mode : 1),
                                       .Member_CountMax = std::uint32_t(row         ? row->team_number
                                                                        : operation ? operation->MaxPlayerCount
                                                                                    : 5),
                                       .Team_Ctrl_ID = std::uint32_t(control),
                                       .Captain_RoleID = captain.Role->RoleID,
                                       .Members = {captain}});
}
static std::uint32_t ModeFor(std::uint32_t match, std::uint32_t shipId) {   // of StdTeamMode; 0: none
  const auto ship = FindMetaData<StdWarship>(int(shipId));
  // The first row of that match whose levels, both ends included, take the ship. An unknown ship
  // fits no row.
  const auto mode = FirstRow<StdTeamMode>([&](const StdTeamMode& row) {
    return row.battle_mode == int(match) && ship && row.min_ship_level <= ship->level &&
           ship->level <= row.max_ship_level;
  });
  return mode ? std::uint32_t(mode->mode_id) : 0;
}
// Sends the refusal itself, so callers only have to return.
static bool MayJoin(Room& room) {
  if (!TeamOf(room, room.role)) return true;
  RefuseTeam(room, PROTO_ERROR::eError_Team_AlreadyInTeam);
  return false;
}
// The mode isn't checked here, as Create does that for its own. Ship 0 founds a team whose captain
// has yet to choose.
void FoundTeam(Room& room, std::uint32_t mode, std::uint32_t ship) {
  if (!MayJoin(room)) return;
  stTeamMember self = NewMember(RoleOf(room));
  if (ship) Board(room, self, ship);
  Welcome(room, Found(room, mode, FreeMode, self));
}
static void Create(Room& room, const TCSM_TEAMPVP_CREATE& ask) {
  if (!FindMetaData<StdTeamMode>(int(ask.Team_Mode)))
    return RefuseTeam(room, PROTO_ERROR::eError_Team_StdTeamModeNotExist);
  FoundTeam(room, ask.Team_Mode, ask.WarshipStdID);
}
static void CreateOpen(Room& room, const TCSM_TEAMPVP_CREATE_SEARCH& ask) {
  if (!MayJoin(room)) return;
  const std::uint32_t mode = ModeFor(ask.Match_Mode, ask.WarshipStdID);
  if (!mode) return RefuseTeam(room, PROTO_ERROR::eError_Team_WarshipLvUnqualified);
  stTeamMember self = NewMember(RoleOf(room));
  Board(room, self, ask.WarshipStdID);
  const auto team = Found(room, mode, FixedMode, self);
  // Set before Welcome, so that the captain sees his team as open, and before Recruit, which gives
  // up on a closed one.
  team->IsOpenSearchMember = true;
  Welcome(room, team);
  Recruit(room, team->TeamID);
}

// Takes the first open team with a free place, so the caller need not ask whether it is full.
static Ref<stTeam> OpenTeam(Room& room, std::uint32_t mode, std::uint32_t match) {   // match 0: only for that mode
  for (const auto& team : room.State<Teams>().all)
    if (team->IsOpenSearchMember && !IsFull(*team) && (match ? team->Match_Mode == match : team->Team_Mode == mode))
      return team;
  return nullptr;
}
void JoinAnyTeam(Room& room, std::uint32_t mode, std::uint32_t match, std::uint32_t ship, std::uint32_t replaces) {
  auto& seekers = room.State<Teams>().seekers;
  // He is listed once, however often he asks. The entry is what keeps the search alive until the
  // timer runs out.
  if (!seekers.Contains(room.role)) seekers.push_back(room.role);
  room.after(kSearch, [=]() mutable {
    // Nothing erased means that he has stopped the search, or that an earlier timer has used his
    // entry. He may also have joined another team meanwhile.
    if (!std::erase(room.State<Teams>().seekers, room.role) || TeamOf(room, room.role)) return;
    auto team = OpenTeam(room, mode, match);
    if (!team) {
      const auto he = AnyStranger();
      stTeamMember captain = NewMember({.RoleID = he.role_id, .RoleName = he.name, .SvrName = "S1", .SvrID = 1});
      // A stranger founds a team for him and a second one follows. ShipFor needs the team with its
      // limits, so the captain's ship is chosen only after Found.
      team = Found(room, mode, MadeByServer, captain);
      Board(room, *team->Members[0], ShipFor(room, *team, 0));
      Come(room, team->TeamID, AnyStranger());
    }
    stTeamMember self = NewMember(RoleOf(room));
    Board(room, self, ship, replaces);
    Enlist(room, team, self);
  });
}
// The client is told at once that the search is on; the team itself comes from JoinAnyTeam after
// kSearch.
static void FindTeam(Room& room, const TCSM_TEAMPVP_SEARCH_TEAM& ask) {
  if (!MayJoin(room)) return;
  const std::uint32_t mode = ModeFor(ask.Match_Mode, ask.WarshipStdID);
  if (!mode) return RefuseTeam(room, PROTO_ERROR::eError_Team_WarshipLvUnqualified);
  room.Send(SCM_TEAM_MEMBER_INFO, {.WarshipStdID = ask.WarshipStdID, .Match_Mode = ask.Match_Mode, .IsSearch = true});
  room.Send(SCM_TEAMPVP_SEARCH_TEAM, {.WarshipStdID = ask.WarshipStdID, .Match_Mode = ask.Match_Mode});
  JoinAnyTeam(room, mode, ask.Match_Mode, ask.WarshipStdID);
}
static void StopSearch(Room& room) {
  // The timer goes on, but finds no entry and does nothing.
  std::erase(room.State<Teams>().seekers, room.role);
  room.Send(SCM_TEAM_SEARCH_TEAM_CANCEL, {});
}

// Invitations

static void Invite(Room& room, const TCSM_TEAM_INVITE& ask) {
  const auto team = TeamOf(room, room.role);
  if (!team) return RefuseTeam(room, PROTO_ERROR::eError_Team_RoleNotInTeam);
  const auto& friends = room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends;
  // Each one asked is judged by himself, and a refusal doesn't stop the rest. A played captain
  // gets an invitation; a friend whom nobody plays comes without one; anybody else is passed over
  // in silence.
  for (const auto& role : ask.Target_RoleIDs) {
    if (TeamOf(room, role)) {
      RefuseTeam(room, PROTO_ERROR::eError_Team_Target_ExistingTeam);
    } else if (IsPlayed(room, role)) {
      room.To(role).Post(SCM_TEAM_INVITE, {.Inviter_Role = RoleOf(room),
                                           .TeamID = team->TeamID,
                                           .Team_Type = team->Team_Type,
                                           .TeamMode = team->Team_Mode,
                                           .MatchMode = team->Match_Mode,
                                           .Team_Name = team->Team_Name});
    } else if (const auto he = FindBy(friends, &PROTO_FRIEND::TFriendData::role_id, role)) {
      Come(room, team->TeamID, *he);
    }
  }
}
static void Join(Room& room, const Ref<stTeam>& team) {
  if (!MayJoin(room)) return;
  // No team can also mean that the inviter has left his own since he asked.
  if (!team) return RefuseTeam(room, PROTO_ERROR::eError_Team_Disbanded);
  if (IsFull(*team)) return RefuseTeam(room, PROTO_ERROR::eError_Team_TeamFull);
  Enlist(room, team, NewMember(RoleOf(room)));
}
// The team is the one in which the inviter is now, not the one from which he sent the invitation.
static void Accept(Room& room, const TCSM_TEAM_JOIN& ask) { Join(room, TeamOf(room, ask.Inviter_RoleID)); }
static void Enter(Room& room, const TCSM_TEAM_ENTER& ask) { Join(room, TeamById(room, ask.TeamID)); }
static void Decline(Room& room, const TCSM_TEAM_REFUSE& ask) {
  room.To(ask.Inviter_RoleID).Send(SCM_TEAM_REFUSE, {.Refuser_Role = RoleOf(room)});
}

// In the room

static void TellOwnTeam(Room& room) {
  if (const auto team = TeamOf(room, room.role)) Welcome(room, team);
}
static void QuitTeam(Room& room) {
  if (TeamOf(room, room.role)) return Part(room, room.role);
  room.Send(SCM_TEAM_QUIT, {.Member_RoleID = room.role});   // he didn't hear that he is out
}
static void Kick(Room& room, const TCSM_TEAM_KICK& ask) {
  const auto team = OfCaptain(room);
  // The captain can't kick himself; he leaves by QuitTeam, and Part then finds an heir.
  if (team && Member(*team, ask.Member_RoleID) && ask.Member_RoleID.Get() != room.role) Part(room, ask.Member_RoleID);
}
static void Disband(Room& room, const TCSM_TEAM_DELETE&) {
  const auto team = OfCaptain(room);
  if (!team) return;
  LeaveQueue(room);
  // `team` still holds it after it has left the list, so the members can be told afterwards.
  std::erase(room.State<Teams>().all, team);
  TellAll(room, *team, SCM_TEAM_DELETE);
}
template <bool isReady>
static void Ready(Room& room) {
  const auto team = TeamOf(room, room.role);
  if (!team) return RefuseTeam(room, PROTO_ERROR::eError_Team_RoleNotInTeam);
  const auto self = Member(*team, room.role);
  // An unready mark needs no ship, a ready one does.
  if (isReady && !self->WarshipStdID) return RefuseTeam(room, PROTO_ERROR::eError_Team_NotSelectShip);
  // The queue counts on a team that is ready, so whoever takes his mark back leaves it first.
  if (!isReady) LeaveQueue(room);
  SetReady(room, *team, *self, isReady);
  // Only the id is carried along; the team may be gone or changed when the time is up. This is
  // what sets a team without a played captain sailing.
  if (isReady) room.after(kMoment, [room, id = team->TeamID]() mutable { SailIfAllAreReady(room, id); });
}
static void ChangeShip(Room& room, const TCSM_TEAM_CHANGE_WARSHIP& ask) {
  const auto team = TeamOf(room, room.role);
  if (!team) return RefuseTeam(room, PROTO_ERROR::eError_Team_RoleNotInTeam);
  const auto ship = FindMetaData<StdWarship>(int(ask.WarshipStdID));
  const auto mode = FindMetaData<StdTeamMode>(int(team->Team_Mode));
  if (!ship) return RefuseTeam(room, PROTO_ERROR::eError_Team_WarshipIsNull);
  // Both ends are allowed. A mode without a row in StdTeamMode, such as an operation, sets no
  // levels here.
  if (mode && (ship->level < mode->min_ship_level || ship->level > mode->max_ship_level))
    return RefuseTeam(room, PROTO_ERROR::eError_Team_WarshipLvUnqualified);
  const auto self = Member(*team, room.role);
  // Noted before Board writes over it.
  const bool replaced = self->ReplaceShipType;
  Board(room, *self, ask.WarshipStdID, ask.ReplaceShipType);
  // The short message can't say that a replacement has ended, so the whole team is sent, as
  // TellShip does when one begins.
  if (replaced && !ask.ReplaceShipType) return TellAll(room, *team, SCM_TEAM_INFO, TSCM_TEAM_INFO{.Team = team});
  TellShip(room, *team, *self);
}
static void ChangeMode(Room& room, const TCSM_TEAM_CHANGE_MODE& ask) {
  const auto team = OfCaptain(room);
  const auto mode = FindMetaData<StdTeamMode>(int(ask.Team_Mode));
  if (!team) return;
  const auto control = FindMetaData<StdTeamCtrl>(int(team->Team_Ctrl_ID));
  // The row of the team's control must allow the change, and the new mode must be in StdTeamMode.
  if (!mode || !control || !control->CanCTeamMode) return RefuseTeam(room, PROTO_ERROR::eError_Team_NotHaveCtrl);
  // The place in the queue was for the old mode.
  LeaveQueue(room);
  team->Team_Mode = ask.Team_Mode;
  team->Match_Mode = std::uint32_t(mode->battle_mode);
  TellAll(room, *team, SCM_TEAM_CHANGE_MODE, TSCM_TEAM_CHANGE_MODE{.New_Team_Mode = ask.Team_Mode});
  for (const auto& member : team->Members)   // they were ready for another one
    if (member->IsReady && IsPlayed(room, member->Role->RoleID)) SetReady(room, *team, *member, false);
  for (const auto& member : team->Members) {   // who can't take his ship along chooses another one
    const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
    // With levels 5 to 7 in the new mode, a ship of level 5 stays and one of level 8 is given up.
    // Who has no ship yet is left alone.
    if (!ship || (ship->level >= mode->min_ship_level && ship->level <= mode->max_ship_level)) continue;
    Board(room, *member, 0);
    TellShip(room, *team, *member);
    SetReady(room, *team, *member, false);
    // Nobody would choose for him, so GetReady does it at once, without the wait that it has
    // elsewhere.
    if (const std::string role = member->Role->RoleID; !IsPlayed(room, role)) GetReady(room, team->TeamID, role);
  }
}
static void HandOver(Room& room, const TCSM_TEAM_CAPTAIN_SWAP& ask) {
  const auto team = OfCaptain(room);
  const auto heir = team ? Member(*team, ask.NewCaptain_RoleID) : nullptr;
  // Somebody unplayed can't lead, just as in Part; such a request gets no answer.
  if (!heir || !IsPlayed(room, ask.NewCaptain_RoleID)) return;
  // The old flag goes first: if he names himself, he is still captain in the end. WhatIsMissing
  // reads the flags and OfCaptain the id, so all three have to agree.
  Member(*team, room.role)->IsCaptain = false;
  heir->IsCaptain = true;
  team->Captain_RoleID = ask.NewCaptain_RoleID;
  TellAll(room, *team, SCM_TEAM_CAPTAIN_SWAP,
          TSCM_TEAM_CAPTAIN_SWAP{.OldCaptain_RoleID = room.role, .NewCaptain_RoleID = ask.NewCaptain_RoleID});
}
static void OpenToAll(Room& room, const TCSM_TEAM_SEARCH_MEMBER& ask) {
  const auto team = OfCaptain(room);
  if (!team) return;
  if (ask.IsOpen && IsFull(*team)) return RefuseTeam(room, PROTO_ERROR::eError_Team_TeamFull);
  // Noted before the mark changes. Opening a team that is open already must not begin a second
  // Recruit, which would call twice as many strangers.
  const bool isNew = ask.IsOpen && !team->IsOpenSearchMember;
  team->IsOpenSearchMember = ask.IsOpen;
  TellAll(room, *team, SCM_TEAM_SEARCH_MEMBER, TSCM_TEAM_SEARCH_MEMBER{.IsOpen = ask.IsOpen});
  if (isNew) Recruit(room, team->TeamID);
}
static void Rename(Room& room, const TCSM_TEAM_CHANGE_TEAMNAME& ask) {
  const auto team = OfCaptain(room);
  if (!team) return;
  team->Team_Name = ask.New_Team_Name;
  TellAll(room, *team, SCM_TEAM_CHANGE_TEAMNAME, TSCM_TEAM_CHANGE_TEAMNAME{.New_Team_Name = ask.New_Team_Name});
}
static void Talk(Room& room, const TCSM_TEAM_CHAT& ask) {
  if (const auto team = TeamOf(room, room.role))
    TellAll(room, *team, SCM_TEAM_CHAT, TSCM_TEAM_CHAT{.Chat_Role = RoleOf(room), .Chat_Text = ask.Chat_Text});
}
static void Speak(Room& room, const TCSM_TEAM_VOICE& ask) {
  if (const auto team = TeamOf(room, room.role))
    TellAll(room, *team, SCM_TEAM_VOICE, TSCM_TEAM_VOICE{.Role = RoleOf(room), .DataStream = ask.DataStream});
}
// Goes to all roles that the room names, not only to the team.
static void Call(Room& room, const TCSM_TEAM_CHAT_INVITE& ask) {
  room.SendAll(room.roles(), SCM_TEAM_CHAT_INVITE, {.Role = RoleOf(room), .Chat_TeamInfo = ask.Chat_TeamInfo});
}
// Doesn't ask for the captain: any member may call the search off.
static void CancelSearch(Room& room) { LeaveQueue(room); }
static void Servers(Room& room) { room.Send(SCM_TEAM_MATCH_SVR_LIST, {}); }

// He may speak in the channel of the team that he is in now; after leaving it he no longer passes.
const VoiceChannels kTeamVoices{[](Room& captain, const std::string& channel) {
  const auto team = TeamOf(captain, captain.role);
  return team && team->TeamID == channel;
}};
const Answers kTeams{{CSM_TEAMPVP_CREATE, Create},
                     {CSM_TEAMPVP_CREATE_SEARCH, CreateOpen},
                     {CSM_TEAMPVP_SEARCH_TEAM, FindTeam},
                     {CSM_TEAM_SEARCH_TEAM_CANCEL, StopSearch},
                     {CSM_TEAM_INFO, TellOwnTeam},
                     {CSM_TEAM_INVITE, Invite},
                     {CSM_TEAM_JOIN, Accept},
                     {CSM_TEAM_ENTER, Enter},
                     {CSM_TEAM_REFUSE, Decline},
                     {CSM_TEAM_QUIT, QuitTeam},
                     {CSM_TEAM_KICK, Kick},
                     {CSM_TEAM_DELETE, Disband},
                     {CSM_TEAM_READY, Ready<true>},
                     {CSM_TEAM_UNREADY, Ready<false>},
                     {CSM_TEAM_CHANGE_WARSHIP, ChangeShip},
                     {CSM_TEAM_CHANGE_MODE, ChangeMode},
                     {CSM_TEAM_CAPTAIN_SWAP, HandOver},
                     {CSM_TEAM_SEARCH_MEMBER, OpenToAll},
                     {CSM_TEAM_CHANGE_TEAMNAME, Rename},
                     {CSM_TEAM_CHAT, Talk},
                     {CSM_TEAM_VOICE, Speak},
                     {CSM_TEAM_CHAT_INVITE, Call},
                     {CSM_TEAM_MATCH_ENTER, StartTeam},
                     {CSM_TEAM_MATCH_CANCEL, CancelSearch},
                     {CSM_TEAM_MATCH_SVR_LIST, Servers}};
// A team outlives its members' connections here, so whoever logs in gets his own again, with its
// talk. If he has none, nothing is sent.
const Event kTeamAtLogin{EachLogin, TellOwnTeam};
}
