// The captain's own teams in the war on the world map, and what he orders them to do.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarParam.h"
#include "tables/StdSLGWarship.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/countries.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin {
// Builds the captain's five teams when TeamsOf first needs them, keeps them in his team list and
// changes them by his orders. Status, MapTeamID and GridID of a team belong together: March gives
// it a map team of its own and hands that to SetOut, LeaveGrid takes it off a place, GoHome lets
// it wait in the capital again. Map teams aren't stored as such: OwnTeamsIn finds the members by
// MapTeamID, and MapTeamOf adds strangers worked out from numbers. Orders are counted until
// BeginWarDay sets the count back.
constexpr std::size_t kShipsOf[] = {5, 4, 3, 2, 1};   // teams
constexpr std::uint32_t kWrong = PROTO_ERROR::eError_Warship_ParameteError;

TSLGWarRole WarRoleOf(Room& captain) {
  // The role may not be there yet, then the name stays empty.
  const auto& role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto& fleet = captain.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO);
  TSLGWarRole self{.RoleID = captain.role,
                   .Name = role ? role->Name : Text(""),
                   .FleetID = fleet.fleetid.Get(),
                   .FleetName = fleet.name.Get(),
                   .CountryID = CountryOf(captain)};
  for (const std::uint32_t post : PostsOf(captain)) self.Job.push_back(post);
  return self;
}

// His third team has the id "1000001-3"; when it sails alone, its map team has "captain-1000001-3".
static std::string NameOfMapTeam(const TSLGWarTeam& team) { return Format("captain-{0}", team.TeamID); }
std::string CaptainOfMapTeam(const std::string& id) {
  constexpr std::string_view kBegin = "captain-";
  // "captain-1000001-3" gives "1000001": from behind the prefix up to the last dash. Rallies,
  // guards and other ids give an empty text, by which MapTeamOf tells them apart.
  return id.starts_with(kBegin) ? id.substr(kBegin.size(), id.rfind('-') - kBegin.size()) : "";
}

static Ref<TSLGWarWarship> InTeam(std::uint32_t place, std::uint32_t ship, std::uint32_t rank) {
  const auto row = FindMetaData<StdSLGWarship>(int(ship));
  const std::uint32_t most = row ? std::uint32_t(row->Value_2) : 0;
  return TSLGWarWarship{.Index = place, .WarshipStdId = ship, .WarshipRank = rank, .CurHp = most, .MaxHp = most};
}

// Time alone heals nothing until the end is reached, then all at once. No clock runs for it:
// TeamsOf calls this each time before it hands out the teams.
static void EndRecovery(Room& captain, TSLGWarTeam& team) {
  for (const auto& ship : team.WarshipList)
    if (ship->RecoverEndTime && ship->RecoverEndTime <= captain.time()) {
      ship->CurHp = ship->MaxHp;
      ship->RecoverStartTime = ship->RecoverEndTime = 0;
    }
}
// Five, the first is the strongest; one of them is damaged.
List<Ref<TSLGWarTeam>>& TeamsOf(Room& captain) {
  auto& teams = captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam;
  for (const auto& team : teams) EndRecovery(captain, *team);
  // Built only once; later calls give the kept list, with whatever orders have changed in it.
  if (!teams.empty()) return teams;
  List<std::uint32_t> commanders;
  for (const auto& member : captain.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members)
    if (FindMetaData<StdSLGCommander>(int(member->std_id))) commanders.push_back(member->std_id);
  const auto& ships = captain.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  // Runs on from team to team, so no ship is handed out twice: the first five usable ones go to
  // team 1, the next four to team 2, fifteen at most in all. Ships without rank or table row are
  // passed over and take no place.
  std::size_t next = 0;
  for (std::size_t i = 0; i < std::size(kShipsOf); ++i) {
    // Who has no country yet starts in the capital of country 1.
    TSLGWarTeam team{.TeamID = Format("{0}-{1}", captain.role, i + 1),
                     .RoleInfo = WarRoleOf(captain),
                     .CommandID = i < commanders.size() ? commanders[i] : 0,
                     .GridID = CapitalOf(std::max(CountryOf(captain), 1u)),
                     .MapTeamID = ""};
    for (std::uint32_t place = 0; place < kShipsOf[i] && next < ships.size(); ++next)
      if (ships[next]->Rank && FindMetaData<StdSLGWarship>(int(ships[next]->StdWarshipID)))
        team.WarshipList.push_back(InTeam(place++, ships[next]->StdWarshipID, ships[next]->Rank));
    teams.push_back(std::move(team));
  }
  constexpr std::uint32_t kHalfAnHour = 1800;
  const auto now = std::uint32_t(captain.time());
  // With five usable ships or fewer the second team is empty, so there is nothing to damage.
  if (!teams[1]->WarshipList.empty())
    if (const auto& ship = teams[1]->WarshipList[0]) {
      ship->CurHp /= 2;
      ship->RecoverStartTime = now;
      ship->RecoverEndTime = now + kHalfAnHour;
    }
  return teams;
}

