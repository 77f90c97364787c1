// Keeps the teams of the guild's PVE.
#include "handlers/guild/guild_pve.h"

#include "core/doors/toasts.h"
#include "core/stages/where.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/matches/invitations.h"
#include "handlers/send_and_wait.h"
#include "net/codec/handlers.h"
#include "tables/StdPVE.h"
using namespace PROTO_PVE_ROOM;

// Takes the messages about PVE teams into Datas<GuildPve>() and passes them on to the
// notifications of guild_pve.h. Most go through Keep, which merges and then notifies; the handlers
// written out add a toast, or file an invitation instead. The requests change nothing locally: the
// state moves only when the server's message arrives. Teams are told apart by their stage's pve
// id, which nearly all the requests carry.
inline namespace NetDataReceiver_Depot {
// What most messages do.
template <auto merge, auto& changed, class Message>
static void Keep(const Message& msg) {
  (Datas<GuildPve>().*merge)(msg);
  // Comes after the merge, so a listener may read either the message or the state. What `merge`
  // returns is dropped; a handler that needs it, as OnReceivePveChangeCaptain does, can't be a
  // Keep.
  changed(msg);
}

static void OnReceivePveKickTeamMember(const TSM_KICK_TEAM_MEMBER& msg) {
  Datas<GuildPve>().PveKickTeamMember(msg);
  // Only the one who was kicked sees the toast. Listeners are told of anybody's removal.
  if (ToText(msg.kick_role_id) == Datas<Player>().RoleId()) ShowToast(Localise("ID_eError_Team_KickedTeam"));
  OnReceivePVEKickTeamMemberDelegate(msg);
}
static void OnReceivePveChangeCaptain(const TSM_CHANGE_CAPTAIN& msg) {
  const auto captain = Datas<GuildPve>().PveChangeCaptain(msg);
  // The merge gives back the new captain, or nothing if it finds none. The toast also needs the
  // player to be in the team of that stage, so changes in other teams pass without one but still
  // reach the listeners.
  if (captain && Datas<GuildPve>().InThePveTeam(msg.pve_id))
    ShowToast(Localise("ID_PveChangeCaptain", ToText(captain->RoleName)));
  OnReceivePveChangeCaptainDelegate(msg);
}
static void OnReceivePveUpdateJob() {}   // the captain's change tells it too

// Free means in no PVE team, for which the id is 0, and with no battle room held. Either one is
// enough to turn an invitation away.
static bool IsFree() { return Datas<GuildPve>().GetCurMyJoinPveId() == 0 && !Datas<BattleRoom>().RoomData; }
static void OnReceivePveInvite(const TSM_INVITE& msg) {
  const std::string inviter = ToText(msg.role_id);
  // An invitation that fails a check here or on the next line is dropped, not kept until the
  // player is free. The stage must also be in the StdPVE table, so an unknown pve_id never reaches
  // the invitations.
  if (!IsInLobby() || inviter == Datas<Player>().RoleId()) return;
  if (!GetMetaData<StdPVE>(int(msg.pve_id)) || !IsFree()) return;
  // Filed under the stage's id as text and the inviter: pve_id 7 gives "7".
  KeepFirstInvitation(GuildPve_Invite, std::to_string(msg.pve_id), Ref<TSM_INVITE>(msg), inviter);
}

// The one request here that waits. The wait ends with SM_PVE_INFO, the only row of kGuildPve with
// HideWaiting, so the two must change together.
void SendToServerPVEInfoList() { SendAndWait(CM_ASK_PVE_INFO); }
void SendToServerPveOpenPveUI() { Send(CM_OPEN_PVE_UI); }     // the page of raids is shown; nothing answers
void SendToServerPveClosePveUI() { Send(CM_CLOSE_PVE_UI); }   // it is hidden, or the fleet's screen closes
void SendToServerPveAskOpenPve(std::uint32_t pve) { Send(CM_ASK_OPEN_PVE, {.pve_id = pve}); }
void SendToServerPveAskClearCD(std::uint32_t pve) { Send(CM_ASK_CLEAR_CD, {.pve_id = pve}); }
void SendToServerPveAskBuyChallenge() { Send(CM_ASK_BUY_CHALLENGE); }
void SendToServerPveJoinTeam(std::uint32_t pve) { Send(CM_JOIN_PVE_TEAM, {.pve_id = pve}); }
void SendToServerPveQuitTeam(std::uint32_t pve) { Send(CM_QUIT_PVE_TEAM, {.pve_id = pve}); }
void SendToServerPveKick(std::uint32_t pve, const std::string& role) {
  Send(PROTO_PVE_ROOM::CM_KICK, {.pve_id = pve, .role_id = role});
}
void SendToServerPveChangeWarShip(std::uint32_t pve, const std::string& role, std::uint32_t warship) {
  Send(CM_CHANGE_WARSHIP, {.pve_id = pve, .role_id = role, .WarshipStdID = warship});
}
// Being ready and taking it back are two messages, not one with a flag, and neither names a role,
// unlike the change of warship above.
void SendToServerPveReady(std::uint32_t pve) { Send(CM_READY, {.pve_id = pve}); }
void SendToServerPveCancelReady(std::uint32_t pve) { Send(CM_CANCEL_READY, {.pve_id = pve}); }
void SendToServerPveMatchEnter(std::uint32_t pve) { Send(CM_MATCH_ENTER, {.pve_id = pve}); }
void SendToServerPveAskInvite(std::uint32_t pve, const List<std::string>& roles) {
  Send(CM_ASK_INVITE, {.pve_id = pve, .invite_role_id = {roles.begin(), roles.end()}});
}

// The Keep rows pair a merge of GuildPve with the notification to call. Nothing in Keep checks
// that the two belong together, so a new row needs care that both are for its message.
const Handlers kGuildPve{
    {SM_PVE_INFO, Keep<&GuildPve::UpdatePveInfo, OnReceivePVEInfoDelegate>, HideWaiting},
    {SM_ADD_TEAM_MEMBER, Keep<&GuildPve::PveAddTeamMember, OnReceivePVEAddTeamMemberDelegate>},
    {SM_QUIT_TEAM_MEMBER, Keep<&GuildPve::PveQuitTeamMember, OnReceivePVEQuitTeamMemberDelegate>},
    {SM_KICK_TEAM_MEMBER, OnReceivePveKickTeamMember},
    {SM_UPDATE_WARSHIP, Keep<&GuildPve::PveUpdateWarShip, OnReceivePVEUpdateWarShipDelegate>},
    {SM_UPDATE_REDAY, Keep<&GuildPve::PveUpdateReaday, OnReceivePveUpdateReadayDelegate>},
    {SM_CHANGE_CAPTAIN, OnReceivePveChangeCaptain},
    {PROTO_PVE_ROOM::SM_UPDATE_JOB, OnReceivePveUpdateJob},
    {SM_REMOVE_TEAM, Keep<&GuildPve::PveRemoveTeam, OnReceivePveRemoveTeamDelegate>},
    {SM_UPDATE_PVE_CD, Keep<&GuildPve::PveUpdatePveCd, OnReceivePveUpdatePveCdDelegate>},
    {SM_UPDATE_CHALLENGE, Keep<&GuildPve::PveUpdateChallege, OnReceivePveUpdateChallegeDelegate>},
    {SM_UPDATE_PVE_STATUS, Keep<&GuildPve::PveUpdatePveStatus, OnReceivePveUpdatePveStatusDelegate>},
    {SM_UPDATE_JOIN_PVE, Keep<&GuildPve::PveUpdateUpdateJoinPve, OnReceivePveUpdateJoinPveDelegate>},
    {SM_REMOVE_CD, Keep<&GuildPve::PveRemoveCD, OnReceivePveRemoveCDDelegate>},
    {SM_INVITE, OnReceivePveInvite},
};
}
