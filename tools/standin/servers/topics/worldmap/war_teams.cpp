// The captain's own teams in the war on the world map, and what he orders them to do.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGCommander.h"
#include "tables/StdSLGWarItem.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarMapReward.h"
#include "tables/StdSLGWarShop.h"
#include "tables/StdSLGWarship.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin {
constexpr std::size_t kShipsOf[] = {5, 4, 3, 2, 1};   // teams
constexpr std::uint32_t kWrong = PROTO_ERROR::eError_Warship_ParameteError;

TSLGWarRole WarRoleOf(Room& captain) {
  const auto& role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto& fleet = captain.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO);
  return {.RoleID = captain.role,
          .Name = role ? role->Name : Text(""),
          .FleetID = fleet.fleetid.Get(),
          .FleetName = fleet.name.Get(),
          .CountryID = CountryOf(captain)};
}

// His third team has the id "1000001-3"; when it sails alone, its map team has "captain-1000001-3".
static std::string MapTeamOf(const TSLGWarTeam& team) { return Format("captain-{0}", team.TeamID); }
std::string CaptainOfMapTeam(const std::string& id) {
  constexpr std::string_view kBegin = "captain-";
  return id.starts_with(kBegin) ? id.substr(kBegin.size(), id.rfind('-') - kBegin.size()) : "";
}

static Ref<TSLGWarWarship> InTeam(std::uint32_t place, std::uint32_t ship, std::uint32_t rank) {
  const auto row = GetMetaData<StdSLGWarship>(int(ship), false);
  const std::uint32_t most = row ? std::uint32_t(row->Value_2) : 0;
  return TSLGWarWarship{.Index = place, .WarshipStdId = ship, .WarshipRank = rank, .CurHp = most, .MaxHp = most};
}

// Five, the first is the strongest; one of them is damaged.
List<Ref<TSLGWarTeam>>& TeamsOf(Room& captain) {
  auto& teams = captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam;
  if (!teams.empty()) return teams;
  List<std::uint32_t> commanders;
  for (const auto& member : captain.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members)
    if (GetMetaData<StdSLGCommander>(int(member->std_id), false)) commanders.push_back(member->std_id);
  const auto& ships = captain.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  std::size_t next = 0;
  for (std::size_t i = 0; i < std::size(kShipsOf); ++i) {
    TSLGWarTeam team{.TeamID = Format("{0}-{1}", captain.role, i + 1),
                     .RoleInfo = WarRoleOf(captain),
                     .CommandID = i < commanders.size() ? commanders[i] : 0,
                     .GridID = CapitalOf(std::max(CountryOf(captain), 1u)),
                     .MapTeamID = ""};
    for (std::uint32_t place = 0; place < kShipsOf[i] && next < ships.size(); ++next)
      if (GetMetaData<StdSLGWarship>(int(ships[next]->StdWarshipID), false))
        team.WarshipList.push_back(InTeam(place++, ships[next]->StdWarshipID, ships[next]->Rank));
    teams.push_back(std::move(team));
  }
  if (!teams[1]->WarshipList.empty()) teams[1]->WarshipList[0]->CurHp /= 2;
  return teams;
}

void TellTeam(Room& captain, const Ref<TSLGWarTeam>& team) {
  captain.Send(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team});
}
static void TellTeams(Room& captain) { captain.Send(SCM_SLGWAR_TEAM_LIST, {.SLGWarTeam = TeamsOf(captain)}); }
const NumberName kWarOrders{"war orders"};
static void TellRole(Room& captain) {
  captain.Send(SCM_SLGWAR_ROLE_INFO,
               {.BaseInfo = WarRoleOf(captain), .ActionNum = std::uint32_t(captain.Number(kWarOrders))});
}
static void TellStrengths(Room& captain) {
  TSCM_SLGWAR_WARSHIP_LIST list;
  for (const auto& team : TeamsOf(captain))
    for (const auto& ship : team->WarshipList)
      if (ship->WarshipStdId)
        list.SLGWarShips.push_back(TSLGWarShip{.WarshipStdID = ship->WarshipStdId, .CurHp = ship->CurHp});
  captain.Send(SCM_SLGWAR_WARSHIP_LIST, list);
}

// Who is in a map team