void TellTeam(Room& captain, const Ref<TSLGWarTeam>& team) {
  captain.Send(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team});
}
static void TellTeams(Room& captain) { captain.Send(SCM_SLGWAR_TEAM_LIST, {.SLGWarTeam = TeamsOf(captain)}); }
const NumberName kWarOrders{"war orders"};
static std::uint32_t OrdersToday(Room& captain) {   // those that title and country grant come first and aren't told
  // With 3 granted and 5 given, 2 count; with 2 given, the -1 becomes 0. WhyNot compares the same
  // number, so granted orders come on top of the daily limit.
  return std::uint32_t(std::max<std::int64_t>(captain.Number(kWarOrders) - Raised(captain, Boost::WarOrders, 0), 0));
}
static void TellRole(Room& captain) {
  captain.Send(SCM_SLGWAR_ROLE_INFO, {.BaseInfo = WarRoleOf(captain), .ActionNum = OrdersToday(captain)});
}
// Of each ship, also those that have left their team damaged.
static List<Ref<TSLGWarShip>>& StrengthsOf(Room& captain) {
  auto& ships = captain.Kept(SCM_SLGWAR_WARSHIP_LIST).SLGWarShips;
  // Throws out undamaged ships too, whose end is 0. The loop below puts back those in teams, so
  // what survives from before are damaged ships that are in none.
  std::erase_if(ships, [&](const auto& ship) { return ship->RecoverEndTime <= captain.time(); });
  for (const auto& team : TeamsOf(captain))
    for (const auto& ship : team->WarshipList)
      if (ship->WarshipStdId)
        PutBy(ships, Ref<TSLGWarShip>({ship->WarshipStdId, ship->CurHp, ship->RecoverStartTime, ship->RecoverEndTime}),
              &TSLGWarShip::WarshipStdID);
  return ships;
}
static void TellStrengths(Room& captain) {
  StrengthsOf(captain);
  captain.Tell(SCM_SLGWAR_WARSHIP_LIST);
}

// Who is in a map team

List<OwnTeam> OwnTeamsIn(Room& war, const std::string& mapTeam) {
  List<OwnTeam> found;
  // Teams that wait have an empty MapTeamID; without this line they would all be taken for one map
  // team.
  if (mapTeam.empty()) return found;
  for (const std::string& role : war.roles()) {
    Room captain = war.To(role);
    // Read from the kept list, not through TeamsOf, so asking who is in a map team builds no teams
    // for anyone.
    for (const auto& team : captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam)
      if (ToText(team->MapTeamID) == mapTeam) found.push_back({captain, team});
  }
  // A list of its own with a Room for each team: callers may clear MapTeamID while they go through
  // it, and tell the right captain.
  return found;
}

static Ref<TSLGWarTeam> TeamOfStranger(std::uint32_t number, std::uint32_t country, const std::string& mapTeam,
                                       int stars) {
  // Name, ships and ranks follow from the number, so the same stranger comes out alike each time
  // and nothing has to be stored. If no ship has so many stars, the team stays without ships.
  const auto ships = RowsWhere(&StdSLGWarship::Star, stars);
  static const List<std::uint32_t> commanders = [] {
    List<std::uint32_t> ids;
    for (const auto& [id, row] : GetMetaDataMap<StdSLGCommander>()) ids.push_back(std::uint32_t(id));
    return ids;
  }();
  const auto he = Stranger(number % 40);
  TSLGWarTeam team{.TeamID = TeamOfStrangerIn(mapTeam, number),
                   .RoleInfo = TSLGWarRole{.RoleID = he.role_id,
                                           .Name = he.name,
                                           .FleetID = "",
                                           .FleetName = NameOfFleet(number % 9),
                                           .CountryID = country},
                   .CommandID = InTurn(commanders, number * 7),
                   .CommandRank = 1 + number % 3,
                   .MapTeamID = mapTeam};
  // An odd number gives 3 ships, an even one 2, with the ranks 1, 2 and 3 in turn.
  for (std::uint32_t place = 0; !ships.empty() && place < 2 + number % 2; ++place)
    team.WarshipList.push_back(InTeam(place, std::uint32_t(InTurn(ships, number * 11 + place * 5)->id), 1 + place % 3));
  return team;
}

