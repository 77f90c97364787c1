// A busy channel, with a line of each kind.
#include "core/doors/chat.h"
#include "../opener.h"
#include "core/switches.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_messages.h"
#include "engine/lang/base64.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "social/chat/ChatReportUILogic.h"
#include "social/chat/lines/ChatRow.h"
using namespace CHAT_SERVICE;
using enum SocialChatType;

// Fills two separate stores of chat lines and opens the chat on either. Say wraps a text or an
// encoded message into a ChatMessage for MessageFeature, which OpenChat uses; FillServerChat hands
// typed messages to LobbyChat for OpenServerChat. Each store is filled only while it is empty, so
// reopening doesn't repeat the lines. Both ways end in the same OpenSocialChatUI, and a global
// switch tells them apart.
static void Say(const char* name, SocialChatType kind, const std::string& attach, bool isOfGame = false) {
  // Counts on across calls, so every line has an id of its own and a later time than the one
  // before: the third gets id 3 and time 1,200,000.
  static int number = 0;
  // The name doubles as sender id and role id, so lines said under the same name belong to one
  // sender. What is said goes into Attach, and who says it goes into Ext as JSON.
  ChatMessage line{
      .MsgId = ToText(++number),
      .SenderId = name,
      .Talk = ETalk_Room,
      .TalkId = "1",
      .TimeStamp = std::uint64_t(number) * 400'000,
      .Attach = attach,
      .Ext = ToJson(MessageInfoExt{
          .Channel = SocialChatChannel_SERVER,
          .ChatType = std::uint32_t(kind),
          .RoleInfoExt = RoleInfoExt{.RoleName = name, .RoleIcon = 2, .Rank = 21, .VipLevel = 3, .RoleId = name}}),
      .IsFromServer = isOfGame};
  Datas<MessageFeature>().AddMessage(New<MessageAdapter>(line));
}
// Both chats send this same packet, once encoded as text and once as a typed message.
static const PROTO_RED_PACKET::TREDPACKAGE_INFO kPacket{
    .uuid = "1", .type = 2, .content = "Fair winds!", .roleId = "7", .roleName = "Commodore Ashford"};

static void FillChat() {
  Say("Ann", COMMON, "Who sails tonight?");
  // Name and text hold colour tags, a {0} and other marks, so the row shows how it treats markup
  // that comes from a player.
  Say("[ff0000]Eve{0}", COMMON, "[b]x[-] #(vip15)# {0} <a=1,b=char>");
  Say("Commodore Ashford", COMMON,
      "A long line: the fog lifts at eight, we meet at the lighthouse and go round the reef, "
      "destroyers first, then everybody else behind them");
  Say("Ann", COMMON, "E02E02");
  Say("Bob", TEAMINVATE,
      ToJson(TeamInviate{.TeamID = "1", .TeamMode = 3, .MemberCount = 2, .TeamName = "Night Watch"}));
  // For invitations and shares the attachment is a message as JSON, and the kind passed beside it
  // has to fit the type that is encoded.
  Say("Bob", FLEETINVATE,
      ToJson(PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER{
          .FleetID = "1", .FleetName = "North Sea Fleet", .InviterName = "Bob"}));
  Say("Bob", SHARE, ToJson(PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK{.ShareType = 1, .stdid = 10010101, .rank = 5}));
  // The encoded packet is binary, so it goes through Base64 to travel in a text field. It is also
  // the only line marked as coming from the server.
  Say("Commodore Ashford", REDPACK,
      ToBase64(Encode(PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE{.lstPackageInfo = {kPacket}})), true);
}
static void OpenChat() {
  if (Datas<MessageFeature>().GetMessageGroup(0).Messages.empty()) FillChat();
  OpenSocialChatUI();
}
static void FillServerChat() {
  using namespace PROTO_CHAT;
  LobbyChat& chat = Datas<LobbyChat>();
  // The type inside the Ref picks the overload, so each of the four calls adds another kind of
  // line.
  chat.UpdateChatMessage(
      Ref<TSM_CHAT>(TSM_CHAT{.RoleId = "1", .RoleName = "Ann", .Vip = 2, .Text = "Who sails tonight?"}));
  chat.UpdateChatMessage(Ref<TSM_CHAT_LABA>(
      TSM_CHAT_LABA{.GroupName = "Dawn Harbour", .RoleID = "2", .RoleName = "Bob", .Text = "Two more for the reef!"}));
  chat.UpdateChatMessage(Ref<PROTO_CLIENT_TEAM::TSM_CHAT_INVITE>(PROTO_CLIENT_TEAM::TSM_CHAT_INVITE{
      .RoleID = "2", .RoleName = "Bob", .TeamID = "1", .TeamMode = 3, .MemberNumber = 1}));
  chat.UpdateChatMessage(Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO>(kPacket));
}
static void OpenServerChat() {
  if (Datas<LobbyChat>().ComplexDataList.empty()) FillServerChat();
  // The switch is off only while the screen opens, which leads OpenSocialChatUI to the older
  // store. It has to be on again afterwards, because OpenChat relies on it.
  gSwitches.IsUseNewChat = false;
  OpenSocialChatUI();
  gSwitches.IsUseNewChat = true;
}
const Opener kOpeners[] = {
    {"SocialChatUILogic", OpenChat},
    {"ChatMainUILogic", OpenServerChat},
    {"ChatReportUILogic",
     [] {
       Open<ChatReportUILogic>(ChatClickItemData{.mRoleID = "7", .mRoleName = "Eve", .mContent = "Buy my gold!"});
     }},
};