List<OwnTeam> OwnTeamsIn(Room& war, const std::string& mapTeam) {
  List<OwnTeam> found;
  if (mapTeam.empty()) return found;
  for (const std::string& role : war.roles()) {
    Room captain = war.To(role);
    for (const auto& team : captain.Kept(SCM_SLGWAR_TEAM_LIST).SLGWarTeam)
      if (ToText(team->MapTeamID) == mapTeam) found.push_back({captain, team});
  }
  return found;
}

static Ref<TSLGWarTeam> TeamOfStranger(std::uint32_t number, std::uint32_t country, const std::string& mapTeam) {
  static const List<std::uint32_t> ships = [] {
    List<std::uint32_t> ids;
    for (const auto& [id, row] : GetMetaDataMap<StdSLGWarship>()) ids.push_back(std::uint32_t(id));
    return ids;
  }();
  static const List<std::uint32_t> commanders = [] {
    List<std::uint32_t> ids;
    for (const auto& [id, row] : GetMetaDataMap<StdSLGCommander>()) ids.push_back(std::uint32_t(id));
    return ids;
  }();
  const auto he = Stranger(number % 40);
  TSLGWarTeam team{.TeamID = Format("{0}-{1}", mapTeam, number),
                   .RoleInfo = TSLGWarRole{.RoleID = he.role_id,
                                           .Name = he.name,
                                           .FleetID = "",
                                           .FleetName = NameOfFleet(number % 9),
                                           .CountryID = country},
                   .CommandID = InTurn(commanders, number * 7),
                   .CommandRank = 1 + number % 3,
                   .MapTeamID = mapTeam};
  for (std::uint32_t place = 0; place < 3 + number % 4; ++place)
    team.WarshipList.push_back(InTeam(place, InTurn(ships, number * 11 + place * 5), 1 + place % 3));
  return team;
}

static TSLGWarMapTeam MapTeam(Room& war, const std::string& id) {
  TSLGWarMapTeam mapTeam{.MapTeamID = id, .OwnerID = CaptainOfMapTeam(id)};
  for (const auto& [captain, team] : OwnTeamsIn(war, id)) {
    mapTeam.SLGWarTeams.push_back(team);
    mapTeam.OwnerID = captain.role, mapTeam.GridID = team->GridID;
  }
  std::uint32_t strangers = 0, country = 0, number = 0;
  if (const auto march = FindBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, &TMovingTeamDetail::MapTeamID, id)) {
    country = march->CountryID, number = march->SourceGridID;
    strangers = CaptainOfMapTeam(id).empty() ? 1 : 0;
  } else if (id.starts_with("guard-")) {
    const TGridInfo grid = GridOf(war, std::uint32_t(std::stoul(id.substr(6))));
    mapTeam.GridID = number = grid.GridID, country = grid.CountryID;
    strangers = grid.TeamNum - std::min(grid.TeamNum, std::uint32_t(mapTeam.SLGWarTeams.size()));
  } else if (id.starts_with("rally-")) {
    country = 1, number = std::uint32_t(std::stoul(id.substr(6))), strangers = 1 + number % 2;
  }
  for (std::uint32_t i = 0; i < strangers; ++i) mapTeam.SLGWarTeams.push_back(TeamOfStranger(number + i, country, id));
  if (ToText(mapTeam.OwnerID).empty() && !mapTeam.SLGWarTeams.empty())
    mapTeam.OwnerID = mapTeam.SLGWarTeams[0]->RoleInfo->RoleID;
  return mapTeam;
}
static void TellMapTeam(Room& captain, const TCSM_SLGWAR_MAPTEAM_INFO& ask) {
  Room war = WarOf(captain);
  TSCM_SLGWAR_MAPTEAM_INFO info;
  for (const Text& id : ask.MapTeamIDs) info.SLGWarMapTeams.push_back(MapTeam(war, id));
  captain.Send(SCM_SLGWAR_MAPTEAM_INFO, info);
}

// Orders

