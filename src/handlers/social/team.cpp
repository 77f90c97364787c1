// Keeps the player's team, and asks the server to change it.
#include "handlers/social/team.h"

#include "core/device/game_prefs.h"
#include "core/doors/chat.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/server_time.h"
#include "core/text/text_filter.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/team.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/friends.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/matches/invitations.h"
#include "handlers/send_and_wait.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SETTING.h"
#include "net/codec/handlers.h"
#include "tables/StdTeamMode.h"
using namespace PROTO_CLIENT_TEAM;

// Mirrors the server's team in Datas<Team>() and sends the player's wishes about it. TeamInfo
// holds the team as received, while TeamID, the two modes and the two statuses stand beside it as
// separate fields, so a handler that changes one side has to change the other. Handlers store
// first and notify afterwards. Leaving empties the member list but keeps TeamInfo, which the
// handlers for members and modes read without a test. The table at the end also says which answers
// take the waiting sign away.
inline namespace NetDataReceiver_Depot {
static bool IsOwn(const Text& role) { return ToText(role) == Datas<Player>().RoleId(); }
// None if nobody in the team has this id, so callers test the result. TeamInfo itself must exist;
// after leaving, its list is empty and nobody is found.
static Ref<TMemberInfo> TeamMember(const Text& role) {
  return FindBy(Datas<Team>().TeamInfo->MemberInfo, &TMemberInfo::RoleID, role);
}

// Friends, the own guild, everybody or nobody may invite the player, as his settings say. 0: this one may.
static std::uint32_t GetInviteSetUpStatus(const std::string& inviter) {
  using namespace PROTO_ERROR;
  // A setting never made counts as 1, so at first everybody may invite.
  const bool friends = GamePrefs::GetIntValue(PrefsType_FriendTeam, 1) == 1;
  const bool guild = GamePrefs::GetIntValue(PrefsType_GuildTeam, 1) == 1;
  // Both switches on admit strangers too, not just friends and guild, so this case must come
  // before the single ones. With friends on and guild off, a guild member who is no friend gets
  // eError_Team_Refuse_Friend.
  if (friends && guild) return 0;
  if (friends) return Datas<Friends>().GetIsPlayerFriend(inviter) ? 0 : eError_Team_Refuse_Friend;
  if (guild) return Datas<Guild>().GetGuildMember(inviter) ? 0 : eError_Team_Refuse_Fleet;
  return eError_Team_Refuse_All;
}

// The player says for ships of how many stars he may be called: one of them has to fit into the team. Who has said
// nothing may be called for all.
static bool LikesStarsOf(std::uint32_t teamMode) {
  constexpr int kMostStars = 5;   // that have a switch
  const auto mode = FindMetaData<StdTeamMode>(int(teamMode));
  // hasSaid counts an answer for any number of stars, likes only a yes that the team's limit
  // allows. With max_ship_level 3, a yes for 2 stars accepts; a yes for 5 alone refuses; no
  // answers at all accept. An unknown mode skips the loop and refuses.
  bool hasSaid = false, likes = false;
  for (int stars = 1; mode && stars <= kMostStars; ++stars) {
    // The switches follow one another from PrefsType_OneStar: 3 stars read PrefsType_OneStar + 2.
    // The order of these values must stay as it is.
    const auto answer = Datas<ServerSettings>().GetServerSetting(PrefsType(PrefsType_OneStar + stars - 1));
    hasSaid |= bool(answer);
    likes |= answer && answer->nValue == 1 && stars <= mode->max_ship_level;
  }
  return mode && (likes || !hasSaid);
}

static void OnReceiveHandleTeamInvite(const TSM_TEAM_INVITE& msg) {
  const std::uint32_t refusal = GetInviteSetUpStatus(ToText(msg.Inviter_RoleID));
  // The server gets the refusal at once and the player sees nothing of it. If only the stars don't
  // fit, error_code is 0.
  if (refusal || !LikesStarsOf(msg.TeamMode))
    return Send(CM_IGNORE_INVITE,
                {.Inviter_RoleID = msg.Inviter_RoleID, .error_code = refusal, .Is_Multi_Send = msg.Is_Multi_Send});
  // ValidTime is a span, while the invitation is kept with a moment: at server time 1000 and a
  // ValidTime of 30 it runs until 1030.
  KeepInvitation(NomalTeam_Invite, ToText(msg.TeamID), Ref<TSM_TEAM_INVITE>(msg), CurServerTime() + msg.ValidTime);
}
static void OnReceiveHandleRemoveInvite() {}   // he keeps it until its time is over
static void OnReceiveHandleRemoveTeamInvite(const TSM_REMOVE_TEAM_INVITE& msg) {
  ForgetInvitations(NomalTeam_Invite, ToText(msg.TeamId));
}

// Keeps the captain in TeamInfo and the player's own status in step. It writes into TeamInfo, so a
// new team has to be stored before the call.
static void SetCaptain(const Text& role) {
  Datas<Team>().TeamInfo->Captain_RoleId = role;
  Datas<Team>().METeamStatus = IsOwn(role) ? ETeamStatus_Header : ETeamStatus_Member;
}
static void OnReceiveHandleTeamInfo(const TSM_TEAM_INFO& msg) {
  Team& team = Datas<Team>();
  team.TeamInfo = msg;
  team.TeamID = ToText(msg.TeamId);
  team.TeamBattleMode = msg.Battle_Mode;
  team.TeamRoomMode = msg.Team_Mode;
  SetCaptain(msg.Captain_RoleId);
  const auto self = FindBy(msg.MemberInfo, &TMemberInfo::RoleID, Datas<Player>().RoleId());
  // The names tell what comes next: a player who is ready waits for the battle, one who isn't can
  // still get ready. If he isn't among the members, he counts as not ready.
  team.METeamBattleStatus = self && self->Ready ? ETeamBattleStatus_WaitingBattle : ETeamBattleStatus_ReadyBattle;
  ShowTeamRoom();
  OnReceiveTeamInfo();
}
static void OnReceiveHandleChangeCpatain(const TSM_CHANGE_CAPTAIN& msg) {
  SetCaptain(msg.NewCaptain_RoleID);
  OnReceiveTeamChangeCpatain(msg);
}
static void OnReceiveHandleUpdateMode(const TSM_UPDATE_MODE& msg) {
  Team& team = Datas<Team>();
  // Both modes are written to TeamInfo and to their separate fields in one go, so that the two
  // never differ.
  team.TeamBattleMode = team.TeamInfo->Battle_Mode = msg.Battle_Mode;
  team.TeamRoomMode = team.TeamInfo->Team_Mode = msg.Team_Mode;
  team.TeamInfo->Max_Team_Count = msg.Team_Max_Count;
  // A new mode may seat members elsewhere. Seats of roles that aren't in the list are passed over.
  for (const auto& place : msg.movePos)
    if (const auto member = TeamMember(place->szRoleId)) member->Position = place->pos;
  OnReceiveUpdateMode(msg);
}
// Shared by quitting, which the table binds here directly, and disbanding. TeamID keeps its old
// value, so METeamStatus_Create is what tells that the player has no team; the chat invitations
// below rely on it.
static void LeaveTeam() {
  constexpr int kFarewell = 63;   // of StdUiSound
  UISoundPlayer::PlayUISound(kFarewell);
  Team& team = Datas<Team>();
  team.TeamInfo->MemberInfo.clear();
  team.METeamStatus = ETeamStatus_Create;
  team.METeamBattleStatus = ETeamBattleStatus_ReadyBattle;
  Datas<LobbyChat>().ForgetTeam();
  SocialChatSubSystem::LeaveTeamRooms();
  LeaveTeamRoom();
  OnReceiveDisbandTeam();
}
static void OnReceiveHandleDisbandTeam() {
  // Done on disbanding only; SM_QUIT_TEAM goes straight to LeaveTeam().
  Datas<Currencies>().EngeryConsume = 20;
  LeaveTeam();
}

// Members
static void OnReceiveHandleAddMember(const TSM_ADD_MEMBER& msg) {
  PutBy(Datas<Team>().TeamInfo->MemberInfo, msg.Add_Member, &TMemberInfo::RoleID);
  OnReceiveAddMember(*msg.Add_Member);
}
static void OnReceiveHandleRemoveMember(const TSM_REMOVE_MEMBER& msg) {
  // Held past the removal, because listeners are told the seat that became free, not the role, and
  // the seat is known only from the member. An unknown role changes nothing and isn't announced.
  const auto member = TeamMember(msg.RoleID);
  if (!member) return;
  RemoveBy(Datas<Team>().TeamInfo->MemberInfo, &TMemberInfo::RoleID, msg.RoleID);
  OnReceiveRemoveMember(int(member->Position));
}
static void OnReceiveHandleUpdateMemberInfo(const TSM_UPDATE_MEM_INFO& msg) {
  const auto member = TeamMember(msg.role_id);
  if (!member) return;
  member->RoleName = msg.name;
  member->level = msg.level;
  member->frameid = msg.frameid;
  OnReceiveUpdateMemberInfo(*member);
}
static void OnReceiveHandleUpdateWarship(const TSM_UPDATE_WARSHIP& msg) {
  for (const auto& ship : msg.ship) {
    // Stands before the search for the member, so the player's own choice is kept even if he isn't
    // in the list.
    if (IsOwn(ship->RoleID)) Datas<Team>().CurTeamSelectWarShipId = ship->WarshipStdID;
    const auto member = TeamMember(ship->RoleID);
    if (!member) continue;
    member->WarshipStdID = ship->WarshipStdID;
    member->WarshipRank = ship->WarshipRank;
    member->Elite = ship->Elite;
    // Raised once per member whose ship changed, whereas the handler for readiness below raises
    // one notification for the whole message.
    OnReceiveUpdateWarship(*member);
  }
}
static void OnRecceiveHandleUpdateReday(const TSM_UPDATE_REDAY& msg) {
  for (const auto& state : msg.updateReady) {
    const auto member = TeamMember(state->RoleID);
    if (!member) continue;
    member->Ready = state->Ready;
    // The player's readiness is kept twice, in his member entry and in METeamBattleStatus, and
    // both follow the server's word.
    if (IsOwn(state->RoleID))
      Datas<Team>().METeamBattleStatus = state->Ready ? ETeamBattleStatus_WaitingBattle : ETeamBattleStatus_ReadyBattle;
  }
  OnReceiveUpdateReady(msg);
}

static void OnReceiveHandleResult(const TSM_RESULT& msg) { OnReceiveResult(msg); }
static void OnReceiveHandleTeamError(const PROTO_CLIENT_TEAM::TSM_ERROR& msg) {
  // This text is filled in with values from the message. With fewer than three of them the error
  // is shown by its code like the others.
  if (msg.error_code == PROTO_ERROR::eError_Team_LadderScoreDiff_Big && msg.param.size() >= 3)
    ForceToast({.mDesc = Localise("eError_Team_LadderScoreDiff_Big", ToText(msg.param[0]), ToText(msg.param[1]))});
  else
    ShowErrorMsg(msg.error_code);
}

// The chat
static void OnReceiveHandleTeamChat(const PROTO_CLIENT_TEAM::TSM_CHAT& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<PROTO_CLIENT_TEAM::TSM_CHAT>(msg));
}
static void OnReceiveHandleChatInvite(const TSM_CHAT_INVITE& msg) {
  const Team& team = Datas<Team>();
  // A player in team "7" doesn't see invitations to team "8", but does see those to "7". After
  // leaving, the status is Create and the old TeamID no longer hides anything.
  const bool isInOther =
      team.IsTheTeam() && team.METeamStatus != ETeamStatus_Create && team.TeamID != ToText(msg.TeamID);
  if (isInOther || CheckBlackList(msg.RoleID)) return;
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT_INVITE>(msg));
}
static void OnReceiveHandleRealVoice(const PROTO_CLIENT_TEAM::TSM_VOICE& msg) { OnReceiveRealVoice(msg); }

