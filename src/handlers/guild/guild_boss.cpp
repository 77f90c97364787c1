// Keeps the state of the guild's boss and of the player's team.
#include "handlers/guild/guild_boss.h"

#include "core/doors/chat.h"
#include "core/doors/guild.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/guild/bosses.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"
#include "handlers/matches/invitations.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "net/codec/handlers.h"
using namespace PROTO_FLEET_BOSS;

// Keeps the guild's boss, the player's team and the list of other teams in Datas<GuildBoss>(), and
// tells the screens of changes. The full team message sets up the player's team, and later
// messages alter single members of it; the boss and the personal results likewise come whole first
// and in pieces afterwards. LeaveHunters undoes what joining set up, in the shared team state and
// the chat too. The senders only ask, and the store follows when the server's messages come.
inline namespace NetDataReceiver_Depot {
static GuildBoss& Boss() { return Datas<GuildBoss>(); }
// Gives the player's team if the id is its own, and null if he has no team or the message speaks
// of another one. Handlers use it to keep messages about other teams out of the player's team.
static Ref<TSM_BOSS_TEAM_INFO> OwnTeam(const Text& team) {
  const bool isOwn = Boss().BossTeamInfo && ToText(Boss().BossTeamInfo->teamid) == ToText(team);
  return isOwn ? Boss().BossTeamInfo : nullptr;
}

// Asks for details of several roles in a single message. The answer is not handled here.
static void AskWhoTheyAre(const List<Text>& roles) { Send(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = roles}); }
static void OnReceiveBossTeamInfo(const TSM_BOSS_TEAM_INFO& msg) {
  // The team has to be stored first, because the next step asks the same store whether the player
  // is its captain.
  Boss().BossTeamInfo = msg;
  Datas<Team>().METeamStatus =
      Boss().FleetBossTeamIsCaptain(Datas<Player>().RoleId()) ? ETeamStatus_Header : ETeamStatus_Member;
  List<Text> roles;
  for (const auto& member : msg.member) roles.push_back(member->roleid);
  AskWhoTheyAre(roles);
  // Listeners are told before the screen opens, and by then the team and the player's status are
  // both in place.
  OnDelegateReceiveBossTeamInfo();
  ShowBossTeamUILogic();
}
static void OnReceiveBossAddTeamMember(const TSM_BOSS_ADD_TEAM_MEMBER& msg) {
  // Members are matched by roleid, so the role is the key under which the newcomer enters the
  // list.
  if (const auto team = OwnTeam(msg.teamid)) PutBy(team->member, msg.member, &PROTO_FLEET_BOSS::TMemberInfo::roleid);
  AskWhoTheyAre({msg.member->roleid});
  ShowToast(Localise("ID_SocialJoinTeamTip", ToText(msg.member->rolename)));
  OnDelegateReceiveAddTeamMember();
}
// Used both when the player himself leaves and when the whole hunt is forgotten. Once BossTeamInfo
// is null, OwnTeam gives null for every id, so late updates about the old team no longer find one
// to change. The stored chat and the chat rooms go as well, or they would outlive the team.
static void LeaveHunters() {
  Datas<Team>().METeamStatus = ETeamStatus_Create;
  Boss().BossTeamInfo = nullptr;
  Datas<LobbyChat>().ForgetTeam();
  SocialChatSubSystem::LeaveTeamRooms();
  LeaveTeamRoom();
}
void ForgetHunt() {
  // Must be read before the store is replaced in the next line, which throws the old team away.
  // Without a team the shared status and the chat are left alone.
  const bool wasInTeam = bool(Boss().BossTeamInfo);
  Boss() = GuildBoss();
  if (wasInTeam) LeaveHunters();
}
static void OnReceiveBossQuitTeamMember(const TSM_BOSS_QUIT_TEAM_MEMBER& msg) {
  // For the player himself the whole team goes; for somebody else only that member is taken out,
  // if there is a team at all.
  if (ToText(msg.roleid) == Datas<Player>().RoleId()) {
    LeaveHunters();
  } else if (const auto team = Boss().BossTeamInfo)
    RemoveBy(team->member, &PROTO_FLEET_BOSS::TMemberInfo::roleid, msg.roleid);
  // The message is handed over because the one who left can no longer be looked up in the stored
  // team.
  OnDelegateReceiveBossQuitTeamMember(msg);
}
static void OnReceiveBossUpdateWarship(const TSM_BOSS_UPDATE_WARSHIP& msg) {
  // For another team nothing is changed and nobody is told.
  if (!OwnTeam(msg.teamid)) return;
  for (const auto& ship : msg.ship)
    if (const auto member = Boss().GetBossTeamMemberInfo(ToText(ship->roleid))) {
      // Only the data of the ship is copied, so name, readiness and captaincy stay as they were.
      // Roles that are not in the team are skipped and the rest are still updated.
      member->warshipstdid = ship->warshipstdid;
      member->warshiprank = ship->warshiprank;
      member->elite = ship->elite;
      member->warshipmedal = ship->warshipmedal;
    }
  OnDelegateReceiveBossUpdateWarship();
}
static void OnReceiveBossUpdateReady(const TSM_BOSS_UPDATE_REDAY& msg) {
  if (!OwnTeam(msg.teamid)) return;
  // The message may hold several members. Those it does not name keep their readiness.
  for (const auto& state : msg.updateready)
    if (const auto member = Boss().GetBossTeamMemberInfo(ToText(state->roleid))) member->ready = state->ready;
  OnDelegateReceiveBossUpdateReady();
}
static void OnReceiveBossChangeCaptain(const TSM_BOSS_CHANGE_CAPTAIN& msg) {
  if (!OwnTeam(msg.teamid)) return;
  // The old captain is cleared before the new one is set. If both ids were the same, this order
  // would still leave him captain. Either may be unknown without stopping the other.
  if (const auto old = Boss().GetBossTeamMemberInfo(ToText(msg.oldroleid))) old->iscaptain = false;
  if (const auto captain = Boss().GetBossTeamMemberInfo(ToText(msg.newroleid))) captain->iscaptain = true;
  OnDelegateReceiveBossChangeCaptain();
}
static void OnReceiveChangeBossTeamName(const TSM_BOSS_CHANGE_TEAMNAME& msg) {
  // Only the player's own team is renamed here; the notification goes out either way.
  if (const auto team = OwnTeam(msg.teamid)) team->team_name = msg.New_Team_Name;
  OnDelegateReceiveChangeBossTeamName();
}
static void OnReceiveBossInvite(const TSM_BOSS_INVITE& msg) {
  // Filed under the kind of invitation and the id of the team. RemoveTeam forgets invitations by
  // the same two keys, so they have to stay alike in both places.
  KeepFirstInvitation(GuildBoss_Invite, ToText(msg.teamid), Ref<TSM_BOSS_INVITE>(msg), ToText(msg.role_id));
}

