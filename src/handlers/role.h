// What the lobby server says about the player's role.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveNewRole, OnReceiveVIPLevel, OnReceiveUpdateHeadIcon;
}
