// What the lobby server says about the player's role, and what the client asks of it.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveNewRole, OnReceiveVIPLevel, OnReceiveUpdateFlag;
inline Notification<const std::string&> OnReceiveUpdateRoleReult;   // the new name
inline Notification<const std::string&> OnReceiveGetRoleName;       // a name that the server proposes

void SendToServerUpdateRole(const std::string& roleName);   // renames it, for a price
void SendToServerGetRoleName();
void SendToServerChangeFlag(std::uint32_t flagID);
void SendToServerGET_CURRENCY();   // asks for the flowers and eggs that other players gave
}
