// Lines of the chat on their way to the servers and from them. Those to everybody go by core/doors/chat.h. What is too
// much like the last lines is refused, and bad words are masked.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
bool MaySay(const std::string& content);   // false: he was told that it is too much like his last lines
void SendToServerChatPrivateName(const std::string& name, const std::string& content);
void SendToOtherServerChatPrivateID(const std::string& role, const std::string& content);
void SendToServerChatLaBa(const std::string& content);   // a horn: all servers hear it
void SendToServerChatNation(const std::string& content);
}