// The list of teams
static void OnReceiveBossTeamInfoSimp(const TSM_BOSS_TEAM_INFO_SIMP& msg) {
  // Replaces the whole list. Later changes to single teams come through the update handler below.
  Boss().BossTeamInfoSimpS = msg.TeamInfoSimp;
  OnDelegateReceiveTeamInfoSimp();
}
static void RemoveTeam(const Text& team) {
  // The team leaves the list and its invitation is forgotten with it, so the player is not left
  // with an invitation to a team that is gone. Both handlers that remove a team go through here.
  RemoveBy(Boss().BossTeamInfoSimpS, &TTeamInfoSimp::teamid, team);
  ForgetInvitations(GuildBoss_Invite, ToText(team));
}
static void OnReceiveBossTeamInfoSimpUpdate(const TSM_BOSS_TEAM_INFO_SIMP_UPDATE& msg) {
  // The order gives the values that the server sends: 0 changes, 1 adds, 2 removes. Another value
  // leaves the list as it is, though listeners are still told.
  enum { Change, Add, Remove };   // its type
  auto& teams = Boss().BossTeamInfoSimpS;
  if (msg.type == Change) ReplaceBy(teams, msg.TeamInfoSimp, &TTeamInfoSimp::teamid);
  if (msg.type == Add) PutBy(teams, msg.TeamInfoSimp, &TTeamInfoSimp::teamid);
  if (msg.type == Remove) RemoveTeam(msg.TeamInfoSimp->teamid);
  OnDelegateReceiveTeamInfoSimpUpdate();
}
static void OnReceiveBossRemoveTeam(const TSM_BOSS_REMOVE_TEAM& msg) {
  RemoveTeam(msg.teamid);
  // Shares its notification with the update above, so a screen that shows the list needs only one
  // listener for both.
  OnDelegateReceiveTeamInfoSimpUpdate();
}
static void OnReceiveBossFightTeamInfo(const TSM_BOSS_FIGHT_TEAM_INFO& msg) {
  Boss().BossFightTeamInfo = msg;
  OnDelegateReceiveBossFightTeamInfo();
}

