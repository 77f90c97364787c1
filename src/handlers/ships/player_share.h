// What players show each other: their ships, as a link in the chat.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
// Into the server's chat. ShareType: EShareType; UID: the ship, the commander.
void SendToServerOneKeyShare(int ShareType, std::uint32_t UID);
void SendToServerViewShare(const std::string& ShareID);   // opens what is behind a link
}
