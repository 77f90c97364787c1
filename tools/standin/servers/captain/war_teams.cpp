// The captain's own teams in the war on the world map, and what he orders them to do.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGWarship.h"
#include "tools/standin/servers/captain/war.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin {
// Falls back to an empty name while the captain has no role info. The same record is used for his
// teams, for the owner of a grid and for both sides of a report, so it is built afresh on each
// call.
TSLGWarRole WarRoleOf(Room& captain) {
  const auto& role = captain.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto& fleet = captain.Said(PROTO_CLIENT_FLEET::SM_FLEET_INFO);
  return {.RoleID = captain.role,
          .Name = role ? role->Name : Text(""),
          .FleetID = fleet.fleetid.Get(),
          .FleetName = fleet.name.Get(),
          .CountryID = CountryOf(captain)};
}

// A map team of a captain bears his number and the team's: "captain-1000001-3".
static std::string MapTeamOf(Room& captain, const TSLGWarTeam& team) {
  return Format("captain-{0}-{1}", captain.role, team.TeamID);
}
std::string CaptainOfMapTeam(const std::string& id) {
  // Cuts out what stands between the prefix and the last dash. In "captain-1000001-3" the last
  // dash is at 15 and the prefix is 8 long, so 7 characters remain: "1000001". An id without the
  // prefix gives an empty string, which TellMapTeam takes to mean that no captain owns it.
  constexpr std::string_view kBegin = "captain-";
  return id.starts_with(kBegin) ? id.substr(kBegin.size(), id.rfind('-') - kBegin.size()) : "";
}

static Ref<TSLGWarWarship> InTeam(std::uint32_t place, std::uint32_t ship, std::uint32_t rank) {
  // A ship without a row gets 0 for both its present and its full strength. With a row it starts
  // whole, at Value_2.
  const auto row = GetMetaData<StdSLGWarship>(int(ship), false);
  const std::uint32_t most = row ? std::uint32_t(row->Value_2) : 0;
  return TSLGWarWarship{.Index = place, .WarshipStdId = ship, .WarshipRank = rank, .CurHp = most, .MaxHp = most};
}

// Five: his ships, six to a team as far as they go; one of them is damaged.
static List<Ref<TSLGWarTeam>>& Teams(Room& captain) {
  constexpr std::size_t kTeams = 5, kShips = 5;
  // The list lives in the captain's stored answer and is handed out by reference, so what March
  // and ArriveForCaptain change in a team stays. It is filled on first use; clearing it would
  // build the teams anew and lose their marches.
  auto& teams = captain.Said(SCM_SLGWAR_TEAM_LIST).SLGWarTeam;
  if (!teams.empty()) return teams;
  List<std::uint32_t> commanders;
  for (const auto& member : captain.Said(PROTO_MEMBER::SM_MEMBER_LIST).members)
    if (GetMetaData<StdSLGCommander>(int(member->std_id), false)) commanders.push_back(member->std_id);
  const auto& ships = captain.Said(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  for (std::size_t i = 0; i < kTeams; ++i) {
    // Teams are numbered from 1. One without a commander left gets 0, and a captain of country 0
    // starts from the capital of country 1. MapTeamID stays unset until the first march.
    TSLGWarTeam team{.TeamID = Format("{0}", i + 1),
                     .RoleInfo = WarRoleOf(captain),
                     .CommandID = i < commanders.size() ? commanders[i] : 0,
                     .GridID = CapitalOf(std::max(CountryOf(captain), 1u))};
    // Team i takes the ships from i * 5 on: with 7 ships the first team has five, the second two
    // and the others none.
    for (std::size_t place = 0; place < kShips && i * kShips + place < ships.size(); ++place) {
      const auto& ship = ships[i * kShips + place];
      // A ship unknown to the war table is left out but keeps its place number, so Index can have
      // gaps and need not match the position in WarshipList.
      if (GetMetaData<StdSLGWarship>(int(ship->StdWarshipID), false))
        team.WarshipList.push_back(InTeam(std::uint32_t(place), ship->StdWarshipID, ship->Rank));
    }
    teams.push_back(std::move(team));
  }
  if (!teams[1]->WarshipList.empty()) teams[1]->WarshipList[0]->CurHp /= 2;
  return teams;
}

static void TellTeams(Room& captain) { captain.Send(SCM_SLGWAR_TEAM_LIST, {.SLGWarTeam = Teams(captain)}); }
static void TellTeam(Room& captain, const Ref<TSLGWarTeam>& team) {
  captain.Send(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team});
}
// Besides who he is, the client gets the number of orders given since NewDay last set it to 0.
static void TellRole(Room& captain) {
  captain.Send(SCM_SLGWAR_ROLE_INFO,
               {.BaseInfo = WarRoleOf(captain), .ActionNum = std::uint32_t(captain.Number("war orders"))});
}

