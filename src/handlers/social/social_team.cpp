// Keeps the team of players from all servers. What changes a team that the player isn't in changes nothing.
#include "handlers/social/social_team.h"

#include "core/doors/chat.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/stages/where.h"
#include "core/text/server_time.h"
#include "core/text/text_filter.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/social_team.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/matches/invitations.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "net/codec/handlers.h"
#include "tables/StdTeamMode.h"
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVP;

// Applies the server's messages about the cross-server team to Datas<SocialTeam>() and sends the
// player's requests. The table at the end ties message ids to handlers; a handler first changes
// the stored state and then raises its notification, so listeners read the new state. Requests
// change nothing here: their effect comes back later as a message. The player's rank, battle mode
// and battle status stand in Datas<Team>(), which the handlers of team.cpp write too. End() is the
// common way out, whether the team was deleted, the player left or the server closed.
inline namespace NetDataReceiver_Depot {
// Gives the stored team itself, so what a handler writes through the result lands in
// Datas<SocialTeam>(). Test it before use: after End() there is no info to read a team from.
static Ref<stTeam> Own() {   // none: the player has no team
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  return info ? info->Team : nullptr;
}
static Ref<stTeamMember> TeamMate(const Text& role) { return Datas<SocialTeam>().GetSocialTeamMemberInfo(role); }
static bool IsPlayer(const Text& role) { return ToText(role) == Datas<Player>().RoleId(); }
// METeamStatus has three values here: Header for the captain, Member for the others, and Create,
// set by End(), for a player without a team.
static void SetStatus(const Text& captain) {
  Datas<Team>().METeamStatus = IsPlayer(captain) ? ETeamStatus_Header : ETeamStatus_Member;
}
// Asks for several roles in one message; an empty list sends nothing.
static void AskWhoTheyAre(const List<Text>& roles) {
  if (!roles.empty()) Send(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = roles});
}

static void OnReceiveSocialTeamTeamInfo(const TSCM_TEAM_INFO& msg) {
  SocialTeam& datas = Datas<SocialTeam>();
  // Must come first: the loop below, and later the quit and captain handlers, read
  // member->Role->RoleID without a test, so an entry without a Role may not stay in the list.
  std::erase_if(msg.Team->Members, [](auto& member) { return !member->Role; });
  // Decided only when no team was stored before, hence ahead of the line that stores the new one.
  // Entering a team that then counts 3 members gives true; a team just made, with 1 member, gives
  // false. Later infos leave the answer as it is.
  if (!datas.SocialTeamInfo) datas.IsNewcomer = msg.Team->Members.size() > 1;
  // PVE confirmations last only while the player is in the lobby and the team stays the same. A
  // repeated info for team "7" in the lobby keeps them; one for team "8", or one that arrives
  // outside the lobby, clears them. Own() must still be the old team here, so this too stands
  // before the new one is stored.
  if (!IsInLobby() || !Own() || ToText(Own()->TeamID) != ToText(msg.Team->TeamID)) datas.SocialPVETeamCofirmDic = {};
  // Being in a team ends the player's own search for one.
  datas.SocialMemberMatchInfo = nullptr;
  datas.SocialTeamInfo = msg;
  // Without a row, TeamBattleMode keeps its former value.
  if (const auto mode = FindMetaData<StdTeamMode>(int(msg.Team->Team_Mode)))   // none: against the computer
    Datas<Team>().TeamBattleMode = std::uint32_t(mode->battle_mode);
  SetStatus(msg.Team->Captain_RoleID);
  List<Text> roles;
  for (const auto& member : msg.Team->Members) roles.push_back(member->Role->RoleID);
  AskWhoTheyAre(roles);
  OnDelegateReceiveSocialTeamTeamInfo();
  ShowTeamRoom();
}
// Clears what belongs to the team: info, confirmations, status, chat and room. It takes no
// message, so the table can also bind it directly to SCM_TEAM_DELETE. The player's own search is
// not touched.
static void End() {
  // Read before the info is cleared, as listeners are told which type of team has ended. With type
  // 0 the notification is left out, but the clearing still runs.
  const int type = Datas<SocialTeam>().GetSocialETeamType();
  Datas<SocialTeam>().SocialTeamInfo = nullptr;
  Datas<SocialTeam>().SocialPVETeamCofirmDic = {};
  Datas<Team>().METeamStatus = ETeamStatus_Create;
  Datas<Team>().METeamBattleStatus = ETeamBattleStatus_ReadyBattle;
  Datas<LobbyChat>().ForgetTeam();
  SocialChatSubSystem::LeaveTeamRooms();
  if (type) OnDelegateReceiveSocialTeamDelete(type);
  LeaveTeamRoom();
}

