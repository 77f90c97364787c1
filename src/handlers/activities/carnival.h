// The carnival's invitations: groups with levels that reward the player.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateCarnivalInvationInfo, OnDelegateCarnivalInvationInfoUpdate;   // all; what changed
}