// The team must have its MapTeamID before SetOut, because ArriveForCaptain finds it again by that
// id alone. GridID stays at the starting point until the team arrives.
static void March(Room& captain, const Ref<TSLGWarTeam>& team, std::uint32_t to, WarAction action) {
  Room war = WarOf(captain);
  const auto& role = captain.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  team->Status = kMoves, team->Action = action;
  team->MapTeamID = MapTeamOf(captain, *team);
  TellTeam(captain, team);
  SetOut(war, team->MapTeamID, team->GridID, to, CountryOf(captain), action, role ? role->Name : Text(""), 1);
}

static void Order(Room& captain, const List<Text>& ids, std::uint32_t grid, WarAction action) {
  Room war = WarOf(captain);
  const TGridInfo goal = GridOf(war, grid);
  const bool isOurs = goal.CountryID == CountryOf(captain);
  // The conditional spans the whole test: an attack is refused on a grid of his own country, on a
  // protected one or on one of type 1; any other order is refused outside his own country.
  if (action == kAttack ? isOurs || IsProtected(war, goal) || goal.Type == 1 : !isOurs)
    return RefuseWar(captain, PROTO_ERROR::eError_Warship_ParameteError);
  // Ids that match no team are passed over, and so are teams already on the move, while the rest
  // still march.
  for (const Text& id : ids)
    if (const auto team = FindBy(Teams(captain), &TSLGWarTeam::TeamID, id); team && team->Status != kMoves)
      March(captain, team, grid, action);
  // Counts orders and not teams: three teams sent at once add 1.
  ++captain.Number("war orders");
  captain.Send(SCM_SLGWAR_ROLE_UPDATE,
               {.BaseInfo = WarRoleOf(captain), .ActionNum = std::uint32_t(captain.Number("war orders"))});
}
static void Attack(Room& captain, const TCSM_SLGWAR_TEAM_ATTACK& ask) {
  Order(captain, ask.TeamID, ask.TarGridID, kAttack);
}
static void Station(Room& captain, const TCSM_SLGWAR_TEAM_STATIONED& ask) {
  Order(captain, ask.TeamID, ask.TarGridID, kStation);
}

// Needs the grid as it was before the conquest, for the defender is read from it; afterwards owner
// and country are the victor's.
static void Report(Room& captain, const TGridInfo& fallen, const TSLGWarRole& victor) {
  Room war = WarOf(captain);
  const TFightRecord record{
      .Attacker = TFightRole{.RoleName = victor.Name, .RoleID = victor.RoleID, .SLGCountryID = victor.CountryID},
      .Defender =
          TFightRole{.RoleName = fallen.Owner->Name, .RoleID = fallen.Owner->RoleID, .SLGCountryID = fallen.CountryID},
      .FightID = Format("fight-{0}", ++war.Number("fights")),
      .time = std::uint32_t(war.time()),
      .GridID = fallen.GridID,
      .Winner = 1,
      .FightType = 4};
  // Kept in the stored list as well as sent, so that TellReports can give the whole list later.
  captain.Said(SCM_SLGWAR_FIGHT_RECORD_LIST).FightRecords.push_back(record);
  captain.Send(SCM_SLGWAR_FIGHT_RECORD_APPEND, {.FightRecord = record});
}