static void OnReceiveBossChat(const TSM_BOSS_CHAT& msg) {
  // What a blocked player writes is neither kept nor announced.
  if (CheckBlackList(msg.role_id)) return;
  // The 50 is the bound for the stored lines, so a long talk does not let the list grow without
  // end.
  AddBounded(Datas<LobbyChat>().TeamDataList, 50, Ref<TSM_BOSS_CHAT>(msg));
  OnDelegateReceiveFleetBossChat();
}
// A voice message is only passed on and not stored, so it reaches just those who listen at that
// moment.
static void OnReceiveBossChatVoice(const TSM_TEAM_VOICE& msg) { OnDelegateReceiveFleetBossChatVoice(msg); }

// The boss
static void OnReceiveBossPveInfo(const TSM_BOSS_PVE_INFO& msg) {
  Boss().BossPveInfo = msg;
  OnDelegateReceiveBossPveInfo();
}
static void OnReceiveBossUpdateState(const TSM_BOSS_UPDATE_STATE& msg) {
  // Overwrites the state and its times in the boss that is already stored, leaving its other
  // fields as they are. Before the full info has come there is nothing to write to, but the
  // notification is still raised.
  if (const auto boss = Boss().BossPveInfo) {
    boss->state = msg.state;
    boss->awardtime = msg.awardtime;
    boss->starttime = msg.starttime;
    boss->endtime = msg.endtime;
  }
  OnDelegateReceiveBossUpdateState();
}
static void OnReceiveBossUpdateHp(const TSM_BOSS_UPDATE_HP& msg) {
  // The health is kept twice: in the boss, if he is known, and as the last message, which is
  // stored even without him. No notification follows, so readers have to look for the new value
  // themselves.
  if (const auto boss = Boss().BossPveInfo) boss->hppercent = msg.hp;
  Boss().FleetBOSSHP = msg;
}

// What the members did, and get for it
static void OnReceiveBossPersonalInfo(const TSM_BOSS_PERSONAL_INFO& msg) {
  Boss().BossPersonalInfo = msg;
  OnDelegateReceiveBossPersonalInfo();
}
static void OnReceiveBossPersonalInfoUpdate(const TSM_BOSS_PERSONAL_INFO_UPDATE& msg) {
  // An update makes sense only on top of the full results. Without them it is dropped, and no
  // listener is told.
  if (!Boss().BossPersonalInfo) return;
  // The row with the same roleid is replaced as a whole and not added to, so the message has to
  // bring complete numbers.
  ReplaceBy(Boss().BossPersonalInfo->info, msg.info, &TPERSONAINFO::roleid);
  OnDelegateReceiveBossPersonalInfo();
}
static void OnReceiveBossAwardInfo(const TSM_BOSS_AWARD_INFO& msg) {
  Boss().BossAwardInfo = msg;
  OnDelegateReceiveBossAwardInfo();
}
static void OnReceiveBossAwardBegin() {}   // the state of its box says what was taken
static void OnReceiveBossAwardEnd() {}