// Who is in it
static void OnReceiveSocialTeamTeamJoin(const TSCM_TEAM_JOIN& msg) {
  const auto team = Own();
  if (!team) return;
  const Text role = msg.Member->Role->RoleID;
  // Someone already in the list isn't added a second time, though the toast and the notification
  // still follow.
  if (!TeamMate(role)) team->Members.push_back(msg.Member);
  if (!IsPlayer(role)) AskWhoTheyAre({role});
  ShowToast(Localise("ID_SocialJoinTeamTip", ToText(msg.Member->Role->RoleName)));
  // The newcomer is already counted: with room for 3 and two members before, his joining makes 3
  // and the captain gets the second toast. Other members don't see it.
  if (team->Members.size() == team->Member_CountMax && IsPlayer(team->Captain_RoleID))
    ShowToast(Localise("ID_SocialTeamFullTip"));
  OnDelegateReceiveSocialTeamJoin(msg.Member);
}
static void OnReceiveSocialTeamTeamQuit(const TSCM_TEAM_QUIT& msg) {
  // Tested before Own(), so the player's own leaving clears everything even when no team is
  // stored.
  if (IsPlayer(msg.Member_RoleID)) return End();
  const auto team = Own();
  if (!team) return;
  std::erase_if(team->Members, [&](auto& member) { return ToText(member->Role->RoleID) == ToText(msg.Member_RoleID); });
  OnDelegateReceiveSocialTeamQuit(ToText(msg.Member_RoleID));
}
static void OnReceiveSocialTeamTeamCaptainSwap(const TSCM_TEAM_CAPTAIN_SWAP& msg) {
  // The captain is recorded in three places that have to agree: the team's Captain_RoleID, the
  // members' IsCaptain and the player's METeamStatus. Setting the flag by comparison also takes it
  // from the former captain.
  if (const auto team = Own()) {
    team->Captain_RoleID = msg.NewCaptain_RoleID;
    for (const auto& member : team->Members)
      member->IsCaptain = ToText(member->Role->RoleID) == ToText(msg.NewCaptain_RoleID);
    SetStatus(msg.NewCaptain_RoleID);
  }
  // Raised even without a team, as in the other handlers that report a change; listeners have to
  // cope with finding none.
  OnDelegateReceiveSocialTeamChange();
}