// The place is empty when the last team has gone.
void LeaveGrid(Room& captain, const Ref<TSLGWarTeam>& team) {
  if (team->Status != kStationed) return;
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, team->GridID);
  const std::string mapTeam = std::exchange(team->MapTeamID, "");
  grid.TeamNum -= std::min(grid.TeamNum, 1u);
  if (grid.TeamNum == 0) grid.MapTeamID = "";
  ChangeGrid(war, grid, false);
  TellLookers(war, SCM_SLGWAR_STATIONED_TEAM_REMOVE, {.GridID = grid.GridID, .MapTeamID = mapTeam});
}
static void GoHome(Room& captain, const Ref<TSLGWarTeam>& team) {
  LeaveGrid(captain, team);
  team->Status = kWaits, team->Action = 0, team->RewardTime = 0, team->MapTeamID = "";
  team->GridID = CapitalOf(CountryOf(captain));
  TellTeam(captain, team);
}

static void March(Room& captain, const Ref<TSLGWarTeam>& team, std::uint32_t to, WarAction action) {
  Room war = WarOf(captain);
  const auto& role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  LeaveGrid(captain, team);
  team->Status = kMoves, team->Action = action, team->RewardTime = 0;
  team->MapTeamID = MapTeamOf(*team);
  TellTeam(captain, team);
  SetOut(war, team->MapTeamID, team->GridID, to, CountryOf(captain), action, role ? role->Name : Text(""), 1);
}

static void Order(Room& captain, const List<Text>& ids, std::uint32_t grid, WarAction action) {
  Room war = WarOf(captain);
  const TGridInfo goal = GridOf(war, grid);
  const bool isOurs = goal.CountryID == CountryOf(captain);
  if (action == kAttack ? isOurs || IsProtected(war, goal) || goal.Type == 1 : !isOurs)
    return RefuseWar(captain, kWrong);
  for (const Text& id : ids)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id);
        team && (team->Status == kWaits || team->Status == kStationed))
      March(captain, team, grid, action);
  ++captain.Number(kWarOrders);
  captain.Send(SCM_SLGWAR_ROLE_UPDATE,
               {.BaseInfo = WarRoleOf(captain), .ActionNum = std::uint32_t(captain.Number(kWarOrders))});
}
static void Attack(Room& captain, const TCSM_SLGWAR_TEAM_ATTACK& ask) {
  Order(captain, ask.TeamID, ask.TarGridID, kAttack);
}
static void Station(Room& captain, const TCSM_SLGWAR_TEAM_STATIONED& ask) {
  Order(captain, ask.TeamID, ask.TarGridID, kStation);
}
static void Exit(Room& captain, const TCSM_SLGWAR_TEAM_EXIT& ask) {
  for (const Text& id : ask.TeamID)
    if (const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, id); team && team->Status == kStationed)
      GoHome(captain, team);
}
static void ReturnToCity(Room& captain, const TCSM_SLGWAR_GRID_GOBACK& ask) {
  for (const auto& team : TeamsOf(captain))
    if (team->Status == kStationed && team->GridID == ask.GridID) GoHome(captain, team);
}
static void SendAway(Room& captain, const TCSM_SLGWAR_TEAM_KICK& ask) {   // also somebody else's, or a guard
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, ask.TarGridID);
  if (ToText(grid.Owner->RoleID) != captain.role) return RefuseWar(captain, kWrong);
  for (auto& [owner, team] : OwnTeamsIn(war, grid.MapTeamID))
    if (ToText(team->TeamID) == ToText(ask.TeamID)) return GoHome(owner, team);
}
static void GiveUp(Room& captain, const TCSM_SLGWAR_GRID_GIVEUP& ask) {
  Room war = WarOf(captain);
  TGridInfo grid = GridOf(war, ask.GridID);
  if (grid.CountryID != CountryOf(captain) || grid.Type == 1) return RefuseWar(captain, kWrong);
  for (auto& [owner, team] : OwnTeamsIn(war, grid.MapTeamID)) GoHome(owner, team);
  TellLookers(war, SCM_SLGWAR_GRID_GIVEUP, {.CountryID = grid.CountryID, .GridID = grid.GridID});
  grid.CountryID = 0, grid.MapTeamID = "", grid.TeamNum = 0;
  grid.Owner = TSLGWarRole{.RoleID = "", .Name = "", .FleetID = "", .FleetName = ""};
  ChangeGrid(war, grid, false);
}

