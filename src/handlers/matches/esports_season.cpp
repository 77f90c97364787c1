// Merges what the server tells of the season, then lets the screens draw themselves anew.
#include "handlers/matches/esports_season.h"

#include "core/doors/toasts.h"
#include "data/global/esports/season.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "net/codec/handlers.h"
using namespace PROTO_ESPORTS_SEASON;
using namespace PROTO_SOCIAL_ESPORTS;

// Keeps two things up to date from the server's messages: the season with the player's search for
// a match, and the fleet's team. The first two share one notification, and the changes to the
// fleet share another, so listeners redraw from Datas<EsportsSeason>() without being told what
// exactly changed. Full messages replace what was stored, while smaller ones add, remove or update
// single entries. The requests at the end change nothing here themselves; their effect shows only
// when a message comes back.
inline namespace NetDataReceiver_Depot {
static EsportsSeason& Own() { return Datas<EsportsSeason>(); }

static void OnReciveEsportSeasonInfo(const TSCM_ESPORTS_SEASON_INFO& msg) {
  Own().EsportSeasonInfo = msg;
  OnDelegateEsportSeasonInfo();
}
// Only shows the error; the season stored before stays and no listener is told.
static void OnReciveEsportSeasonInfoError(const TSCM_ESPORTS_SEASON_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Builds a fresh record from the two values, so that messages of different types end up in the
// same field. The record is set before the notification, because listeners read it from there.
static void SetMatch(std::uint32_t status, std::uint32_t time) {
  Own().EsportMatchInfo = TSCM_ESPORTS_MATCH_INFO{.match_status = status, .time = time};
  OnDelegateEsportSeasonInfo();
}
static void OnReciveEsportBattleStatusInfo(const TSCM_ESPORTS_MATCH_INFO& msg) { SetMatch(msg.match_status, msg.time); }
static void OnReciveEsportBattleStatusStart(const TSCM_ESPORTS_MATCH_START& msg) {
  SetMatch(msg.match_status, msg.time);
}
// A lost or cancelled match doesn't empty the record but writes status 0 and time 0 over it, so
// readers must go by these values and not by whether a record exists.
static void OnReciveEsportBattleStatusFailed() { SetMatch(0, 0); }
static void OnReciveEsportBattleStatusCannel() { SetMatch(0, 0); }

// The fleet's team

static void OnReciveEsportsFleetInfo(const TSCM_ESPORT_FLEET_INFO& msg) {
  Own().EsportFleetInfo = msg;
  // Entries without a role are dropped before listeners hear of the list, so they needn't check
  // for them. It works on the stored copy, as the message is const, and keeps the order: of five
  // members with the second and fourth lacking a role, the first, third and fifth remain.
  std::erase_if(Own().EsportFleetInfo->Members, [](auto& member) { return !member->Role; });
  OnDelegateReceiveEpsortsFleetInfo();
}
static void OnReciveEsportsFleetListAppend(const TSCM_ESPORT_FLEET_LIST_APPEND& msg) {
  Own().AppendEpsortsFleetListRole(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
static void OnReciveEsportsFleetListRemove(const TSCM_ESPORT_FLEET_LIST_REMOVE& msg) {
  Own().RemoveEpsortsFleetListRole(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
static void OnReciveEsportsFleetTeamAppend(const TSCM_ESPORT_FLEET_TEAM_APPEND& msg) {
  Own().AppendEpsortsFleetTeamMember(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
static void OnReciveEsportsFleetTeamRemove(const TSCM_ESPORT_FLEET_TEAM_REMOVE& msg) {
  Own().RemoveEpsortsFleetTeamMember(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
static void OnReciveEsportsFleetTeamMemberUpdate(const TSCM_ESPORT_FLEET_TEAM_UPDATE& msg) {
  Own().UpdateEpsortsFleetTeamMember(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
// The application is added to the stored fleet data; agreeing to one is a separate request that
// names the role.
static void OnReciveEsportsFleetCaptainApply(const TSCM_ESPORT_FLEET_CAPTAIN_APPLY& msg) {
  Own().UpdateEpsortsFleetAddApply(msg);
  OnDelegateReceiveEpsortsFleetInfo();
}
// Nothing is stored: both scores travel only in the notification, so a screen that isn't listening
// at that moment can't read them later.
static void OnReciveEsportsFleetMatchNull(const TSCM_ESPORT_FLEET_BYE& msg) {
  OnDelegateReceiveEpsortsFleetMatchNull(msg.AddScore, msg.Score);
}

void SendEsportSeasonInfo() { Send(CSM_ESPORTS_SEASON_INFO); }
void SendEsprotBattleStartMatch() { Send(CSM_ESPORTS_MATCH_START); }
void SendEsportBattleCancelMatch() { Send(CSM_ESPORTS_MATCH_CANCEL); }
void SendEsportBattleMatchStatusInfo() { Send(CSM_ESPORTS_MATCH_INFO); }
void SendGetFleetEsportsInfo() { Send(CSM_ESPORT_FLEET_INFO); }
// Joining the fleet's list and joining its team are separate requests, each with its own way out.
void SendGetFleetEsportsJoinList() { Send(CSM_ESPORT_FLEET_JOIN); }
void SendGetFleetEsportsQuitList() { Send(CSM_ESPORT_FLEET_QUIT); }
void SendGetFleetEsportsJoinTeam() { Send(CSM_ESPORT_FLEET_TEAM_JOIN); }
void SendGetFleetEsportsLeaveTeam() { Send(CSM_ESPORT_FLEET_TEAM_QUIT); }
// Ready and not ready are two messages here, not one message with a flag.
void SendGetFleetEsportsTeamReady() { Send(CSM_ESPORT_FLEET_TEAM_READY); }
void SendGetFleetEsportsTeamUnReady() { Send(CSM_ESPORT_FLEET_TEAM_UN_READY); }
void SendGetFleetEsportsApplyTeamCaptain() { Send(CSM_ESPORT_FLEET_TEAM_CAPTAIN_APPLY); }
void SendGetFleetEsportsApplyTeamCaptainAgree(const std::string& role) {
  Send(CSM_ESPORT_FLEET_TEAM_CAPTAIN_AGREE, {.RoleID = role});
}

// No entry has HideWaiting, because the requests above go out with plain Send and leave nothing
// waiting.
const Handlers kEsportsSeason{
    {SCM_ESPORTS_SEASON_INFO, OnReciveEsportSeasonInfo},
    {SCM_ESPORTS_SEASON_ERROR, OnReciveEsportSeasonInfoError},
    {SCM_ESPORTS_MATCH_INFO, OnReciveEsportBattleStatusInfo},
    {SCM_ESPORTS_MATCH_START, OnReciveEsportBattleStatusStart},
    {SCM_ESPORTS_MATCH_LOST, OnReciveEsportBattleStatusFailed},
    {SCM_ESPORTS_MATCH_CANCEL, OnReciveEsportBattleStatusCannel},
    {SCM_ESPORT_FLEET_INFO, OnReciveEsportsFleetInfo},
    {SCM_ESPORT_FLEET_LIST_APPEND, OnReciveEsportsFleetListAppend},
    {SCM_ESPORT_FLEET_LIST_REMOVE, OnReciveEsportsFleetListRemove},
    {SCM_ESPORT_FLEET_TEAM_APPEND, OnReciveEsportsFleetTeamAppend},
    {SCM_ESPORT_FLEET_TEAM_REMOVE, OnReciveEsportsFleetTeamRemove},
    {SCM_ESPORT_FLEET_TEAM_UPDATE, OnReciveEsportsFleetTeamMemberUpdate},
    {SCM_ESPORT_FLEET_CAPTAIN_APPLY, OnReciveEsportsFleetCaptainApply},
    {SCM_ESPORT_FLEET_BYE, OnReciveEsportsFleetMatchNull},
};
}
