// What players show each other: their ships, as a link in the chat.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
void SendToServerShareShip(std::uint32_t stdWarshipId);     // into the server's chat
void SendToServerViewShare(const std::string& ShareID);     // opens what is behind a link
}