static void Report(Room& captain, const TGridInfo& fallen, const TSLGWarRole& victor) {
  Room war = WarOf(captain);
  const TFightRecord record{.Attacker =
                                PROTO_SOCIAL_SLG_WAR::TFightRole{
                                    .RoleName = victor.Name, .RoleID = victor.RoleID, .SLGCountryID = victor.CountryID},
                            .Defender = PROTO_SOCIAL_SLG_WAR::TFightRole{.RoleName = fallen.Owner->Name,
                                                                         .RoleID = fallen.Owner->RoleID,
                                                                         .SLGCountryID = fallen.CountryID},
                            .FightID = Format("fight-{0}-{1}", fallen.GridID, ++war.Number(kFights)),
                            .time = std::uint32_t(war.time()),
                            .GridID = fallen.GridID,
                            .Winner = 1,
                            .FightType = 4};
  captain.Kept(SCM_SLGWAR_FIGHT_RECORD_LIST).FightRecords.push_back(record);
  captain.Send(SCM_SLGWAR_FIGHT_RECORD_APPEND, {.FightRecord = record});
}
static void TellWarReports(Room& captain) {
  captain.Send(SCM_SLGWAR_FIGHT_RECORD_LIST, captain.Kept(SCM_SLGWAR_FIGHT_RECORD_LIST));
}

void ArriveForCaptains(Room& war, const TMovingTeamDetail& march) {
  auto teams = OwnTeamsIn(war, march.MapTeamID);
  CallBack(war, march.MapTeamID);
  TGridInfo grid = GridOf(war, march.TargetGridID);
  const TGridInfo before = grid;
  const bool isConquest = grid.CountryID != march.CountryID;
  if (isConquest && (march.Action != kAttack || IsProtected(war, grid))) {   // somebody else came first
    for (auto& [captain, team] : teams) GoHome(captain, team);
    return;
  }
  Room first = teams[0].captain;
  if (isConquest || ToText(grid.MapTeamID).empty()) {
    grid.Owner = WarRoleOf(first), grid.MapTeamID = march.MapTeamID;
    if (isConquest) grid.TeamNum = 0, grid.CountryID = march.CountryID, grid.OccupyTime = std::uint32_t(war.time());
  }
  grid.TeamNum += std::uint32_t(teams.size());
  ChangeGrid(war, grid, isConquest);
  TellLookers(war, SCM_SLGWAR_STATIONED_TEAM_APPEND, {.GridID = grid.GridID, .MapTeamID = grid.MapTeamID});
  for (auto& [captain, team] : teams) {
    team->Status = kStationed, team->GridID = grid.GridID, team->MapTeamID = grid.MapTeamID;
    team->RewardTime = std::uint32_t(war.time());
    TellTeam(captain, team);
    if (isConquest) Report(captain, before, WarRoleOf(first));
  }
}

// What the places that he holds have brought, by full hours.
static void Collect(Room& captain) {
  for (const auto& team : TeamsOf(captain)) {
    const auto place = GetMetaData<StdSLGWarMap>(int(team->GridID), false);
    const auto reward =
        place ? GetMetaData<StdSLGWarMapReward>(place->MapRewardID, false) : Row<StdSLGWarMapReward>(nullptr);
    if (team->Status != kStationed || !reward || reward->FixedRewardTimes <= 0) continue;
    const auto hours = (captain.time() - team->RewardTime) / reward->FixedRewardTimes;
    if (hours <= 0) continue;
    for (std::int64_t i = 0; i < hours; ++i) GiveAll(captain, reward, "FixedRewardTypeID", "FixedRewardTypeNum");
    team->RewardTime += std::uint32_t(hours * reward->FixedRewardTimes);
    TellTeam(captain, team);
  }
}

// What he changes in a team. Ships keep the strength that they have.
static void Save(Room& captain, const TCSM_SLGWAR_TEAM_UPDATE& ask) {
  const auto team = FindBy(TeamsOf(captain), &TSLGWarTeam::TeamID, ask.SLGWarTeam->TeamID);
  if (!team || team->Status != kWaits) return RefuseWar(captain, kWrong);
  Dict<std::uint32_t, std::uint32_t> damaged;
  for (const auto& own : TeamsOf(captain))
    for (const auto& ship : own->WarshipList)
      if (ship->CurHp < ship->MaxHp) damaged[ship->WarshipStdId] = ship->CurHp;
  team->CommandID = ask.SLGWarTeam->CommandID, team->CommandRank = ask.SLGWarTeam->CommandRank;
  team->WarshipList.clear();
  for (const auto& ship : ask.SLGWarTeam->WarshipList) {
    if (!ship->WarshipStdId) continue;
    TSLGWarWarship kept = *ship;
    const std::uint32_t* strength = damaged.TryGet(kept.WarshipStdId);
    kept.CurHp = strength ? *strength : kept.MaxHp;
    team->WarshipList.push_back(std::move(kept));
  }
  TellTeam(captain, team);
}

