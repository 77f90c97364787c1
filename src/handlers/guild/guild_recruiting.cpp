// Keeps the guilds that want the player, and puts their calls into the chat.
#include "handlers/guild/guild_recruiting.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "net/codec/handlers.h"
using namespace PROTO_CLIENT_FLEET;

// The receivers are static, so the network reaches them only through kGuildRecruiting at the end.
// Those that keep something write it into Datas first and fire their notification last. Most
// notifications here carry no argument, so a listener reads the stored value and would see the old
// one if the two steps were swapped.
inline namespace NetDataReceiver_Depot {
static void OnReceiveFleetRecruitList(const TSM_FLEET_RECRUIT_LIST& msg) { DelegateOnReceiveFleetRecruitList(msg); }
// Registered in the table but does nothing: it stores nothing and fires no notification.
static void OnReceiveFleetRecruitMember() {}
static void OnReceiveFleetEmailSend(const TSM_UPDATE_FLEET_EMAIL_SENDCNT& msg) { DelegateOnReceiveFleetEmailSend(msg); }
static void OnReceiveGuildFleetPermission(const TSM_ALLOT_PERMISSION& msg) {
  Datas<Guild>().FleetPermission = msg;
  DelegateOnReceiveGuildFleetPermission();
}

static void OnReceiveFleetRecruitInviteList(const TSM_FLEET_RECRUIT_INVITE_LIST& msg) {
  // A reference to the stored list, not a copy, so the assignment below creates the list in Datas
  // itself.
  auto& known = Datas<GuildInvitations>().FleetRecruitInviteList;
  // The list is null after the player has agreed to a guild, and an empty one has to stand here
  // before FleetList can be searched. A list that exists is kept, so a message adds to it and does
  // not replace it.
  if (!known) known = TSM_FLEET_RECRUIT_INVITE_LIST{};
  for (const auto& guild : msg.FleetList) {
    // Only a guild that is not in the list yet gets a toast. The search has to come before PutBy,
    // because afterwards the guild would be found. If the list holds guild A and the message
    // brings A and B, only B is announced, but both are put in.
    if (!FindBy(known->FleetList, &PROTO_CLIENT_FLEET::TFleetInfo::Fleetid, guild->Fleetid))
      ShowToast(Localise("ID_Guild_WantsYou", ToText(guild->Name)), Positive);
    PutBy(known->FleetList, guild, &PROTO_CLIENT_FLEET::TFleetInfo::Fleetid);
  }
  // Fired once after the loop, however many guilds came, and also when none was new.
  DelegateOnReceiveFleetRecruitInviteList();
}
// Agreeing to one guild drops the whole list, not just that guild's entry. The next invitation
// list therefore starts from an empty one, and its guilds are announced again.
static void OnReceiveFleetRecruitMemberAgree() {
  Datas<GuildInvitations>().FleetRecruitInviteList = nullptr;
  DelegateOnReceiveFleetRecruitMemberAgree();
}
// One message can name several guilds. Each is taken out in turn, and the listeners hear of it
// once at the end, when the list is already complete.
static void OnReceiveFleetRecruitMemberRefuse(const TSM_FLEET_RECRUIT_MEMBER_REFUSE& msg) {
  for (const Text& guild : msg.FleetList) Datas<GuildInvitations>().RemoveFleetRecruitInvite(ToText(guild));
  DelegateOnReceiveFleetRecruitMemberRefuse();
}
// The whole message is kept as the setting, and listeners read it from GuildInvitations.
static void OnReceiveFleetRecruitChooseAccept(const TSM_FLEET_RECRUIT_CHOOSE_ACCEPT& msg) {
  Datas<GuildInvitations>().FleetRecruitInviteIsAccept = msg;
  DelegateOnReceiveFleetRecruitChooseAccept();
}

// The chat
static void OnReceiveGuildChat(const TSM_CHAT& msg) { Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT>(msg)); }
// The blacklist is checked before anything changes, so a blocked inviter sets no red point and
// leaves no line in the chat.
static void OnReceiveGuildAskChatInviter(const TSM_ASK_CHAT_INVITER& msg) {
  if (CheckBlackList(msg.InviterID)) return;
  Datas<LobbyChat>().ChatInviteRedPoint = true;
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_ASK_CHAT_INVITER>(msg));
}
// Turns a guild's call into a chat line with a link to join. It uses the caller's role for the
// blacklist and as the line's sender, while the name, level and text come from the guild.
static void OnReceiveGuildGlobalInvitation(const TSM_GLOBAL_INVITER& msg) {
  if (CheckBlackList(msg.op_role_id)) return;
  const TBaseInfoShow& guild = *msg.fleet_info;
  // Built as an ordinary chat message, so that the same line serves both the special entry and
  // OnReceiveChatContent below. A guild "Reds" with the manifesto "Join us" gives the text
  // "【Reds】Join us{0}".
  const Ref<PROTO_CHAT::TSM_CHAT> line = PROTO_CHAT::TSM_CHAT{
      .RoleId = msg.op_role_id,
      .RoleName = msg.op_role_name,
      .Vip = msg.vip_level,
      .Text = "【" + ToText(guild.name) + "】" + ToText(guild.manifesto) + "{0}",   // {0}: the link
      .Sport = std::uint32_t(msg.ladder_Score),
      .FeetName = guild.name,
      .FeetLevel = guild.level,
      .Ladder_type = std::uint32_t(msg.ladder_type)};
  // Takes a std::string out of the Any, so the id handed over with the line below has to stay of
  // that type. It captures nothing and therefore does not depend on the message when the link is
  // used later.
  const auto join = [](const Any& id) { OnSendToServerApplyJoinGuild(id.Get<std::string>()); };
  Datas<LobbyChat>().UpdateChatMessage(
      Ref<ChatSpecial>(ChatSpecial{line, Localise("ID_Guild_ApplyJoin"), ToText(guild.fleet_id), join}));
  // Comes after the chat data has the line. What is passed on is the plain message, whose text
  // still contains "{0}".
  OnReceiveChatContent(*line);
}