static void OnReceiveHandleTeamFull(const TSM_CHAT_TEAM_FULL& msg) {   // its invitations show it
  // Both lists hold lines of various types, and TryGet picks out the chat invitations. The lines
  // are const, but the invitation behind the Ref isn't, so the stored one changes: with a
  // team_number of 3, MemberNumber becomes 3. An invitation whose mode has no row stays as it was.
  for (const auto* lines : {&Datas<LobbyChat>().ComplexDataList, &Datas<LobbyChat>().TeamDataList})
    for (const Any& line : *lines)
      if (const auto* invitation = line.TryGet<Ref<TSM_CHAT_INVITE>>();
          invitation && (*invitation)->TeamID == msg.TeamID)
        if (const auto mode = FindMetaData<StdTeamMode>(int((*invitation)->TeamMode)))
          (*invitation)->MemberNumber = std::uint32_t(mode->team_number);
  OnReceiveTeamFull(msg);
}

void SendToServerCreateTeam(const TCM_CREATE_TEAM& team) { Send(CM_CREATE_TEAM, team); }
void SendToServerInviteMember(const List<std::string>& roles) {
  Send(CM_INVITE_MEMBER, {.RoleID = {roles.begin(), roles.end()}});
}
void SendToServerOuitTeam() { Send(CM_QUIT_TEAM); }
void SendToServerKickTeam(const std::string& role) { Send(CM_KICK, {.Kick_RoleID = role}); }
void SendToServerDisbandTeam() { Send(CM_DISBAND_TEAM); }
void SendToServerChangeMode(std::uint32_t battleMode, std::uint32_t teamMode) {
  Send(CM_CHANGE_MODE, {.Battle_Mode = battleMode, .Team_Mode = teamMode});
}
// SendAndWait is used where the answer has HideWaiting in the table: SM_UPDATE_WARSHIP here,
// SM_UPDATE_REDAY for the two requests about readiness.
void SendToServerChangeWarship(std::uint32_t warship) { SendAndWait(CM_CHANGE_WARSHIP, {.WarshipStdID = warship}); }
void SendToServerReady() {
  constexpr int kReady = 60;   // of StdUiSound
  SendAndWait(CM_READY);
  UISoundPlayer::PlayUISound(kReady);
}
void SendToServerCancelReady() { SendAndWait(CM_CANCEL_READY); }
void SendToServerMatchNeter() { Send(CM_MATCH_ENTER); }
void SendToServerTeamChatContent(const std::string& text) {
  // The text is masked before it goes out, as in the chat of the cross-server team.
  Send(CM_CHAT, {.Chat_Text = TextContentFilter::Instance().Replace(text)});
}
void SendToServerPlayerVoice(const std::string& clip) { Send(PROTO_CLIENT_TEAM::CM_VOICE, {.DataStream = clip}); }
void SendToServerChatInvite(const TCM_CHAT_INVITE& invitation) { Send(CM_CHAT_INVITE, invitation); }
void SendToServerChatAccept(const TCM_CHAT_ACCEPT& answer) { Send(CM_CHAT_ACCEPT, answer); }