// Supplies

static void UseItem(Room& captain, const TCSM_SLGWAR_USE_ITEM& ask) {
  constexpr int kRecover = 1, kHurry = 2, kAllTeams = 2;
  const auto item = GetMetaData<StdSLGWarItem>(int(ask.SLGWarItemID), false);
  if (!item) return RefuseWar(captain, kWrong);
  if (!TakeAll(captain, {{std::uint32_t(item->ConsumeID), std::uint32_t(item->ConsumeNum)}})) return;
  Room war = WarOf(captain);
  captain.Send(SCM_SLGWAR_USE_ITEM);
  for (const auto& team : TeamsOf(captain)) {
    const bool isMeant = AnyOf(ask.TeamIDs, [&](const Text& id) { return ToText(id) == ToText(team->TeamID); });
    if (item->TargetType != kAllTeams && !isMeant) continue;
    if (item->Type == kRecover) {
      for (const auto& ship : team->WarshipList) ship->CurHp = ship->MaxHp, ship->RecoverEndTime = 0;
    } else {
      const auto march =
          FindBy(war.Kept(SCM_SLGWAR_MOVE_ALL).Movingteams, &TMovingTeamDetail::MapTeamID, team->MapTeamID);
      if (item->Type == kHurry && !march) continue;
      if (item->Type == kHurry) {
        march->ArriveTime -=
            std::uint32_t((march->ArriveTime - std::min<std::int64_t>(war.time(), march->ArriveTime)) / 2);
        TellLookers(war, SCM_SLGWAR_MOVING_TEAM_APPEND, {.MovingTeam = march});
      }
      const std::uint32_t end = item->Type == kHurry ? march->ArriveTime : std::uint32_t(war.time() + 3600);
      team->Effects.push_back(TEffect{.EffectID = std::uint32_t(item->Effect1), .EndTime = end});
    }
    TellTeam(captain, team);
  }
}

static void BeginWarDay(Room& captain) { captain.Number(kWarOrders) = 0; }
static void Outfit(Room& captain) {   // some of all supplies, and medals for the shop
  for (const auto& [id, item] : GetMetaDataMap<StdSLGWarItem>()) Give(captain, std::uint32_t(item->ConsumeID), 2);
  for (const auto& [id, goods] : GetMetaDataMap<StdSLGWarShop>())
    return Give(captain, std::uint32_t(goods->ConsumeId1), 240);
}

const Answers kWarTeams{{CSM_SLGWAR_ROLE_INFO, TellRole},
                        {CSM_SLGWAR_WARSHIP_LIST, TellStrengths},
                        {CSM_SLGWAR_TEAM_LIST, TellTeams},
                        {CSM_SLGWAR_TEAM_UPDATE, Save},
                        {CSM_SLGWAR_USE_ITEM, UseItem},
                        {CSM_SLGWAR_TEAM_ATTACK, Attack},
                        {CSM_SLGWAR_TEAM_STATIONED, Station},
                        {CSM_SLGWAR_TEAM_KICK, SendAway},
                        {CSM_SLGWAR_TEAM_EXIT, Exit},
                        {CSM_SLGWAR_GRID_GIVEUP, GiveUp},
                        {CSM_SLGWAR_GRID_GOBACK, ReturnToCity},
                        {CSM_SLGWAR_MAPTEAM_INFO, TellMapTeam},
                        {CSM_SLGWAR_GET_STATIONED_REWARD, Collect},
                        {CSM_SLGWAR_FIGHT_RECORD_LIST, TellWarReports}};
const Events kWarDays{{FirstLogin, Outfit}, {EachMorning, BeginWarDay}};
}
