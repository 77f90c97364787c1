// What players say to each other in the lobby.
#pragma once
#include "engine/lang.h"

namespace PROTO_CHAT {
struct TSM_CHAT;
}

inline namespace NetDataReceiver_Depot {
void SendToServerChatContent(const std::string& content);   // to everybody; bad words are masked
inline Notification<const PROTO_CHAT::TSM_CHAT&> OnReceiveChatContent;
}