// The message has the ship type before the level, the other way round than the parameters. Both
// are std::uint32_t, so a swap would compile without a word.
void OnSendServerFleetRecruitList(const std::string& guild, std::uint32_t roleLevel, std::uint32_t shipType) {
  Send(CM_FLEET_RECRUIT_LIST, {.Fleetid = guild, .WarshipType = shipType, .RoleLevel = roleLevel});
}
void OnSendServerFleetRecruitMember(const List<std::string>& roles, const std::string& guild) {
  Send(CM_FLEET_RECRUIT_MEMBER, {.RoleSID = {roles.begin(), roles.end()}, .Fleetid = guild});
}
void OnSendServerFleetEmail(const std::string& guild) { Send(CM_FLEET_EMAIL_SENDCNT, {.Fleetid = guild}); }
void OnSendServerFleetPermission() { Send(CM_ALLOT_PERMISSION); }
void OnSendServerFleetPermissionUpdate(bool isAdd, const List<Ref<TAllotPermission>>& permissions, bool isShowTips) {
  Send(CM_ALLOT_PERMISSION_UPDATE, {.permisoninfo = permissions, .isadd = isAdd, .isSendSuccessTips = isShowTips});
}
void OnSendToServerGuildGlobalInvitation() { Send(CM_ASK_GLOBAL_INVITER); }
void OnSendToServerGuildAskChatInvite(const std::string& role) { Send(CM_ASK_CHAT_INVITER, {.InviterID = role}); }
void OnSendToServerGuildAcceptChatInvite(const std::string& guild) { Send(CM_ACCEPT_CHAT_INVITER, {.FleetID = guild}); }
void OnSendServerFleetRecruitInviteList() { Send(CM_FLEET_RECRUIT_INVITE_LIST); }
void OnSendServerFleetRecruitMemberAgree(const std::string& guild) {
  Send(CM_FLEET_RECRUIT_MEMBER_AGREE, {.Fleetid = guild});
}
// The message takes a list, so the one guild is wrapped in it. The answer is a list as well, which
// is why its receiver loops.
void OnSendServerFleetRecruitMemberRefuse(const std::string& guild) {
  Send(CM_FLEET_RECRUIT_MEMBER_REFUSE, {.Fleetid = {guild}});
}
void OnSendServerFleetRecruitChooseAccept(bool isAccept) {
  Send(CM_FLEET_RECRUIT_CHOOSE_ACCEPT, {.IsAccept = isAccept});
}

// A receiver that is missing here is not called at all, since nothing else in this code refers to
// it. Only the permissions carry HideWaiting.
const Handlers kGuildRecruiting{
    {SM_CHAT, OnReceiveGuildChat},
    {SM_GLOBAL_INVITER, OnReceiveGuildGlobalInvitation},
    {SM_ASK_CHAT_INVITER, OnReceiveGuildAskChatInviter},
    {SM_ALLOT_PERMISSION, OnReceiveGuildFleetPermission, HideWaiting},
    {SM_FLEET_RECRUIT_LIST, OnReceiveFleetRecruitList},
    {SM_FLEET_RECRUIT_MEMBER, OnReceiveFleetRecruitMember},
    {SM_FLEET_RECRUIT_INVITE_LIST, OnReceiveFleetRecruitInviteList},
    {SM_FLEET_RECRUIT_MEMBER_AGREE, OnReceiveFleetRecruitMemberAgree},
    {SM_FLEET_RECRUIT_MEMBER_REFUSE, OnReceiveFleetRecruitMemberRefuse},
    {SM_FLEET_RECRUIT_CHOOSE_ACCEPT, OnReceiveFleetRecruitChooseAccept},
    {SM_UPDATE_FLEET_EMAIL_SENDCNT, OnReceiveFleetEmailSend},
};
}
