// Chat lines on their way to the server and from it. Those of blocked players are dropped.
#include "core/doors/chat.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_blacklist.h"
#include "messages/PROTO_CHAT.h"
#include "net/codec/handlers.h"
using namespace PROTO_CHAT;

enum {
  Chat_Private = 1,
  Chat_PrivateEcho = 2,
  Chat_PrivateOffline = 6
};   // Type of TSM_CHAT; the echo is the player's own

static bool IsPrivate(std::uint32_t type) {
  return type == Chat_Private || type == Chat_PrivateEcho || type == Chat_PrivateOffline;
}

inline namespace NetDataReceiver_Depot {
void SendToServerChatContent(const std::string& content) {
  Send(CM_CHAT_PUBLIC, {.Text = TextContentFilter::Instance().Replace(content)});
}

static void OnReceiveHandleReceiveChatContent(const TSM_CHAT& msg) {
  if (msg.Type != Chat_PrivateEcho && CheckBlackList(msg.RoleId)) return;
  Datas<LobbyChat>().ChatRedPointSstatus |= IsPrivate(msg.Type);
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT>(msg));
  OnReceiveChatContent(msg);
}
static void OnReceiveHandleReceiveChatError(const TSM_CHAT_ERROR& msg) { ShowErrorMsg(msg.Error); }

const Handlers kChat{
    {SM_CHAT, OnReceiveHandleReceiveChatContent},
    {SM_CHAT_ERROR, OnReceiveHandleReceiveChatError},
};
}