// Whoever guards a place is as good as the place.
TSLGWarMapTeam MapTeamOf(Room& war, const std::string& id) {
  TSLGWarMapTeam mapTeam{.MapTeamID = id, .OwnerID = CaptainOfMapTeam(id)};
  for (const auto& [captain, team] : OwnTeamsIn(war, id)) {
    mapTeam.SLGWarTeams.push_back(team);
    mapTeam.OwnerID = captain.role;
    mapTeam.GridID = team->GridID;
  }
  const auto add = [&](std::uint32_t number, std::uint32_t country, int stars) {
    mapTeam.SLGWarTeams.push_back(TeamOfStranger(number, country, id, stars));
  };
  const auto march = FindBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, &TMovingTeamDetail::MapTeamID, id);
  if (id.starts_with("rally-")) {
    for (const std::uint32_t number : StrangersIn(war, id)) add(number, CountryOfRally(war, id), 1 + number % 3);
  } else if (id.starts_with("guard-")) {
    const TGridInfo grid = GridOf(war, ParseOrZero<std::uint32_t>(id.substr(6)));
    const auto place = FindMetaData<StdSLGWarMap>(int(grid.GridID));
    mapTeam.GridID = grid.GridID;
    // The captains' teams count first and strangers fill up the rest: with TeamNum 3 and one own
    // team, two are added, with the numbers GridID + 1 and GridID + 2.
    for (std::uint32_t i = std::uint32_t(mapTeam.SLGWarTeams.size()); i < grid.TeamNum; ++i)
      add(grid.GridID + i, grid.CountryID, place ? place->Level : 1);
  } else if (march && CaptainOfMapTeam(id).empty()) {
    // A march of strangers has one team, worked out from where it set out.
    add(march->SourceGridID, march->CountryID, 1 + march->SourceGridID % 3);
  }
  if (ToText(mapTeam.OwnerID).empty() && !mapTeam.SLGWarTeams.empty())
    mapTeam.OwnerID = mapTeam.SLGWarTeams[0]->RoleInfo->RoleID;
  return mapTeam;
}
static void TellMapTeam(Room& captain, const TCSM_SLGWAR_MAPTEAM_INFO& ask) {
  Room war = WarOf(captain);
  TSCM_SLGWAR_MAPTEAM_INFO info;
  for (const Text& id : ask.MapTeamIDs) info.SLGWarMapTeams.push_back(MapTeamOf(war, id));
  captain.Send(SCM_SLGWAR_MAPTEAM_INFO, info);
}

// Orders

// The place is empty when the last team has gone. What it brought until then is his.
void LeaveGrid(Room& captain, const Ref<TSLGWarTeam>& team) {
  if (team->Status != kStationed) return;
  CollectIncome(captain, *team);
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, team->GridID);
  // The old name is still needed to tell the lookers. Status stays kStationed here, so each caller
  // must set a new one at once; otherwise a second call would take another team off the place.
  const std::string mapTeam = std::exchange(team->MapTeamID, "");
  // Takes off 1, but nothing from 0, where an unsigned number would wrap round.
  grid.TeamNum -= std::min(grid.TeamNum, 1u);
  if (grid.TeamNum == 0) grid.MapTeamID = "";
  ChangeGrid(war, grid, false);
  TellLookers(war, SCM_SLGWAR_STATIONED_TEAM_REMOVE, {.GridID = grid.GridID, .MapTeamID = mapTeam});
}
void GoHome(Room& captain, const Ref<TSLGWarTeam>& team) {
  // Before the fields are reset, as it goes by Status, GridID and MapTeamID.
  LeaveGrid(captain, team);
  team->Status = kWaits;
  team->Action = 0;
  team->RewardTime = 0;
  team->MapTeamID = "";
  team->GridID = CapitalOf(CountryOf(captain));
  TellTeam(captain, team);
}

