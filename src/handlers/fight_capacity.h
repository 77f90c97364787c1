// What the lobby server says about the strength of the player's ships, and what the client asks of it.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP {
struct TSM_FIGHT_CAPACITY_PUBLIC;
struct TSM_FIGHT_CAPACITY_WARSHIP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP&> OnDelegateReceiveShipCapacity;
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_PUBLIC&> OnDelegateReceiveShipPublicCapacity;

void OnSendToServerShipCapacity(std::uint32_t ShipId, int type);   // EFIGHT_CAPACITY_TYPE; 0: all parts
void OnSendToServerShipPublicCapacity(int type);
}