void ArriveForCaptain(Room& war, const TMovingTeamDetail& march) {
  Room captain = war.To(CaptainOfMapTeam(march.MapTeamID));
  const auto team = FindBy(Teams(captain), &TSLGWarTeam::MapTeamID, march.MapTeamID);
  // Comes before the check, so that the march is called back even when no team of his bears the id
  // any more.
  CallBack(war, march.MapTeamID);
  if (!team) return;
  team->GridID = march.TargetGridID;
  if (march.Action == kReturn) {
    // With the id cleared, the team is no longer found by it, neither here nor in TellMapTeam.
    team->Status = kWaits, team->MapTeamID = "";
    return TellTeam(captain, team);
  }
  TGridInfo grid = GridOf(war, march.TargetGridID);
  const TGridInfo before = grid;
  const TSLGWarRole role = WarRoleOf(captain);
  // Judged on arrival and not at the order: if his country took the grid while he was under way,
  // the attack ends as a mere stationing, with no report.
  const bool isConquest = march.Action == kAttack && grid.CountryID != role.CountryID;
  // A conqueror starts the count at 1, whatever stood there; a team joining two others makes it 3.
  grid.TeamNum = isConquest ? 1 : grid.TeamNum + 1;
  if (isConquest) grid.CountryID = role.CountryID, grid.OccupyTime = std::uint32_t(war.time());
  grid.Owner = role, grid.MapTeamID = march.MapTeamID;
  ChangeGrid(war, grid, isConquest);
  TellLookers(war, SCM_SLGWAR_STATIONED_TEAM_APPEND, {.GridID = grid.GridID, .MapTeamID = march.MapTeamID});
  team->Status = kStationed, team->RewardTime = std::uint32_t(war.time());
  TellTeam(captain, team);
  if (isConquest) Report(captain, before, role);
}

static void TellMapTeam(Room& captain, const TCSM_SLGWAR_MAPTEAM_INFO& ask) {
  TSCM_SLGWAR_MAPTEAM_INFO info;
  for (const Text& id : ask.MapTeamIDs) {
    // Every id asked for gets an entry, and one that belongs to no captain or no team keeps an
    // empty team list.
    TSLGWarMapTeam mapTeam{.MapTeamID = id, .OwnerID = CaptainOfMapTeam(id), .Status = 0, .Action = 0, .GridID = 0};
    if (!CaptainOfMapTeam(id).empty()) {
      // The team can be another captain's, so it is looked up in the owner's room.
      Room owner = captain.To(CaptainOfMapTeam(id));
      if (const auto team = FindBy(Teams(owner), &TSLGWarTeam::MapTeamID, id)) mapTeam.SLGWarTeams.push_back(team);
    }
    info.SLGWarMapTeams.push_back(std::move(mapTeam));
  }
  captain.Send(SCM_SLGWAR_MAPTEAM_INFO, info);
}
static void TellReports(Room& captain) {
  captain.Send(SCM_SLGWAR_FIGHT_RECORD_LIST, captain.Said(SCM_SLGWAR_FIGHT_RECORD_LIST));
}
static void NewDay(Room& captain) { captain.Number("war orders") = 0; }

const Answers kWarTeams{{CSM_SLGWAR_ROLE_INFO, TellRole},       {CSM_SLGWAR_TEAM_LIST, TellTeams},
                        {CSM_SLGWAR_TEAM_ATTACK, Attack},       {CSM_SLGWAR_TEAM_STATIONED, Station},
                        {CSM_SLGWAR_MAPTEAM_INFO, TellMapTeam}, {CSM_SLGWAR_FIGHT_RECORD_LIST, TellReports}};
// Without this the order count would grow from day to day.
const Events kWarDays{{EachMorning, NewDay}};
}
