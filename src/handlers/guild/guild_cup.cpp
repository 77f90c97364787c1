// Keeps the state of the guilds' cup.
#include "handlers/guild/guild_cup.h"

#include "core/doors/chat.h"
#include "core/doors/territorial_war.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_CW_CUP.h"
#include "net/codec/handlers.h"
using namespace PROTO_CW_CUP;

// Takes the server's cup messages into Datas<ClanWarCup>() and sends the player's requests. Where
// a handler both stores and notifies, it stores first, because the plain notifications carry no
// data and a listener has to read the state. Whole snapshots replace what was held, while smaller
// messages edit the held snapshot in place and change nothing if it has not come yet. The requests
// only send, except for the choice of ships, which is also stored at once. The table at the end
// ties message ids to handlers, and answers come in through it.
inline namespace NetDataReceiver_Depot {
static void OnReceiveCwcubInfo(const TSM_CWCUB_INFO& msg) {
  Datas<ClanWarCup>().CwcubInfo = msg;
  OnDelegateReceiveCwcubInfo();
}
static void OnReceiveCwcubInfoSimple(const TSM_CWCUB_INFO_SIMPLE& msg) {
  Datas<ClanWarCup>().CwcubInfoSimple = msg;
  OnDelegateReceiveCwcubInfoSimple();
}
static void OnReceiveCwcubStatusUpdate(const TSM_CWCUB_STATUS_UPDATE& msg) {
  // `cup` is a handle to the stored snapshot, so the writes below change what Datas holds. Before
  // a first TSM_CWCUB_INFO_SIMPLE there is nothing to edit and the update is dropped, yet
  // listeners are still told.
  if (const auto cup = Datas<ClanWarCup>().CwcubInfoSimple) {
    cup->tatus = msg.tatus;
    cup->endtime = msg.endtime;
    cup->currounds = msg.currounds;
    cup->battlebegintime = msg.battlebegintime;
    cup->fleetinfosimple = msg.fleetinfosimple;
  }
  OnDelegateCwcubStatusUpdate();
}
static void OnReceiveCwcubShipInfo(const TSM_CWCUB_SHIP_INFO& msg) {
  Datas<ClanWarCup>().CwcubShipInfo = msg;
  OnDelegateReceiveCwcubShipInfo();
}
static void OnReceiveCwcubShipList(const TSM_CWCUB_SHIPLIST& msg) {
  Datas<ClanWarCup>().CwcubShipList = msg;
  OnDelegateCwcubShipList();
}

// The team
static void OnReceiveCwcubTeamInfo(const TSM_CWCUB_TEAM& msg) {
  Datas<ClanWarCup>().CucubTeamInfo = msg;
  OnDelegateReceiveCwcubTeamInfo();
}
static void LeaveTeam() {   // he isn't heard there any more, nor reads it
  SocialChatSubSystem::LeaveTeamRooms();
  LeaveCupRoom();
}
// When the player himself leaves, CucubTeamInfo stays, holding the others, so a held team does not
// mean that he is in it. Ask GetCwcubMemberInfo for that. The chat rooms are left only on his own
// exit, not on a teammate's.
static void OnReceiveCwcubExitTeam(const TSM_CWCUB_EXITTEAM& msg) {
  const bool isOwn = ToText(msg.roleid) == Datas<Player>().RoleId();
  if (const auto team = Datas<ClanWarCup>().CucubTeamInfo) RemoveBy(team->member, &TTeamMember::roleid, msg.roleid);
  OnDelegateReceiveCwcubTeamInfo();
  if (isOwn) LeaveTeam();
}
void ForgetCupTeam() {
  // Asked while the team is still held, since membership is looked up in it. Asked after the reset
  // below, it would find nobody and the rooms would not be left. One who was not in the team keeps
  // his rooms.
  const bool wasIn = bool(Datas<ClanWarCup>().GetCwcubMemberInfo(Datas<Player>().RoleId()));
  Datas<ClanWarCup>().CucubTeamInfo = nullptr;
  OnDelegateReceiveCwcubTeamInfo();
  if (wasIn) LeaveTeam();
}
static void OnReceiveCwcubDeleteMember() {}   // the exit tells it too
static void OnReceiveCwcubChangeShip(const TSM_CWCUB_CHANGESHIP& msg) {
  // A role that isn't in the held team changes nothing, but the notification goes out all the
  // same.
  if (const auto member = Datas<ClanWarCup>().GetCwcubMemberInfo(ToText(msg.roleid))) member->shipid = msg.shipid;
  OnDelegateReceiveCwcubTeamInfo();
}
static void OnReceiveCwcubChangeCaptain(const TSM_CWCUB_CHANGECAPTAIN& msg) {
  if (const auto team = Datas<ClanWarCup>().CucubTeamInfo) team->captainid = msg.roleid;
  OnDelegateReceiveCwcubTeamInfo();
}

// Fights
static void OnReceiveCwcubAreaList(const TSM_CWCUB_ARENALIST& msg) {
  Datas<ClanWarCup>().CwcubArenalist = msg;
  OnDelegateCwcubArenaList();
}
// This and the removal edit the list that OnReceiveCwcubAreaList replaces whole. Each of the three
// has its own notification, so a view of the list must listen to all of them to stay current.
static void OnReceiveCwcubAreaApend(const TSM_CWCUB_ARENA_APEND& msg) {
  Datas<ClanWarCup>().ApendCwcubArea(msg.fightunitlist);
  OnDelegateCwcubAreaApend();
}
static void OnReceiveCwcubAreaRemove(const TSM_CWCUB_ARENA_REMOVE& msg) {
  Datas<ClanWarCup>().RemoveCwcubArea(ToText(msg.fightunitid));
  OnDelegateCwcubArenaRemove();
}

// Results
static void OnReceiveCwcupRank(const TSM_CWCUP_RANK& msg) {
  Datas<ClanWarCup>().CwCupRank = msg;
  OnDelegateCwcupRank();
}
static void OnReceiveCwcupWinOrLose(const TSM_CWCUP_WIN_OR_LOSE& msg) {
  Datas<ClanWarCup>().CwcupWinOrLose = msg;
  // ShowCupResult is given no argument, so the result has to be stored before it is called. In a
  // stage other than these two the result just stays in CwcupWinOrLose.
  const StageType stage = GameManager::StageManager().GetCurStageType();
  if (stage == StageType_Depot || stage == StageType_Naval) ShowCupResult();   // else after the report
}
// These counts go to WholeDatas, not to the cup's state, and no notification follows, so a screen
// already open isn't told of them here.
static void OnReceiveCwcubRecord(const TSM_CWCUP_RECORD& msg) {
  Datas<WholeDatas>().TW2WinCount = int(msg.wincount);
  Datas<WholeDatas>().TW2RaceCount = int(msg.racecount);
}
// This and the next two keep nothing. The message goes straight to whoever listens at that moment,
// so a screen must subscribe before it asks, and copy what it wants to use later.
static void OnReceiveCwcubFleetRecord(const TSM_CWCUP_FLEET_RECORD& msg) { OnDelegateReceiveCwcubFleetRecord(msg); }
static void OnReceiveCwcubMemberBest(const TSM_CWCUP_MEMBER_BEST& msg) { OnDelegateReceiveCwcubMemberBest(msg); }
static void OnReceiveCwcubMemberBetail(const TSM_CWCUP_MEMBER_DETAIL& msg) { OnDelegateReceiveCwcubMemberBetail(msg); }
static void OnReceiveCwcubError(const PROTO_CW_CUP::TSM_ERROR& msg) { ForceErrorMsg(msg.errorid); }

void SendServerCwcubInfo() { Send(CM_CWCUB_INFO); }
void SendServerCwcubInfoSimple() { Send(CM_CWCUB_INFO_SIMPLE); }
void SendServerCwcubShipInfo() { Send(CM_CWCUB_SHIP_INFO); }
void SendServerCwcubShipListInfo() { Send(CM_CWCUB_SHIPLISTINFO); }
void SendServerCwcubShipList(const List<std::uint32_t>& ships) {
  // Goes through the same handler as the server's message, so the choice is stored and shown
  // before the request is even sent. If the server does send a list, it replaces this one whole.
  OnReceiveCwcubShipList({.shipid = ships});   // servers may not repeat what they are told
  Send(CM_CWCUB_SHIPLIST, {.shipid = ships});
}
void SendServerCwcubDraw() { Send(CM_CWCUB_DRAW); }
void SendServerCwcubArenaList() { Send(CM_CWCUB_ARENALIST); }
void SendServerCwcubNeedArenaData(bool isNeeded) { Send(CM_CWCUP_NEEDARENADATA, {.needdata = isNeeded}); }
void SendToServerCwcubAddTeam() { Send(CM_CWCUB_ADDTEAM); }
void SendToServerCwcubDeleteMember(const std::string& role) { Send(CM_CWCUB_DELETEMEMBER, {.roleid = role}); }
void SendToServerCwcubChangeShip(std::uint32_t ship) { Send(CM_CWCUB_CHANGESHIP, {.shipid = ship}); }
void SendToServerCwcubChangeCaptain(const std::string& role) { Send(CM_CWCUB_CHANGECAPTAIN, {.roleid = role}); }
void SendServerCwcubExitTeam() { Send(CM_CWCUB_EXITTEAM); }
void SendServerCwcupRank() { Send(CM_CWCUP_RANK); }
// SendAndWait here and below is matched by HideWaiting in kGuildCup, on the rows of the answers
// and on the error's, so that a refusal ends the wait too.
void SendToServerCwcupFleetRecord(std::uint32_t cup) { SendAndWait(CM_CWCUP_FLEET_RECORD, {.stdid = cup}); }
void SendServerCwcubMemberDetail(std::uint32_t cup, const std::string& guild) {
  SendAndWait(CM_CWCUP_MEMBER_DETAIL, {.stdid = cup, .fleetid = guild});
}

// A new message needs its row here, or its handler is not reached. Rows may name functions without
// a parameter, as ForgetCupTeam, which OnReceiveGuildQuit calls as well. Give a row HideWaiting
// when it answers a SendAndWait.
const Handlers kGuildCup{
    {SM_CWCUB_INFO, OnReceiveCwcubInfo},
    {SM_CWCUB_INFO_SIMPLE, OnReceiveCwcubInfoSimple},
    {SM_CWCUB_SHIP_INFO, OnReceiveCwcubShipInfo},
    {SM_CWCUB_TEAM, OnReceiveCwcubTeamInfo},
    {SM_CWCUB_DELETETEAMMEMBER, OnReceiveCwcubDeleteMember},
    {SM_CWCUB_EXITTEAM, OnReceiveCwcubExitTeam},
    {SM_CWCUB_DELETETEAM, ForgetCupTeam},
    {SM_CWCUB_CHANGESHIP, OnReceiveCwcubChangeShip},
    {SM_CWCUB_CHANGECAPTAIN, OnReceiveCwcubChangeCaptain},
    {SM_CWCUB_SHIPLIST, OnReceiveCwcubShipList},
    {SM_CWCUB_STATUS_UPDATE, OnReceiveCwcubStatusUpdate},
    {SM_CWCUP_RANK, OnReceiveCwcupRank},
    {SM_CWCUP_WIN_OR_LOSE, OnReceiveCwcupWinOrLose},
    {SM_CWCUB_ARENALIST, OnReceiveCwcubAreaList},
    {SM_CWCUB_ARENA_APEND, OnReceiveCwcubAreaApend},
    {SM_CWCUB_ARENA_REMOVE, OnReceiveCwcubAreaRemove},
    {SM_CWCUP_RECORD, OnReceiveCwcubRecord},
    {SM_CWCUP_FLEET_RECORD, OnReceiveCwcubFleetRecord, HideWaiting},
    {SM_CWCUP_MEMBER_BEST, OnReceiveCwcubMemberBest, HideWaiting},
    {SM_CWCUP_MEMBER_DETAIL, OnReceiveCwcubMemberBetail, HideWaiting},
    {PROTO_CW_CUP::SM_ERROR, OnReceiveCwcubError, HideWaiting},
};
}
