// Keeps the gatherings on the world map.
#include "handlers/worldmap/rallies.h"

#include "core/doors/toasts.h"
#include "data/global/worldmap/war_rallies.h"
#include "handlers/worldmap/on_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "net/codec/handlers.h"
using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;

// Takes the server's messages about rallies into Datas<WarRallies>() and sends the player's own
// requests. A message that changes the store does so first and raises its notification afterwards,
// so a listener that reads the store finds the new state. The Send functions change nothing
// themselves: here the store follows only the messages that come in through the table at the end.
inline namespace NetDataReceiver_SLG {
static void OnReceiveHandleSLGFightGroupList(const TSCM_SLGWAR_FIGHTGROUP_LIST& msg) {
  Datas<WarRallies>().MapWarFightInfos = msg.FightGroups;
  OnReceiveSLGFightGroupList();
}
// A changed group and an appended one go through the same store method; only the notification
// tells them apart. FightGroup has to be set in both messages, since the id for the listeners is
// read from it.
static void OnReceiveHandleSLGFightGroupUpdate(const TSCM_SLGWAR_FIGHTGROUP_UPDATE& msg) {
  Datas<WarRallies>().UpdateMapWarFightGroup(msg.FightGroup);
  OnReceiveSLGFightGroupUpdate(msg.FightGroup->FightGroupID);
}
static void OnReceiveHandleSLGFightGroupAppend(const TSCM_SLGWAR_FIGHTGROUP_APPEND& msg) {
  Datas<WarRallies>().UpdateMapWarFightGroup(msg.FightGroup);
  OnReceiveSLGFightGroupAppend(msg.FightGroup->FightGroupID);
}
static void OnReceiveHandleSLGFightGroupRemove(const TSCM_SLGWAR_FIGHTGROUP_REMOVE& msg) {
  Datas<WarRallies>().RemoveMapWarFightGroup(msg.FightGroupID);
  OnReceiveSLGFightGroupRemove(msg.FightGroupID);
}
// A rally that has set out is taken from the store just as a removed one is, but it has a
// notification of its own. The removal comes first, so listeners get an id they can no longer look
// up.
static void OnReceiveHandleSLGWarFightGroupDepart(const TSCM_SLGWAR_FIGHTGROUP_DEPART& msg) {
  Datas<WarRallies>().RemoveMapWarFightGroup(msg.FightGroupID);
  OnReceiveSLGWarFightGroupDepart(msg.FightGroupID);
}
static void OnReceiveHandleSLGWarFightGroupInfo(const TSCM_SLGWAR_FIGHTGROUP_INFO& msg) {
  Datas<WarRallies>().MyFightGroupInfo = msg;
  OnReceiveSLGWarFightGroupInfo();
}
// The message brings just an id and a number of players, so that number is set on its own instead
// of replacing the group.
static void OnReceiveHandleSLGWarFightGroupUpdateMapTeam(const TSCM_SLGWAR_FIGHTGROUP_UPDATE_MAPTEAM& msg) {
  Datas<WarRallies>().SetMapWarFightGroupPlayerNum(msg.FightGroupID, msg.PlayerNum);
  OnReceiveSLGWarFightGroupUpdateMapTeam(msg.FightGroupID);
}
static void OnReceiveHandleSLGFightGroupError(const TSCM_SLGWAR_FIGHTGROUP_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Callers hold std::string, the messages hold Text. The range converts id by id and keeps the
// order; an empty list stays empty.
static List<Text> TeamIds(const List<std::string>& ids) { return {ids.begin(), ids.end()}; }
void SendSLGGetFightGroupList() { Send(CSM_SLGWAR_FIGHTGROUP_LIST); }
void SendSLGwarGetFightGroupInfo() { Send(CSM_SLGWAR_FIGHTGROUP_INFO); }
void SendSLGStartFightGroup(std::uint32_t grid, std::uint32_t type, const List<std::string>& teams,
                            std::uint32_t action) {
  Send(CSM_SLGWAR_FIGHTGROUP_START, {.TargetGridID = grid, .Type = type, .TeamID = TeamIds(teams), .Action = action});
}
void SendSLGJoinFightGroup(const std::string& rally, const List<std::string>& teams) {
  Send(CSM_SLGWAR_FIGHTGROUP_JOIN, {.FightGroupID = rally, .TeamID = TeamIds(teams)});
}
void SendSLGWarFightGroupQuit(const std::string& rally, const List<std::string>& teams) {
  Send(CSM_SLGWAR_FIGHTGROUP_QUIT, {.FightGroupID = rally, .TeamID = TeamIds(teams)});
}
void SendSLGCannelFightGroup(const std::string& rally) { Send(CSM_SLGWAR_FIGHTGROUP_CANCEL, {.FightGroupID = rally}); }
void SendSLGWarFightGroupKick(const std::string& rally, const List<std::string>& teams) {
  Send(CSM_SLGWAR_FIGHTGROUP_KICK, {.FightGroupID = rally, .TeamID = TeamIds(teams)});
}
void SendSLGWarGetFightGroupDepart(const std::string& rally) {
  Send(CSM_SLGWAR_FIGHTGROUP_DEPART, {.FightGroupID = rally});
}

// The handlers that touch the store are wrapped in OnMap; the error handler only shows a message
// and is entered without it.
const Handlers kRallies{
    {SCM_SLGWAR_FIGHTGROUP_LIST, OnMap<OnReceiveHandleSLGFightGroupList>},
    {SCM_SLGWAR_FIGHTGROUP_UPDATE, OnMap<OnReceiveHandleSLGFightGroupUpdate>},
    {SCM_SLGWAR_FIGHTGROUP_APPEND, OnMap<OnReceiveHandleSLGFightGroupAppend>},
    {SCM_SLGWAR_FIGHTGROUP_REMOVE, OnMap<OnReceiveHandleSLGFightGroupRemove>},
    {SCM_SLGWAR_FIGHTGROUP_DEPART, OnMap<OnReceiveHandleSLGWarFightGroupDepart>},
    {SCM_SLGWAR_FIGHTGROUP_INFO, OnMap<OnReceiveHandleSLGWarFightGroupInfo>},
    {SCM_SLGWAR_FIGHTGROUP_UPDATE_MAPTEAM, OnMap<OnReceiveHandleSLGWarFightGroupUpdateMapTeam>},
    {SCM_SLGWAR_FIGHTGROUP_ERROR, OnReceiveHandleSLGFightGroupError},
};
}
