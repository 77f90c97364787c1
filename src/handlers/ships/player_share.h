// What players show each other: their ships, as a link in the chat, and pictures in other networks.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
// Into the server's chat. ShareType: EShareType; UID: the ship, the commander.
void SendToServerOneKeyShare(int shareType, std::uint32_t uid);
void SendToServerViewShare(const std::string& shareID);   // opens what is behind a link
void SendToServerShareSNS(int network, int outcome);      // of a picture: ESNS_ID and ESNS_STATE
}