// HideWaiting belongs to messages that can settle a waiting request. SM_ERROR has it as well, so a
// refusal ends the waiting just as a success does; the answer to a new request sent with
// SendAndWait needs it too.
const Handlers kTeam{
    {SM_TEAM_INVITE, OnReceiveHandleTeamInvite},
    {SM_TEAM_INFO, OnReceiveHandleTeamInfo},
    {SM_ADD_MEMBER, OnReceiveHandleAddMember},
    {SM_REMOVE_MEMBER, OnReceiveHandleRemoveMember},
    {SM_UPDATE_WARSHIP, OnReceiveHandleUpdateWarship, HideWaiting},
    {SM_UPDATE_REDAY, OnRecceiveHandleUpdateReday, HideWaiting},
    {SM_CHANGE_CAPTAIN, OnReceiveHandleChangeCpatain},
    {SM_DISBAND_TEAM, OnReceiveHandleDisbandTeam},
    {SM_QUIT_TEAM, LeaveTeam},
    {SM_UPDATA_MODE, OnReceiveHandleUpdateMode, HideWaiting},
    {PROTO_CLIENT_TEAM::SM_ERROR, OnReceiveHandleTeamError, HideWaiting},
    {SM_REMOVE_INVITE, OnReceiveHandleRemoveInvite},
    {PROTO_CLIENT_TEAM::SM_CHAT, OnReceiveHandleTeamChat},
    {SM_REMOVE_TEAM_INVITE, OnReceiveHandleRemoveTeamInvite},
    {SM_RESULT, OnReceiveHandleResult, HideWaiting},
    {SM_UPDATE_MEM_INFO, OnReceiveHandleUpdateMemberInfo},
    {PROTO_CLIENT_TEAM::SM_VOICE, OnReceiveHandleRealVoice},
    {SM_CHAT_INVITE, OnReceiveHandleChatInvite},
    {SM_CHAT_TEAM_FULL, OnReceiveHandleTeamFull},
};
}