void SendToServerBossInfo() { Send(CM_BOSS_INFO); }
void SendToServerBossUpdateHP() { Send(CM_BOSS_UPDATE_HP); }
void SendToServerCreateBossTeam() { Send(CM_BOSS_CREAT_BOSS_TEAM); }
void SendToServerJoinBossTeam(const std::string& team) { Send(CM_BOSS_JOIN_BOSS_TEAM, {.teamid = team}); }
void SendToServerQuitBossTeam(const std::string& team) { Send(CM_BOSS_QUIT_TEAM, {.teamid = team}); }
void SendToServerBossKick(const std::string& team, const std::string& role) {
  // The member stays in the stored team until SM_BOSS_QUIT_TEAM_MEMBER reports that he is gone.
  Send(CM_BOSS_KICK, {.teamid = team, .roleid = role});
}
void SendToServerBossChangeWarship(const std::string& team, std::uint32_t ship) {
  Send(CM_BOSS_CHANGE_WARSHIP, {.teamid = team, .shipid = ship});
}
void SendToServerBossReady(const std::string& team, bool isReady) {
  // One request serves for both ready and not ready. The stored flag changes only with
  // SM_BOSS_UPDATE_REDAY.
  Send(CM_BOSS_READY, {.teamid = team, .ready = isReady});
}
void SendToServerBossInvite(const std::string& team, const List<std::string>& roles) {
  Send(CM_BOSS_INVITE, {.teamid = team, .invite_role_id = {roles.begin(), roles.end()}});
}
void SendToServerBossTeamName(const std::string& team, const std::string& name) {
  Send(CM_BOSS_CHANGE_TEAMNAME, {.teamid = team, .New_Team_Name = name});
}
void SendToServerBossChat(const std::string& text) {
  // The text is filtered before it leaves the client, so the server gets the filtered version.
  Send(CM_BOSS_CHAT, {.txt = TextContentFilter::Instance().Replace(text)});
}
void SendToServerBossTeamVoiceChat(const std::string& clip) { Send(CM_TEAM_VOICE, {.DataStream = clip}); }
void SendToServerBossEnter(const std::string& team) { Send(CM_BOSS_ENTER, {.teamid = team}); }
void SendToServerBossEnterSingle(std::uint32_t ship, const List<Ref<PROTO_FLEET_BOSS::TShipAi>>& escorts) {
  // Going alone sends no team id but the player's ship and its escorts, whereas
  // SendToServerBossEnter sends only the team.
  Send(CM_BOSS_ENTER_SINGLE, {.shipid = ship, .shipailist = escorts});
}
void SendToServerBossGetAward() { Send(CM_BOSS_GET_AWARD); }
void SendToServerBossPersonalInfo() { Send(CM_BOSS_PERSONAL_INFO); }

// Ties each message id to its handler; the handler's parameter has to be the type that belongs to
// the id. The two award messages keep their rows although their handlers do nothing.
const Handlers kGuildBoss{
    {SM_BOSS_TEAM_INFO, OnReceiveBossTeamInfo},
    {SM_BOSS_ADD_TEAM_MEMBER, OnReceiveBossAddTeamMember},
    {SM_BOSS_QUIT_TEAM_MEMBER, OnReceiveBossQuitTeamMember},
    {SM_BOSS_UPDATE_WARSHIP, OnReceiveBossUpdateWarship},
    {SM_BOSS_UPDATE_REDAY, OnReceiveBossUpdateReady},
    {SM_BOSS_CHANGE_CAPTAIN, OnReceiveBossChangeCaptain},
    {SM_BOSS_REMOVE_TEAM, OnReceiveBossRemoveTeam},
    {SM_BOSS_PVE_INFO, OnReceiveBossPveInfo},
    {SM_BOSS_TEAM_INFO_SIMP, OnReceiveBossTeamInfoSimp},
    {SM_BOSS_TEAM_INFO_SIMP_UPDATE, OnReceiveBossTeamInfoSimpUpdate},
    {SM_BOSS_CHAT, OnReceiveBossChat},
    {SM_TEAM_VOICE, OnReceiveBossChatVoice},
    {SM_BOSS_INVITE, OnReceiveBossInvite},
    {SM_BOSS_UPDATE_STATE, OnReceiveBossUpdateState},
    {SM_BOSS_UPDATE_HP, OnReceiveBossUpdateHp},
    {SM_BOSS_AWARD_INFO, OnReceiveBossAwardInfo},
    {SM_BOSS_PERSONAL_INFO, OnReceiveBossPersonalInfo},
    {SM_BOSS_PERSONAL_INFO_UPDATE, OnReceiveBossPersonalInfoUpdate},
    {SM_BOSS_AWARD_BEGIN, OnReceiveBossAwardBegin},
    {SM_BOSS_AWARD_END, OnReceiveBossAwardEnd},
    {SM_BOSS_FIGHT_TEAM_INFO, OnReceiveBossFightTeamInfo},
    {SM_BOSS_CHANGE_TEAMNAME, OnReceiveChangeBossTeamName},
};
}
