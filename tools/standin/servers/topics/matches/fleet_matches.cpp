// A fleet's team for the peak battle lies in the fleet's own room. Rounds begin for all fleets at once; whoever is
// ready then sails against another fleet.
#include "data/global/records.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::fleet_matches {
using namespace PROTO_SOCIAL_ESPORTS;
using PROTO_SOCIAL_ESPORTS::stRole;
using PROTO_SOCIAL_ESPORTS::stTeamMember;

// Rounds start at multiples of this in the room's time, so they fall together for all fleets.
constexpr std::int64_t kRound = 1800;   // seconds
// The most members a team can hold, and the fewest ships that Fight gives each side.
constexpr std::size_t kSeats = 10, kAtLeast = 5;
constexpr float kMoment = 2;

// Who is there

static stRole RoleOf(const Text& role, const Text& name) {
  return {.RoleID = role, .RoleName = name, .SvrID = 1, .SvrName = "S1", .IsOnline = true};
}
// For each round the fleet's members whom the computer plays come anew; whom clients play is asked again.
static void Gather(Room& fleet, TSCM_ESPORT_FLEET_INFO& team) {
  // These limits hold back only the members whom the computer plays. Players who stayed count
  // towards them, but are never dropped for them.
  constexpr std::size_t kWait = 8, kSit = 5;
  // Gone is also everyone whom the computer plays, even if he is still in the fleet. Those are
  // added afresh below from the members now online, so nobody is listed twice.
  const auto isGone = [&](const Ref<stRole>& role) {
    return !IsPlayed(fleet, role->RoleID) || !MemberOf(fleet, role->RoleID);
  };
  std::erase_if(team.Roles, isGone);
  std::erase_if(team.Members, [&](const auto& member) { return isGone(member->Role); });
  // Only players are left at this point, so they alone must say again that they are ready. The
  // computer's members come in ready.
  for (const auto& member : team.Members) member->IsReady = false;
  for (const auto& member : InfoOf(fleet).member) {
    if (!member->is_online || IsPlayed(fleet, member->role_id)) continue;
    const stRole role = RoleOf(member->role_id, member->name);
    if (team.Roles.size() < kWait) team.Roles.push_back(role);
    if (team.Members.size() < kSit) team.Members.push_back(stTeamMember{.Role = role, .IsReady = true});
  }
  // The next multiple of 1800 that lies after now: at 3599 the round starts at 3600, and at 3600
  // it starts at 5400. The new start is thus always ahead, which keeps BeginRound from taking the
  // same round twice.
  team.Rounds = {stRound{.StartTime = std::uint32_t((fleet.time() / kRound + 1) * kRound), .IsRun = true}};
}
// An empty list of rounds marks a team that nobody has opened yet. Gather fills that list, so the
// first score and the first members are set just once.
static TSCM_ESPORT_FLEET_INFO& TeamOf(Room& fleet) {
  constexpr std::uint32_t kFirstScore = 1200;
  auto& team = fleet.Kept(SCM_ESPORT_FLEET_INFO);
  if (team.Rounds.empty()) {
    team.FleetID = fleet.role;
    team.Score = kFirstScore;
    Gather(fleet, team);
  }
  return team;
}
// Hands out the shared member and not a copy, so what callers change through it changes the team.
// Null if he has no seat.
static Ref<stTeamMember> SeatOf(Room& fleet, const std::string& role) {
  for (const auto& member : TeamOf(fleet).Members)
    if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}
static void TellWaiting(Room& fleet, auto command, const auto& body) {
  // Walks over a copy of the list, so a change to the list while sending can't upset the loop.
  // Only those who wait are told; a seat in the team alone isn't enough.
  for (const auto& role : List<Ref<stRole>>(TeamOf(fleet).Roles))
    if (IsPlayed(fleet, role->RoleID)) fleet.To(role->RoleID).Send(command, body);
}
static void TellChange(Room& fleet, const Ref<stTeamMember>& member) {
  TellWaiting(fleet, SCM_ESPORT_FLEET_TEAM_UPDATE, TSCM_ESPORT_FLEET_TEAM_UPDATE{.Members = {member}});
}
static void TellTeam(Room& room) {
  Room fleet = FleetOf(room);
  if (IsInFleet(room)) room.Send(SCM_ESPORT_FLEET_INFO, TeamOf(fleet));
}

// In and out

