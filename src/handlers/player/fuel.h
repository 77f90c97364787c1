// Fuel that is free at certain hours.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveStaminaGetResult;   // the hours have come, or some of it was taken

void SendToServerStaminaGet(std::uint32_t id);
}