static void March(Room& captain, const Ref<TSLGWarTeam>& team, std::uint32_t to, WarAction action) {
  Room war = WarOf(captain);
  const auto& role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  LeaveGrid(captain, team);
  team->Status = kMoves;
  team->Action = action;
  team->RewardTime = 0;
  // After LeaveGrid, which empties the MapTeamID of a stationed team. GridID isn't touched: it is
  // still the place from which SetOut starts.
  team->MapTeamID = NameOfMapTeam(*team);
  TellTeam(captain, team);
  SetOut(war, team->MapTeamID, team->GridID, to, CountryOf(captain), action, role ? role->Name : Text(""), 1,
         PercentOf(captain, Boost::MapSpeed));
}

static std::uint32_t WhyNot(Room& captain, const TGridInfo& goal, WarAction action) {   // 0: he may
  constexpr std::uint32_t kCapital = 1;
  const auto most = FindMetaData<StdSLGWarParam>(46);
  const bool isOurs = goal.CountryID == CountryOf(captain);
  Room war = WarOf(captain);
  // An order to hold a place is answered here and isn't bound by the daily limit. An attack goes
  // on through the other tests.
  if (action == kStation) return isOurs ? 0 : std::uint32_t(PROTO_ERROR::eError_SLGWar_CantDefenseOtherGrid);
  if (isOurs) return PROTO_ERROR::eError_SLGWar_CantAttackOwnerGrid;
  if (IsProtected(war, goal) || goal.Type == kCapital) return PROTO_ERROR::eError_SLGWar_CantAttackProtectGrid;
  return most && int(OrdersToday(captain)) >= most->Param ? std::uint32_t(PROTO_ERROR::eError_SLGWar_AttackActionMaxNum)
                                                          : 0;
}
static void Order(Room& captain, const List<Text>& ids, std::uint32_t grid, WarAction action) {
  Room war = WarOf(captain);
  const TGridInfo goal = GridOf(war, grid);
  if (const std::uint32_t why = WhyNot(captain, goal, action)) return RefuseWar(captain, why);
  bool anyGoes = false;   // two touches are one order
  for (const Text& id : ids)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id);
        team && (team->Status == kWaits || team->Status == kStationed)) {
      March(captain, team, grid, action);
      anyGoes = true;
    }
  // Adds 1 however many teams go, and 0 if none was free, as with a second touch.
  captain.Number(kWarOrders) += anyGoes;
  captain.Send(SCM_SLGWAR_ROLE_UPDATE, {.BaseInfo = WarRoleOf(captain), .ActionNum = OrdersToday(captain)});
}
static void Attack(Room& captain, const TCSM_SLGWAR_TEAM_ATTACK& ask) {
  Order(captain, ask.TeamID, ask.TarGridID, kAttack);
}
static bool GoHome(Room& captain, const List<Text>& ids) {   // those that hold a place
  bool anyGoes = false;
  for (const Text& id : ids)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id); team && team->Status == kStationed) {
      GoHome(captain, team);
      anyGoes = true;
    }
  return anyGoes;
}
static void Station(Room& captain, const TCSM_SLGWAR_TEAM_STATIONED& ask) {
  // Sent to the own capital, teams that hold a place simply go home and no order is counted. If
  // none of them does, it is an ordinary march there.
  if (ask.TarGridID == CapitalOf(CountryOf(captain)) && GoHome(captain, ask.TeamID)) return;
  Order(captain, ask.TeamID, ask.TarGridID, kStation);
}
static void Exit(Room& captain, const TCSM_SLGWAR_TEAM_EXIT& ask) { GoHome(captain, ask.TeamID); }
static void ReturnToCity(Room& captain, const TCSM_SLGWAR_GRID_GOBACK& ask) {
  for (const auto& team : TeamsOf(captain))
    if (team->Status == kStationed && team->GridID == ask.GridID) GoHome(captain, team);
}
static void SendAway(Room& captain, const TCSM_SLGWAR_TEAM_KICK& ask) {   // also somebody else's, or a guard
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, ask.TarGridID);
  if (ToText(grid.Owner->RoleID) != captain.role) return RefuseWar(captain, kWrong);
  // owner is the Room of the captain whose team it is, so he is told and not the one who sends it
  // away.
  for (auto& [owner, team] : OwnTeamsIn(war, grid.MapTeamID))
    if (ToText(team->TeamID) == ToText(ask.TeamID)) return GoHome(owner, team);
}
static void GiveUp(Room& captain, const TCSM_SLGWAR_GRID_GIVEUP& ask) {
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, ask.GridID);
  constexpr int kGiveUp = 6;   // StdSLGCountryJobAction
  if (grid.CountryID != CountryOf(captain) || grid.Type == 1 || !MayInCountry(captain, kGiveUp))
    return RefuseWar(captain, PROTO_ERROR::eError_SLGWar_NotGridOwner);
  // The teams go first, as LeaveGrid writes the place anew for each. The copy in grid is older
  // than that, but the fields that LeaveGrid changes are overwritten below before it is stored.
  for (auto& [owner, team] : OwnTeamsIn(war, grid.MapTeamID)) GoHome(owner, team);
  // Before CountryID is cleared, because the message names the country.
  TellLookers(war, SCM_SLGWAR_GRID_GIVEUP, {.CountryID = grid.CountryID, .GridID = grid.GridID});
  grid.CountryID = 0;
  grid.MapTeamID = "";
  grid.TeamNum = 0;
  grid.Owner = TSLGWarRole{.RoleID = "", .Name = "", .FleetID = "", .FleetName = ""};
  ChangeGrid(war, grid, false);
}

