// Chat lines on their way to the server and from it.
#include "handlers/chat.h"

#include "core/text/text_filter.h"
#include "messages/PROTO_CHAT.h"
#include "net/codec/handlers.h"
using namespace PROTO_CHAT;

inline namespace NetDataReceiver_Depot {
void SendToServerChatContent(const std::string& content) {
  Send(CM_CHAT_PUBLIC, {.Text = TextContentFilter::Instance().Replace(content)});
}
static void OnReceiveChat(const TSM_CHAT& msg) { OnReceiveChatContent(msg); }

const Handlers kChat{
    {SM_CHAT, OnReceiveChat},
};
}