// What they bring along
static void OnReceiveSocialTeamTeamReady(const TSCM_TEAM_READY& msg) {
  if (const auto member = TeamMate(msg.Member_RoleID)) member->IsReady = msg.Is_Ready;
  // Who is no longer ready has not confirmed either, so his entry, kept under his role id, goes
  // too. Becoming ready adds none here.
  if (!msg.Is_Ready) Datas<SocialTeam>().SocialPVETeamCofirmDic.Remove(ToText(msg.Member_RoleID));
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveSocialTeamTeamChangeWarship(const TSCM_TEAM_CHANGE_WARSHIP& msg) {
  // The message carries the whole equipment, so these fields are overwritten together. Commander
  // and Pokemon come along with the ship, although each also has a message of its own below.
  if (const auto member = TeamMate(msg.Member_RoleID)) {
    member->WarshipStdID = msg.Warship_StdID;
    member->WarshipRank = msg.Warship_Rank;
    member->IsElite = msg.Warship_IsElite;
    member->WarshipMedal = msg.WarshipMedal;
    member->HonorType = msg.HonorType;
    member->FightCapcity = msg.FightCapcity;
    member->KeepsakeStdID = msg.KeepsakeStdID;
    member->KeepsakeStar = msg.KeepsakeStar;
    member->WeaponSuit = msg.WeaponSuit;
    member->WarshipZoomLv = msg.WarshipZoomLv;
    member->Commander = msg.Commander;
    member->Pokemon = msg.Pokemon;
  }
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveTEAM_CHANGE_COMMANDER(const TSCM_TEAM_CHANGE_COMMANDER& msg) {
  Datas<SocialTeam>().UpdataTEAM_CHANGE_COMMANDER(msg);
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveTEAM_CHANGE_POKEMONUID(const TSCM_TEAM_CHANGE_POKEMONUID& msg) {
  Datas<SocialTeam>().UpdataTEAM_CHANGE_POKEMONUID(msg);
  OnDelegateReceiveSocialTeamChange();
}

// Where they go
static void OnReceiveSocialTeamTeamChangeMode(const TSCM_TEAM_CHANGE_MODE& msg) {
  if (const auto team = Own()) {
    team->Team_Mode = msg.New_Team_Mode;
    // The new mode also sets how many may join: with a team_number of 5, Member_CountMax becomes
    // 5, and the join that makes five members counts as filling the team. Without a row the old
    // limit stays.
    if (const auto mode = GetMetaData<StdTeamMode>(int(msg.New_Team_Mode)))
      team->Member_CountMax = std::uint32_t(mode->team_number);
  }
  OnDelegateReceiveSocialTeamChange();
}
static void OnReciveSocialTeamChangePveId(const TSCM_TEAM_CHANGE_INSTANCE& msg) {
  // For PVE, Team_Mode holds the instance instead of a row of StdTeamMode. Whoever reads the field
  // has to know which kind of team it is.
  if (const auto team = Own()) team->Team_Mode = msg.New_Instance;
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveSocialTeamSearchMember(const TSCM_TEAM_SEARCH_MEMBER& msg) {
  if (const auto team = Own()) team->IsOpenSearchMember = msg.IsOpen;
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveTeamNameChange(const TSCM_TEAM_CHANGE_TEAMNAME& msg) {
  Datas<SocialTeam>().UpdataTeamName(msg);
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveTeamMatchServerSelect(const TSCM_TEAM_MATCH_SVR_SELECT& msg) {
  // Kept with the data of the other kind of team, and no notification is raised.
  Datas<Team>().MatchServerKey = msg.MatchSvr_Key;
}

// The player's own search
static void OnReceiveSocialTeamMemberInfo(const TSCM_TEAM_MEMBER_INFO& msg) {
  const auto before = Datas<SocialTeam>().SocialMemberMatchInfo;
  // The clock starts anew only if no search was stored or its PVEId differs. A search for 12
  // stored at time 100 and reported again at 130 still counts from 100; a report for 13 at 130
  // counts from 130. The comparison needs the old info, so it precedes the assignment.
  if (!before || before->PVEId != msg.PVEId) Datas<SocialTeam>().SearchBegan = GameTime();
  // No stored info means no search; a message with IsSearch false therefore ends it just as a
  // cancel does.
  Datas<SocialTeam>().SocialMemberMatchInfo = msg.IsSearch ? Ref<TSCM_TEAM_MEMBER_INFO>(msg) : nullptr;
  OnDelegateReceiveSocialMemberMatchInfo();
}
static void OnReceiveSocialTeamSearchTeamCancel() {
  Datas<SocialTeam>().SocialMemberMatchInfo = nullptr;
  OnDelegateReceiveSocialMemberMatchInfo();
}
static void OnReceiveSocialTeamServerClose() {   // nobody searches any more, nor would a cancelled search be answered
  // End() leaves the search alone, so it is ended here separately, with its own notification.
  OnReceiveSocialTeamSearchTeamCancel();
  End();
}
static void OnReceiveSocialTeamPVPSearchTeam(const TSCM_TEAMPVP_SEARCH_TEAM& msg) {
  OnDelegateReceiveSocialTeamPVPSearchTeam(msg);
}

// Invitations, and what they say
static void OnReceiveSocialTeamTeamInvite(const TSCM_TEAM_INVITE& msg) {
  // Whatever isn't PVP is kept as a PVE invitation. The team id goes with it as the key.
  KeepInvitation(msg.Team_Type == ETeamType_PVP ? SocialTeam_Invite : SocialPve_Invite, ToText(msg.TeamID),
                 Ref<TSCM_TEAM_INVITE>(msg));
}
static void OnReceiveSocialTeamTeamRefuse(const TSCM_TEAM_REFUSE& msg) {
  ShowToast(
      Localise("ID_SocialTeamTeamRefuseTip", ToText(msg.Refuser_Role->SvrName), ToText(msg.Refuser_Role->RoleName)));
}
static void OnReceiveSocialTeamTeamChat(const TSCM_TEAM_CHAT& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_TEAM_CHAT>(msg));
}
static void OnReceiveSocialTeamTeamVoice(const TSCM_TEAM_VOICE& msg) { OnDelegateReceiveSocialTeamVoice(msg); }
static void OnReceiveSocialTeamChatInvite(const TSCM_TEAM_CHAT_INVITE& msg) {
  // Comes first, so an invitation from someone on the blacklist reaches neither the stored PVE
  // invitations, nor the chat, nor the listeners.
  if (CheckBlackList(msg.Role->RoleID)) return;
  const Ref<TSCM_TEAM_CHAT_INVITE> invitation = msg;
  // PVE invitations are kept in two places, here and as a line of the chat; both are given the
  // same Ref.
  if (msg.Chat_TeamInfo->Team_Type == ETeamType_PVE) Datas<SocialTeam>().UpdatePveInviteDate(invitation);
  Datas<LobbyChat>().UpdateChatMessage(invitation);
  OnDelegateReceivePveChatInvite(msg);
}
// One body for the two error messages of different types; the table names the type, and Message
// needs nothing but an Error field.
template <class Message>
static void TellError(const Message& msg) {
  ShowErrorMsg(msg.Error);
}
static void OnReceiveSocialTEAM_MEMBER_ERROR(const TSCM_TEAM_MEMBER_ERROR& msg) {
  const std::string name = ToText(msg.ErrorRole->RoleName);
  // These two errors have texts of their own that name the member at fault; for the others the
  // name is handed on with the code.
  switch (msg.Error) {
    case PROTO_ERROR::eError_Team_NotSelectShip:
      return ShowToast(Localise("ID_Error_Guild_MateHasNoShip", name), Refusal);
    case PROTO_ERROR::eError_Team_Somebody_NotReady:
      return ShowToast(Localise("ID_Error_Guild_MateNotReady", name), Refusal);
    default: ShowMessageError(msg.Error, name);
  }
}
static void Ignore() {}   // other messages tell what came of it

// Creating takes a Team_Mode, while the two searches below take a Match_Mode: the numbers go into
// different fields and aren't interchangeable.
void SendToServerSocialTeamCreate(std::uint32_t mode, std::uint32_t ship) {
  Send(CSM_TEAMPVP_CREATE, {.Team_Mode = mode, .WarshipStdID = ship});
}
void SendToServerSocialCreateSearch(std::uint32_t mode, std::uint32_t ship) {
  Send(CSM_TEAMPVP_CREATE_SEARCH, {.WarshipStdID = ship, .Match_Mode = mode});
}
void SendToServerSocialTeamPVPCreateSearchTeam(std::uint32_t mode, std::uint32_t ship) {
  Send(CSM_TEAMPVP_SEARCH_TEAM, {.WarshipStdID = ship, .Match_Mode = mode});
}
void SendToServerSocialTeamCreateSearchTeamCancel() { Send(CSM_TEAM_SEARCH_TEAM_CANCEL); }
void SendToServerSocialTeamEnter(const std::string& team, std::uint32_t instance) {
  Send(CSM_TEAM_ENTER, {.TeamID = team, .instanceid = instance});
}

// Nothing is cleared yet. The team ends for the player when SCM_TEAM_QUIT comes back with his own
// role id, which leads to End().
void SendToServerSocialTeamQuit() { Send(CSM_TEAM_QUIT); }
// Ready and unready are two requests without content, but both outcomes arrive as one message,
// told apart by Is_Ready.
void SendToServerSocialTeamReady() { Send(CSM_TEAM_READY); }
void SendToServerSocialTeamUnReady() { Send(CSM_TEAM_UNREADY); }
void SendToServerSocialTeamChangeWarship(std::uint32_t ship, std::uint32_t replaceShipType) {
  Send(CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = ship, .ReplaceShipType = replaceShipType});
}
void SendToServerTEAM_CHANGE_COMMANDER(std::uint32_t commander) {
  Send(CSM_TEAM_CHANGE_COMMANDER, {.CommanderStdID = commander});
}
void SendToServerTEAM_CHANGE_POKEMONUID(std::uint32_t pet) { Send(CSM_TEAM_CHANGE_POKEMONUID, {.PokemonUID = pet}); }

void SendToServerSocialTeamInvite(const List<std::string>& roles) {
  Send(CSM_TEAM_INVITE, {.Target_RoleIDs = {roles.begin(), roles.end()}});
}

void SendToServerSocialTeamDelete(const std::string& team) { Send(CSM_TEAM_DELETE, {.TeamID = team}); }
void SendToServerSocialTeamKick(const std::string& role) { Send(CSM_TEAM_KICK, {.Member_RoleID = role}); }
void SendToServerSocialTeamChangeMode(std::uint32_t mode) { Send(CSM_TEAM_CHANGE_MODE, {.Team_Mode = mode}); }
void SendToServerSocialTeamPveChangeId(std::uint32_t instance) {
  Send(CSM_TEAM_CHANGE_INSTANCE, {.InstanceID = instance});
}
void SendToServerSocialSearchMember(bool isOpen) { Send(CSM_TEAM_SEARCH_MEMBER, {.IsOpen = isOpen}); }
void SendToServerChangeTeamName(const std::string& name) { Send(CSM_TEAM_CHANGE_TEAMNAME, {.New_Team_Name = name}); }
void SendToServerSocialTeamMatchEnter() { Send(CSM_TEAM_MATCH_ENTER); }
void SendToServerGetMatchServerList() { Send(CSM_TEAM_MATCH_SVR_LIST); }

void SendToServerSocialTeamChat(const std::string& text) {
  // Masked before sending, so the unmasked text never leaves through this function.
  Send(CSM_TEAM_CHAT, {.Chat_Text = TextContentFilter::Instance().Replace(text)});
}
void SendToServerSocialTeamVoice(const std::string& clip) { Send(CSM_TEAM_VOICE, {.DataStream = clip}); }
void SendToServerSocialTeamChatInvite(const Ref<stTeamChatInfo>& team) {
  Send(CSM_TEAM_CHAT_INVITE, {.Chat_TeamInfo = team});
}

// A handler takes either its message or nothing, as End and Ignore do. A new message needs its id
// here together with a handler whose parameter is that message's type.
const Handlers kSocialTeam{
    {SCM_TEAM_LIST, Ignore},
    {SCM_TEAM_INFO, OnReceiveSocialTeamTeamInfo},
    {SCM_TEAM_MEMBER_INFO, OnReceiveSocialTeamMemberInfo},
    {SCM_TEAM_DELETE, End},
    {SCM_TEAM_INVITE, OnReceiveSocialTeamTeamInvite},
    {SCM_TEAM_REFUSE, OnReceiveSocialTeamTeamRefuse},
    {SCM_TEAM_JOIN, OnReceiveSocialTeamTeamJoin},
    {SCM_TEAM_QUIT, OnReceiveSocialTeamTeamQuit},
    {SCM_TEAM_RES_INVITE, Ignore},
    {SCM_TEAM_JOIN_NO, Ignore},
    {SCM_TEAM_READY, OnReceiveSocialTeamTeamReady},
    {SCM_TEAM_CHANGE_MODE, OnReceiveSocialTeamTeamChangeMode},
    {SCM_TEAM_CHANGE_WARSHIP, OnReceiveSocialTeamTeamChangeWarship},
    {SCM_TEAM_CAPTAIN_SWAP, OnReceiveSocialTeamTeamCaptainSwap},
    {SCM_TEAM_SEARCH_MEMBER, OnReceiveSocialTeamSearchMember},
    {SCM_TEAM_CHANGE_INSTANCE, OnReciveSocialTeamChangePveId},
    {SCM_TEAM_CHANGE_TEAMNAME, OnReceiveTeamNameChange},
    {SCM_TEAM_CHAT, OnReceiveSocialTeamTeamChat},
    {SCM_TEAM_VOICE, OnReceiveSocialTeamTeamVoice},
    {SCM_TEAM_CHAT_INVITE, OnReceiveSocialTeamChatInvite},
    {SCM_TEAM_MATCH_ENTER, Ignore},
    {SCM_TEAM_MATCH_CANCEL, Ignore},
    {SCM_TEAM_MATCH_LEAVE, Ignore},
    {SCM_TEAM_CHANGE_COMMANDER, OnReceiveTEAM_CHANGE_COMMANDER},
    {SCM_TEAM_CHANGE_POKEMONUID, OnReceiveTEAM_CHANGE_POKEMONUID},
    {SCM_TEAM_SEARCH_TEAM_CANCEL, OnReceiveSocialTeamSearchTeamCancel},
    {SCM_TEAM_MATCH_SVR_SELECT, OnReceiveTeamMatchServerSelect},
    {SCM_TEAM_SERVER_CLOSE, OnReceiveSocialTeamServerClose},
    {SCM_TEAM_ERROR, TellError<TSCM_TEAM_ERROR>},
    {SCM_TEAM_MEMBER_ERROR, OnReceiveSocialTEAM_MEMBER_ERROR},
    {SCM_TEAMPVP_SEARCH_TEAM, OnReceiveSocialTeamPVPSearchTeam},
    {SCM_TEAMPVP_ERROR, TellError<TSCM_TEAMPVP_ERROR>},
};
}