struct Talks {
  // An empty string marks a fleet that has no talk yet. Wait takes a reference to the entry and
  // fills it in place.
  std::map<std::string, std::string> all;   // by fleet
};
static void Wait(Room& room) {
  if (!IsInFleet(room)) return room.Send(SCM_ESPORTS_ERROR, {.Error = PROTO_ERROR::eError_GlobalRoom_NoFleet});
  Room fleet = FleetOf(room);
  std::string& talk = room.State<Talks>().all[fleet.role];
  if (talk.empty()) talk = NewTalk(room);
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_ESPORTS, {.im_room_id = talk});
  // Someone who waits already still gets the id of the talk, but isn't listed or announced again.
  if (FindBy(TeamOf(fleet).Roles, &stRole::RoleID, room.role)) return;
  const stRole self = RoleOf(room.role, NameOf(room));
  // The others are told before he is added, so he gets no message about himself.
  TellWaiting(fleet, SCM_ESPORT_FLEET_LIST_APPEND, TSCM_ESPORT_FLEET_LIST_APPEND{.Role = self});
  TeamOf(fleet).Roles.push_back(self);
}
static void Go(Room& room) {
  Room fleet = FleetOf(room);
  // He is off the list before the others are told, so he isn't among them. A second call finds
  // nothing to remove and stays silent. His seat in the team is untouched.
  if (!IsInFleet(room) || !RemoveBy(TeamOf(fleet).Roles, &stRole::RoleID, room.role)) return;
  TellWaiting(fleet, SCM_ESPORT_FLEET_LIST_REMOVE, TSCM_ESPORT_FLEET_LIST_REMOVE{.RoleID = room.role});
}
// The seat must be a reference of the caller's own and not the element inside the list: it is
// erased first and read afterwards.
static void Vacate(Room& fleet, const Ref<stTeamMember>& seat) {
  std::erase(TeamOf(fleet).Members, seat);
  TellWaiting(fleet, SCM_ESPORT_FLEET_TEAM_REMOVE, TSCM_ESPORT_FLEET_TEAM_REMOVE{.RoleID = seat->Role->RoleID});
}
static void Join(Room& room) {   // the first player leads the team
  if (!IsInFleet(room)) return room.Send(SCM_ESPORTS_ERROR, {.Error = PROTO_ERROR::eError_GlobalRoom_NoFleet});
  Room fleet = FleetOf(room);
  auto& members = TeamOf(fleet).Members;
  // Asking twice doesn't give him a second seat.
  if (SeatOf(fleet, room.role)) return;
  // In a full team a player takes the place of the first member whom the computer plays. Only when
  // players hold all ten seats is he refused.
  const auto other =
      std::ranges::find_if(members, [&](const auto& member) { return !IsPlayed(fleet, member->Role->RoleID); });
  if (members.size() >= kSeats && other == members.end())
    return room.Send(SCM_ESPORTS_ERROR, {.Error = PROTO_ERROR::eError_ESports_CampPosFull});
  // Copied into a reference of its own, because Vacate erases the element that the iterator points
  // to.
  if (members.size() >= kSeats) Vacate(fleet, Ref<stTeamMember>(*other));
  // Looked up after Vacate, so if the one who made room was captain, the newcomer leads.
  const bool leads = std::ranges::none_of(members, &stTeamMember::IsCaptain);
  const stTeamMember self{.Role = RoleOf(room.role, NameOf(room)), .IsCaptain = leads};
  members.push_back(self);
  TellWaiting(fleet, SCM_ESPORT_FLEET_TEAM_APPEND, TSCM_ESPORT_FLEET_TEAM_APPEND{.Member = self});
  // If he leads and the first member is the computer's, that one soon asks him for the lead. In a
  // team that was empty the first member is himself, and nobody asks.
  if (leads && !IsPlayed(fleet, members[0]->Role->RoleID))
    room.after(kMoment, [room, fleet, wants = members[0]->Role]() mutable {
      // The role was captured beforehand, since the list may look different after two seconds. He
      // is asked only if he still has his seat.
      if (SeatOf(fleet, room.role)) room.Send(SCM_ESPORT_FLEET_CAPTAIN_APPLY, {.Role = wants});
    });
}
// One pass takes the lead from the old captain and gives it to the heir, so one captain remains.
// Only members whose mark really changes are announced.
static void MakeCaptain(Room& fleet, const Ref<stTeamMember>& heir) {
  for (const auto& member : TeamOf(fleet).Members) {
    const bool leads = member == heir;
    if (std::exchange(member->IsCaptain, leads) != leads) TellChange(fleet, member);
  }
}
static void Leave(Room& room) {
  Room fleet = FleetOf(room);
  const auto self = SeatOf(fleet, room.role);
  if (!self) return;
  // He goes first, so the search for an heir can't find him again.
  Vacate(fleet, self);
  // The lead passes to the first remaining player in the order of the list. If only the computer's
  // members are left, nobody leads, and the next player to join does.
  for (const auto& member : TeamOf(fleet).Members)
    if (self->IsCaptain && IsPlayed(fleet, member->Role->RoleID)) return MakeCaptain(fleet, member);
}
// A template, so that both forms fit into the table of answers and Forget can use one too.
template <bool isReady>
static void SetReady(Room& room) {
  Room fleet = FleetOf(room);
  const auto self = SeatOf(fleet, room.role);
  if (!self) return;
  self->IsReady = isReady;
  TellChange(fleet, self);
}
static void AskToLead(Room& room) {
  Room fleet = FleetOf(room);
  const auto captain = FindBy(TeamOf(fleet).Members, &stTeamMember::IsCaptain, true);
  // A captain at his client decides for himself, and his consent comes back through LetLead. With
  // no captain, or one of the computer's, the timer below settles it.
  if (captain && IsPlayed(fleet, captain->Role->RoleID))
    return fleet.To(captain->Role->RoleID)
        .Send(SCM_ESPORT_FLEET_CAPTAIN_APPLY, {.Role = RoleOf(room.role, NameOf(room))});
  room.after(kMoment, [room, fleet]() mutable {   // the computer's captains like to let him
    // The seat is looked up when the time has passed, as he may have left the team meanwhile.
    if (const auto self = SeatOf(fleet, room.role)) MakeCaptain(fleet, self);
  });
}
static void LetLead(Room& room, const TCSM_ESPORT_FLEET_TEAM_CAPTAIN_AGREE& ask) {
  Room fleet = FleetOf(room);
  const auto self = SeatOf(fleet, room.role), heir = SeatOf(fleet, ask.RoleID);
  // Only the present captain can hand over the lead, and only to someone with a seat. Any other
  // request is dropped without an answer.
  if (self && self->IsCaptain && heir) MakeCaptain(fleet, heir);
}