// What he changes in a team. Ships keep the strength that they have.
static void Save(Room& captain, const TCSM_SLGWAR_TEAM_UPDATE& ask) {
  const auto team = ask.SLGWarTeam ? FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, ask.SLGWarTeam->TeamID) : nullptr;
  if (!team || team->Status != kWaits) return RefuseWar(captain, kWrong);
  // Before the team is emptied: StrengthsOf notes the ships that are in it now, so a damaged one
  // that is taken out keeps its damage.
  const auto& strengths = StrengthsOf(captain);
  team->CommandID = ask.SLGWarTeam->CommandID;
  team->CommandRank = ask.SLGWarTeam->CommandRank;
  team->WarshipList.clear();
  for (const auto& ship : ask.SLGWarTeam->WarshipList) {
    if (!ship->WarshipStdId) continue;
    TSLGWarWarship kept = *ship;
    const auto known = FindBy(strengths, &TSLGWarShip::WarshipStdID, kept.WarshipStdId);
    const bool isDamaged = known && known->RecoverEndTime > captain.time();
    // What the client says of CurHp and recovery is not taken over. A ship still in recovery keeps
    // its known strength, at most MaxHp; another starts full.
    kept.CurHp = isDamaged ? std::min(known->CurHp, kept.MaxHp) : kept.MaxHp;
    kept.RecoverStartTime = isDamaged ? known->RecoverStartTime : 0;
    kept.RecoverEndTime = isDamaged ? known->RecoverEndTime : 0;
    team->WarshipList.push_back(std::move(kept));
  }
  TellTeam(captain, team);
}

static void BeginWarDay(Room& captain) { captain.Number(kWarOrders) = 0; }

const Answers kWarTeams{{CSM_SLGWAR_ROLE_INFO, TellRole},      {CSM_SLGWAR_WARSHIP_LIST, TellStrengths},
                        {CSM_SLGWAR_TEAM_LIST, TellTeams},     {CSM_SLGWAR_TEAM_UPDATE, Save},
                        {CSM_SLGWAR_TEAM_ATTACK, Attack},      {CSM_SLGWAR_TEAM_STATIONED, Station},
                        {CSM_SLGWAR_TEAM_KICK, SendAway},      {CSM_SLGWAR_TEAM_EXIT, Exit},
                        {CSM_SLGWAR_GRID_GIVEUP, GiveUp},      {CSM_SLGWAR_GRID_GOBACK, ReturnToCity},
                        {CSM_SLGWAR_MAPTEAM_INFO, TellMapTeam}};
const Events kWarDays{{EachMorning, BeginWarDay}};
const Works kRepairs{[](Room& captain, const Sooner& sooner) {
  // Goes by the kept list, so a captain who hasn't got teams yet gets none here and is told
  // nothing.
  for (const auto& team : captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam)
    for (const auto& ship : team->WarshipList) {
      sooner(ship->RecoverStartTime);
      sooner(ship->RecoverEndTime);
    }
  if (!captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam.empty()) TellTeams(captain);
}};
}
