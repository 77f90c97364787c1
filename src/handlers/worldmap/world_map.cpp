// Each message changes its store, then tells the open screens.
#include "handlers/worldmap/world_map.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/global/worldmap/war_teams.h"
#include "handlers/worldmap/on_map.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_WAR;

// Connects the world map with the server: messages go from the table at the end to handlers that
// write the stores for the map, teams, marches, reports and marks, and the Send functions carry
// the player's orders the other way. Where a notification follows, it comes after the store has
// changed, so listeners can read the new state. Orders do not alter the stores in advance; only
// the request for squares notes what it has asked for.
inline namespace NetDataReceiver_SLG {
static void OnReceiveHandleSLGRoleInfo(const TSCM_SLGWAR_ROLE_INFO& msg) {
  Datas<WarMap>().MySLGRoleInfo = msg;
  OnReceiveSLGRoleInfo();
}
static void OnReceiveHandleSLGRoleInfoUpdate(const TSCM_SLGWAR_ROLE_UPDATE& msg) {
  // The whole role info is built anew from the two members the update brings, so nothing of the
  // earlier message is carried over.
  Datas<WarMap>().MySLGRoleInfo = TSCM_SLGWAR_ROLE_INFO{.BaseInfo = msg.BaseInfo, .ActionNum = msg.ActionNum};
  OnReceiveSLGRoleInfo();
}
static void OnReceiveHandleSLGCountryInfo(const TSCM_SLGWAR_COUNTRY_INFO& msg) {
  Datas<WarMap>().AddSLGMapCountryInfos(msg.CountryInfos);
  OnReceiveSLGCountryInfo();
}
// Stored by the same call as the full country message; the separate notification lets listeners
// tell an update from the first load.
static void OnReceiveHandleSLGCountryInfoUpdate(const TSCM_SLGWAR_COUNTRY_UPDATE& msg) {
  Datas<WarMap>().AddSLGMapCountryInfos(msg.CountryInfos);
  OnReceiveSLGCountryInfoUpdate();
}

// Listeners get the message itself and so can see which squares this answer brought, not just that
// the map has changed.
static void OnReceiveHandleSLGGridInfo(const TSCM_SLGWAR_MAP_AREA& msg) {
  Datas<WarMap>().AddMapGridInfo(msg.GridInfos);
  OnReceiveSLGGridInfo(msg);
}
static void OnReceiveHandleSLGGridInfoUpdate(const TSCM_SLGWAR_GRID_UPDATE& msg) {
  Datas<WarMap>().UpdateMapGridInfo(msg.GridInfo);
  OnReceiveSLGGridInfoUpdate(*msg.GridInfo);
}
// For the store an occupied square is an ordinary update; only the notification sets it apart.
// GridInfo has to be set here and in the update above, as it is dereferenced for the listeners.
static void OnReceiveHandleSLGGridOccupied(const TSCM_SLGWAR_GRID_OCCUPY& msg) {
  Datas<WarMap>().UpdateMapGridInfo(msg.GridInfo);
  OnReceiveSLGGridOccupied(*msg.GridInfo);
}
// Only ids arrive, no new square, so the store works out the change from country and grid.
// Listeners are not told which square it was and have to read the map again.
static void OnReceiveHandleSLGGridGiveUp(const TSCM_SLGWAR_GRID_GIVEUP& msg) {
  Datas<WarMap>().SlgwarGridGiveUp(msg.CountryID, msg.GridID);
  OnReceiveSLGGridGiveUp();
}

static void OnReceiveHandleSLGRoleTeamList(const TSCM_SLGWAR_TEAM_LIST& msg) {
  Datas<WarTeams>().AddRoleTeamList(msg.SLGWarTeam);
  OnReceiveSLGRoleTeamList();
}
static void OnReceiveHandleSLGRoleTeamUpdate(const TSCM_SLGWAR_TEAM_UPDATE& msg) {
  Datas<WarTeams>().UpdateRoleTeam(msg.SLGWarTeam);
  OnReceiveSLGRoleTeamUpdate(*msg.SLGWarTeam);
}
static void OnReceiveHandleSLGWarhipList(const TSCM_SLGWAR_WARSHIP_LIST& msg) {
  Datas<WarTeams>().AddSLGWarshipList(msg.SLGWarShips);
  OnReceiveSLGWarhipList();
}

// Marches of the whole map and of an area are added by the same store call. This one notifies once
// with the full message.
static void OnReceiveHandleSLGMoveInfoAll(const TSCM_SLGWAR_MOVE_ALL& msg) {
  Datas<WarMarches>().AddMapMoveTeamList(msg.Movingteams);
  OnReceiveSLGMoveInfoAll(msg);
}
static void OnReceiveHandleSLGMoveInfoDetials(const TSCM_SLGWAR_MOVE_AREA& msg) {
  Datas<WarMarches>().AddMapMoveTeamList(msg.Movingteams);
  // Raised once for each march, as if it had been appended singly, but only after the whole list
  // is stored. An area with three marches gives three notifications, an empty one none.
  for (const auto& march : msg.Movingteams) OnReceiveSLGMoveInfoAdd(march->MapTeamID);
}
static void OnReceiveHandleSLGMoveInfoAdd(const TSCM_SLGWAR_MOVING_TEAM_APPEND& msg) {
  Datas<WarMarches>().AddMapMoveTeam(msg.MovingTeam);
  OnReceiveSLGMoveInfoAdd(msg.MovingTeam->MapTeamID);
}
static void OnReceiveHandleSLGMoveInfoRemove(const TSCM_SLGWAR_MOVING_TEAM_REMOVE& msg) {
  Datas<WarMarches>().RemoveMapMoveTeam(msg.MapTeamID);
  OnReceiveSLGMoveInfoRemove(msg.MapTeamID);
}
static void OnReceiveHandleSLGMapTeamInfo(const TSCM_SLGWAR_MAPTEAM_INFO& msg) {
  // Teams are added one by one, while listeners are told once, after the last.
  for (const auto& team : msg.SLGWarMapTeams) Datas<WarMarches>().AddMapWarTeam(team);
  OnReceiveSLGMapTeamInfo(msg);
}
// Drops the stored team instead of changing it, and raises no notification. Fresh data comes with
// the answer to SendSLGGetMapWarTeamInfo.
static void OnReceiveHandleSLGMapTeamUpdate(const TSCM_SLGWAR_MAPTEAM_UPDATE& msg) {   // whoever looks asks again
  Datas<WarMarches>().RemoveMapWarTeam(msg.MapTeamID);
}
// The store needs both the square and the team, but listeners learn only the square and look up
// who is stationed there. The removal below works the same way.
static void OnReceiveHandleSLGStationed(const TSCM_SLGWAR_STATIONED_TEAM_APPEND& msg) {
  Datas<WarMarches>().StationedTeamAdd(msg.GridID, msg.MapTeamID);
  OnReceiveSLGStationed(msg.GridID);
}
static void OnReceiveHandleSLGStationedRemove(const TSCM_SLGWAR_STATIONED_TEAM_REMOVE& msg) {
  Datas<WarMarches>().StationedTeamRemove(msg.GridID, msg.MapTeamID);
  OnReceiveSLGStationedRemove(msg.GridID);
}

static void OnReceiveHandleSLGWarFightRecordList(const TSCM_SLGWAR_FIGHT_RECORD_LIST& msg) {
  Datas<WarReports>().AddSLGWarFightRecords(msg.FightRecords);
  OnReceiveSLGWarFightRecordList();
}
static void OnReceiveHandleSLGWarFightRecordAppend(const TSCM_SLGWAR_FIGHT_RECORD_APPEND& msg) {
  // The single record is wrapped in a list so that it takes the same path as the full list.
  Datas<WarReports>().AddSLGWarFightRecords({msg.FightRecord});
  OnReceiveSLGWarFightRecordAppend(msg);
}
static void OnReceiveHandleSLGWarFightDataAppend(const PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA& msg) {
  Datas<WarReports>().AddSLGWarFightData(msg);
  OnReceiveSLGWarFightDataAppend(msg);
}

// The three mark handlers change the list directly and raise no notification, so whoever draws the
// marks has to read them from the store.
static void OnReceiveHandleSLGWarMarkList(const TSCM_SLGWAR_MAP_MARK_LIST& msg) {
  Datas<WarMarks>().MapMarks = msg.MapMarks;
}
static void OnReceiveHandleSLGWarMarkUpdate(const TSCM_SLGWAR_MAP_MARK_UPDATE& msg) {
  // Marks are matched by GridID, the same key the removal uses.
  ReplaceBy(Datas<WarMarks>().MapMarks, msg.MapMarks, &TMapMark::GridID);
}
static void OnReceiveHandleSLGWarMarkRemove(const TSCM_SLGWAR_MAP_MARK_REMOVE& msg) {
  RemoveBy(Datas<WarMarks>().MapMarks, &TMapMark::GridID, msg.GridID);
}

// Takes no message: the arrival alone is the news, and nothing is stored.
static void OnReceiveHandleSLGWarUseItem() { OnReceiveSLGWarUseItem(); }
static void OnReceiveHandleSLGWarError(const TSCM_SLGWAR_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendSLGStageEnter() { Send(CSM_SLGWAR_ENTER); }
void SendSLGStageExit() { Send(CSM_SLGWAR_LEAVE); }
void SendSLGGetRoleInfo() { Send(CSM_SLGWAR_ROLE_INFO); }
void SendSLGGetCountryInfo() { Send(CSM_SLGWAR_COUNTRY); }
void SendSLGGetWarhipList() { Send(CSM_SLGWAR_WARSHIP_LIST); }
void SendSLGGetRoleTeamList() { Send(CSM_SLGWAR_TEAM_LIST); }
void SendSLGMapMoveArenAll() { Send(CSM_SLGWAR_MOVE_ALL); }
// Asks for squares by way of the store: what is sent is the list GetMapGridRequestList returns,
// not the grids passed in. If it is empty, nothing is sent or noted.
void SendSLGMapArean(const List<std::uint32_t>& grids) {
  const List<std::uint32_t> wanted = Datas<WarMap>().GetMapGridRequestList(grids);
  if (wanted.empty()) return;
  Send(CSM_SLGWAR_MAP_AREA, {.GridIDs = wanted});
  // Notes the same list that was sent, so the next call can take it into account. Passing the
  // original grids here would also note squares that were never asked for.
  Datas<WarMap>().SetMapGridRequestList(wanted);
}

// Converts ids to the Text the messages hold, in the same order.
static List<Text> Texts(const List<std::string>& ids) { return {ids.begin(), ids.end()}; }
void SendSLGGetRoleTeamUpdate(const Ref<TSLGWarTeam>& team) { Send(CSM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team}); }
void SendSLGTeamRecover(std::uint32_t item, const List<std::string>& teams) {
  Send(CSM_SLGWAR_USE_ITEM, {.TeamIDs = Texts(teams), .SLGWarItemID = item});
}
// Uses the same message as SendSLGTeamRecover, but names squares instead of teams; the member for
// the other kind of target is left unset in each.
void SendSLGTeamRecoverGridIDs(std::uint32_t item, const List<std::uint32_t>& grids) {
  Send(CSM_SLGWAR_USE_ITEM, {.SLGWarItemID = item, .GridIDs = grids});
}
void SendSLGTeamMoveStationed(const List<std::string>& teams, std::uint32_t grid) {
  Send(CSM_SLGWAR_TEAM_STATIONED, {.TeamID = Texts(teams), .TarGridID = grid});
}
void SendSLGTeamAttack(const List<std::string>& teams, std::uint32_t grid) {
  Send(CSM_SLGWAR_TEAM_ATTACK, {.TeamID = Texts(teams), .TarGridID = grid});
}
void SendSLGTeamKick(const std::string& team, std::uint32_t grid) {
  Send(CSM_SLGWAR_TEAM_KICK, {.TeamID = team, .TarGridID = grid});
}
void SendSLGTeamExit(const List<std::string>& teams) { Send(CSM_SLGWAR_TEAM_EXIT, {.TeamID = Texts(teams)}); }
void SendSLGTeamReturnCity(std::uint32_t grid) { Send(CSM_SLGWAR_GRID_GOBACK, {.GridID = grid}); }
void SendSLGGridGiveup(std::uint32_t grid) { Send(CSM_SLGWAR_GRID_GIVEUP, {.GridID = grid}); }
// The message takes a list of teams; this sends a list of one.
void SendSLGGetMapWarTeamInfo(const std::string& mapTeam) { Send(CSM_SLGWAR_MAPTEAM_INFO, {.MapTeamIDs = {mapTeam}}); }
void SendSLGWarGetFightRecordList() { Send(CSM_SLGWAR_FIGHT_RECORD_LIST); }
// Fight data belongs to another protocol than the rest of the map, hence the prefix here and in
// the table.
void SendSLGWarGetFightData(const std::string& fight) {
  Send(PROTO_SOCIAL_SLG_FIGHT::CSM_FIGHT_DATA_148, {.FightId = fight});
}
void SendSLGwarGetStationedReward() { Send(CSM_SLGWAR_GET_STATIONED_REWARD); }

// Entries that write a store are wrapped in OnMap. The two that are not, for errors and for used
// items, store nothing. The error entry also carries HideWaiting, so that a refused request does
// not leave the waiting display open.
const Handlers kWorldMap{
    {SCM_SLGWAR_ROLE_INFO, OnMap<OnReceiveHandleSLGRoleInfo>},
    {SCM_SLGWAR_ROLE_UPDATE, OnMap<OnReceiveHandleSLGRoleInfoUpdate>},
    {SCM_SLGWAR_COUNTRY_INFO, OnMap<OnReceiveHandleSLGCountryInfo>},
    {SCM_SLGWAR_COUNTRY_UPDATE, OnMap<OnReceiveHandleSLGCountryInfoUpdate>},
    {SCM_SLGWAR_TEAM_LIST, OnMap<OnReceiveHandleSLGRoleTeamList>},
    {SCM_SLGWAR_TEAM_UPDATE, OnMap<OnReceiveHandleSLGRoleTeamUpdate>},
    {SCM_SLGWAR_MAP_AREA, OnMap<OnReceiveHandleSLGGridInfo>},
    {SCM_SLGWAR_GRID_UPDATE, OnMap<OnReceiveHandleSLGGridInfoUpdate>},
    {SCM_SLGWAR_GRID_OCCUPY, OnMap<OnReceiveHandleSLGGridOccupied>},
    {SCM_SLGWAR_GRID_GIVEUP, OnMap<OnReceiveHandleSLGGridGiveUp>},
    {SCM_SLGWAR_MOVE_ALL, OnMap<OnReceiveHandleSLGMoveInfoAll>},
    {SCM_SLGWAR_MOVE_AREA, OnMap<OnReceiveHandleSLGMoveInfoDetials>},
    {SCM_SLGWAR_MOVING_TEAM_APPEND, OnMap<OnReceiveHandleSLGMoveInfoAdd>},
    {SCM_SLGWAR_MOVING_TEAM_REMOVE, OnMap<OnReceiveHandleSLGMoveInfoRemove>},
    {SCM_SLGWAR_MAPTEAM_INFO, OnMap<OnReceiveHandleSLGMapTeamInfo>},
    {SCM_SLGWAR_MAPTEAM_UPDATE, OnMap<OnReceiveHandleSLGMapTeamUpdate>},
    {SCM_SLGWAR_STATIONED_TEAM_APPEND, OnMap<OnReceiveHandleSLGStationed>},
    {SCM_SLGWAR_WARSHIP_LIST, OnMap<OnReceiveHandleSLGWarhipList>},
    {SCM_SLGWAR_STATIONED_TEAM_REMOVE, OnMap<OnReceiveHandleSLGStationedRemove>},
    {SCM_SLGWAR_ERROR, OnReceiveHandleSLGWarError, HideWaiting},
    {SCM_SLGWAR_MAP_MARK_LIST, OnMap<OnReceiveHandleSLGWarMarkList>},
    {SCM_SLGWAR_MAP_MARK_REMOVE, OnMap<OnReceiveHandleSLGWarMarkRemove>},
    {SCM_SLGWAR_MAP_MARK_UPDATE, OnMap<OnReceiveHandleSLGWarMarkUpdate>},
    {SCM_SLGWAR_FIGHT_RECORD_LIST, OnMap<OnReceiveHandleSLGWarFightRecordList>},
    {SCM_SLGWAR_FIGHT_RECORD_APPEND, OnMap<OnReceiveHandleSLGWarFightRecordAppend>},
    {PROTO_SOCIAL_SLG_FIGHT::SCM_FIGHT_DATA_148, OnMap<OnReceiveHandleSLGWarFightDataAppend>},
    {SCM_SLGWAR_USE_ITEM, OnReceiveHandleSLGWarUseItem},
};
}