// Matches

static int ShipOf(Room& captain) {   // that he sailed last, or else his best; 0: he has none
  const auto& log = captain.Kept(PROTO_WARSHIP::SM_COLLECTION_INFO).WarshipReportLog;
  // Goes through the log from its end and skips ships that he no longer has.
  for (auto battle = log.rbegin(); battle != log.rend(); ++battle)
    if (WarshipOf(captain, (*battle)->WarshipStdId)) return int((*battle)->WarshipStdId);
  // Pairs compare by power first and by ship id when the power is equal. Without any ship the pair
  // stays {0, 0}, which gives the 0 that SideOf takes for no ship.
  std::pair<std::uint32_t, int> best;
  for (const auto& ship : captain.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    best = std::max(best, {PowerOf(captain, ship->StdWarshipID), int(ship->StdWarshipID)});
  return best.second;
}

namespace {
struct Side {
  std::string name;                    // of the fleet
  std::optional<Room> fleet;           // none: nobody plays there
  std::map<std::string, int> played;   // captains at their clients, with their ships
  List<std::string> others;            // names of those whom the computer plays
  std::size_t Size() const { return played.size() + others.size(); }
};
}
// Takes the team as it stands now. Left out are those who aren't ready, those who have left the
// fleet, and players who have no ship or aren't free.
static Side SideOf(Room fleet) {
  Side side{.name = InfoOf(fleet).name, .fleet = fleet};
  for (const auto& member : TeamOf(fleet).Members) {
    const std::string role = member->Role->RoleID;
    Room captain = fleet.To(role);
    if (!member->IsReady || !MemberOf(fleet, role)) continue;
    if (!IsPlayed(fleet, role))
      side.others.push_back(member->Role->RoleName);
    else if (const int ship = ShipOf(captain); ship && IsFree(captain))
      side.played[role] = ship;
  }
  return side;
}
static Side Strangers() {
  const auto number = std::uint32_t(gChance() % 1000);
  // No fleet is set, so EndMatch passes this side over and Fight doesn't let its ten names enlarge
  // the battle.
  Side side{.name = NameOfFleet(number % 9)};
  for (std::uint32_t i = 0; i < kSeats; ++i) side.others.push_back(Stranger(number + i * 7).name);
  return side;
}

// Winning adds 30 points and losing takes none. The side may belong to strangers, who have no team
// to reward.
static void EndMatch(const Side& side, bool hasWon) {
  constexpr std::uint32_t kForWinning = 30;
  if (!side.fleet) return;
  Room fleet = *side.fleet;
  auto& team = TeamOf(fleet);
  const std::uint32_t gain = hasWon ? kForWinning : 0;
  team.Score += gain;
  TellWaiting(fleet, SCM_ESPORT_FLEET_INFO, team);
  TellWaiting(fleet, SCM_ESPORT_FLEET_BYE,
              TSCM_ESPORT_FLEET_BYE{.FleetID = team.FleetID, .Score = team.Score, .AddScore = gain});
}
// Ships of the same type and stars meet. The computer sails those that are still missing.
static void Fight(const Side& one, const Side& other) {
  // A fleet of 3 against one of 7 gives 7 places, and a fleet of 3 against strangers gives 5. As
  // no fleet's size exceeds it, every player has a place in the list of models.
  const std::size_t places = std::max({kAtLeast, one.Size(), other.fleet ? other.Size() : 0});
  List<TeamMate> captains;
  List<int> models(places);
  int stars = 1;
  for (const Side* side : {&one, &other}) {
    // Counting starts anew for each side, so both share the same models. Where two players meet at
    // one place, the ship of the first side sets the model; the other side fills only places still
    // at 0.
    std::size_t place = 0;
    for (const auto& [role, ship] : side->played) {
      captains.push_back({.role = role, .ship = ship, .side = side == &other});
      stars = std::max(stars, StarsOf(ship));
      if (int& model = models[place++]; !model) model = ship;
    }
  }
  Mission mission{.mode = WARSHIP::emBattleType_FightDeath, .kind = PROTO_BATTLE_MANAGER::EMatch_Type_ESports};
  const List<Pair> pairs = Muster(gChance, models, stars);
  for (const int number : {0, 1}) {
    const Side& side = number ? other : one;
    // The first places of a side belong to its players, who are passed on as captains. The
    // computer's sailors take the rest.
    for (std::size_t i = side.played.size(); i < places; ++i) {
      Sailor sailor = pairs[i].sailors[number];
      // With 2 players and 3 others, places 2 to 4 take the names 0 to 2. Further places keep the
      // name that came with the pair.
      if (const std::size_t he = i - side.played.size(); he < side.others.size()) sailor.name = side.others[he];
      sailor.fleet = side.name;
      (number ? mission.fleets.enemies : mission.fleets.friends).push_back(sailor);
    }
  }
  // The first side must have a fleet and at least one player. BeginRound sees to that, and since
  // that side is walked through first above, captains[0] is one of its own.
  Room first = one.fleet->To(captains[0].role);
  // Both sides are captured by value, since the battle outlasts the list in BeginRound. If the
  // winner is neither 1 nor 2, both count as not having won.
  BeginMission(first, captains, mission).onEnd.push_back([one, other](int winner) {
    EndMatch(one, winner == 1);
    EndMatch(other, winner == 2);
  });
}
// Runs each second and finds the fleets through the players' rooms. The map keeps each fleet once,
// however many of its members there are.
static void BeginRound(Room& anyone) {
  std::map<std::string, Room> fleets;
  for (const std::string& role : anyone.roles())
    if (Room captain = anyone.To(role); IsInFleet(captain)) fleets.emplace(FleetOf(captain).role, FleetOf(captain));
  List<Side> sides;
  for (auto& [id, fleet] : fleets) {
    auto& team = fleet.Kept(SCM_ESPORT_FLEET_INFO);
    // Read directly and not through TeamOf, which would open a team for every fleet. One that was
    // never opened has no rounds and is skipped.
    if (team.Rounds.empty() || team.Rounds[0]->StartTime > fleet.time()) continue;
    // This must come before Gather, which takes back the players' readiness and replaces the
    // computer's members. A fleet without a ready player doesn't sail, but still moves on to its
    // next round.
    if (const Side side = SideOf(fleet); !side.played.empty()) sides.push_back(side);
    Gather(fleet, team);
    TellWaiting(fleet, SCM_ESPORT_FLEET_INFO, team);
  }
  // Sides meet in the order of the fleets' ids. Of three, the first two fight each other and the
  // third gets strangers.
  for (std::size_t i = 0; i < sides.size(); i += 2) Fight(sides[i], i + 1 < sides.size() ? sides[i + 1] : Strangers());
}
static void Forget(Room& room) {   // his client is gone
  if (IsInFleet(room)) {
    // He no longer waits, but keeps his seat. Since he isn't ready any more, SideOf leaves him out
    // until he says so again.
    Go(room);
    SetReady<false>(room);
  }
}

const Answers kFleetMatches{{CSM_ESPORT_FLEET_INFO, TellTeam},
                            {CSM_ESPORT_FLEET_JOIN, Wait},
                            {CSM_ESPORT_FLEET_QUIT, Go},
                            {CSM_ESPORT_FLEET_TEAM_JOIN, Join},
                            {CSM_ESPORT_FLEET_TEAM_QUIT, Leave},
                            {CSM_ESPORT_FLEET_TEAM_READY, SetReady<true>},
                            {CSM_ESPORT_FLEET_TEAM_UN_READY, SetReady<false>},
                            {CSM_ESPORT_FLEET_TEAM_CAPTAIN_APPLY, AskToLead},
                            {CSM_ESPORT_FLEET_TEAM_CAPTAIN_AGREE, LetLead}};
const Events kRounds{{SharedSecond, BeginRound}, {EachStart, Forget}};
}
