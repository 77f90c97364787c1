// What blocked players say is dropped; all other lines take the same road.
#include "handlers/social/chat.h"

#include "core/doors/chat.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/toasts.h"
#include "core/text/chat_ads.h"
#include "core/text/text_filter.h"
#include "data/global/player/player.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "net/codec/handlers.h"
using namespace PROTO_CHAT;
using namespace PROTO_SOCIAL_CHAT;

// Moves chat lines between the server and Datas<LobbyChat>(). The kChat table hands each incoming
// message to its handler, which drops or keeps it and passes what it keeps to UpdateChatMessage;
// private lines also set ChatRedPointSstatus on the way. Going out, public and private lines first
// pass MaySay, then Masked, then Send.
static bool IsPrivate(std::uint32_t type) {
  return type == emChatType_Private || type == emChatType_Private_self || type == emChatType_Private_Temp;
}

inline namespace NetDataReceiver_Depot {
// The player's own echo is never dropped.
static void OnReceiveHandleReceiveChatContent(const PROTO_CHAT::TSM_CHAT& msg) {
  // The type is tested first, so an echo never gets as far as the blacklist.
  if (msg.Type != emChatType_Private_self && CheckBlackList(msg.RoleId)) return;
  // Or-ing keeps a mark that is already set: a public line after a private one does not clear it.
  // It stands below the drop, so a blocked sender cannot set it.
  Datas<LobbyChat>().ChatRedPointSstatus |= IsPrivate(msg.Type);
  Datas<LobbyChat>().UpdateChatMessage(Ref<PROTO_CHAT::TSM_CHAT>(msg));
  // Raised last, so that whoever listens finds the line already handed to LobbyChat.
  OnReceiveChatContent(msg);
}
static void OnReceiveHandleReceiveChatBroadcast(const TSM_CHAT_LABA& msg) {
  if (msg.Type == emChatType_Private_self || !CheckBlackList(msg.RoleID))
    Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT_LABA>(msg));
}
// Only of the nation that the player reads; and what he said himself.
static void OnReceiveHandleReceiveChatNation(const TSM_CHAT_COUNTRY& msg) {
  const std::uint32_t nation = Datas<LobbyChat>().NationRead();
  // A nation of 0 means that none is being read; without that test, 0 would match a line whose
  // Country is 0. With 5 being read, a line from 5 passes and one from 7 does not. The role id
  // comes as a number and is turned into text to compare with the player's.
  if ((nation && nation == msg.Country) || ToText(msg.RoleID) == Datas<Player>().RoleId())
    Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT_COUNTRY>(msg));
}
static void OnReceiveHandleReceiveOtherServerChatContent(const TSCM_CHAT_TEXT_PRIVATE& msg) {
  if (CheckBlackList(msg.SendRoleID)) return;
  // This message has its own enumeration of types, so IsPrivate does not serve here.
  Datas<LobbyChat>().ChatRedPointSstatus |= msg.ChatType == EChatType_Private || msg.ChatType == EChatType_Private_echo;
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_CHAT_TEXT_PRIVATE>(msg));
}
static void OnReceiveHandleReceiveSocialChatNews(const TSCM_CHAT_NEWS& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_CHAT_NEWS>(msg));
}
static void OnReceiveHandleReceiveChatSystemMsg(const TSM_SYSMSG& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_SYSMSG>(msg));
}
static void OnReceiveHandleReceiveChatLockInfo() {}   // a refused line says so
static void OnReceiveHandleReceiveChatError(const TSM_CHAT_ERROR& msg) { ShowErrorMsg(msg.Error); }

static std::string Masked(const std::string& content) { return TextContentFilter::Instance().Replace(content); }
bool MaySay(const std::string& content) {
  // True from CheckAd means that the line may go, whatever its name suggests.
  const bool isNew = ChatAdChecker::CheckAd(content);
  if (!isNew) ShowToast(Localise("ID_CHAT_AD_ERROR"));
  return isNew;
}
void SendToServerChatContent(const std::string& content) {
  // MaySay gets the words as typed; masking comes after it, and only for a line that goes out.
  if (MaySay(content)) Send(CM_CHAT_PUBLIC, {.Text = Masked(content)});
}
void SendToServerChatPrivateName(const std::string& name, const std::string& content) {
  if (MaySay(content)) Send(CM_CHAT_PRIVATE_NAME, {.RoleName = name, .Text = Masked(content)});
}
void SendToOtherServerChatPrivateID(const std::string& role, const std::string& content) {
  // The receivers are a list, here with one role in it.
  if (MaySay(content))
    Send(CSM_CHAT_TEXT_PRIVATE, {.ChatType = EChatType_Private, .TextContent = Masked(content), .RecvRoleId = {role}});
}
void SendToServerChatLaBa(const std::string& content) {
  GamingPhone::LightUp(GamingPhone::Arrival, 1000);
  Send(CM_CHAT_LABA, {.Text = Masked(content)});
}
void SendToServerChatNation(const std::string& content) { Send(CM_CHAT_COUNTRY, {.Text = content}); }

// The handlers are static, so this table is their way out of the file: a new one needs a row here.
const Handlers kChat{
    {PROTO_CHAT::SM_CHAT, OnReceiveHandleReceiveChatContent},
    {SM_CHAT_ERROR, OnReceiveHandleReceiveChatError},
    {SM_SYSMSG, OnReceiveHandleReceiveChatSystemMsg},
    {SM_CHAT_LOCKINFO, OnReceiveHandleReceiveChatLockInfo},
    {SM_CHAT_LABA, OnReceiveHandleReceiveChatBroadcast},
    {SM_CHAT_COUNTRY, OnReceiveHandleReceiveChatNation},
    {SCM_CHAT_TEXT_PRIVATE, OnReceiveHandleReceiveOtherServerChatContent},
    {SCM_CHAT_NEWS, OnReceiveHandleReceiveSocialChatNews},
};
}
