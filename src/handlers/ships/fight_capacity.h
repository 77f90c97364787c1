// How strong the player's ships are: what the lobby server says, and what the client asks of it.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP {
struct TSM_FIGHT_CAPACITY_PUBLIC;
struct TSM_FIGHT_CAPACITY_WARSHIP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP&> OnDelegateReceiveShipCapacity;
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_PUBLIC&> OnDelegateReceiveShipPublicCapacity;
inline Notification<> OnDelegateReceiveMessageShipFightLIST;

void SendWarShipWeaponFight();   // asks for the whole scores of all ships, the player's and the others
void OnSendToServerShipCapacity(std::uint32_t ShipId, int type);   // EFIGHT_CAPACITY_TYPE
void OnSendToServerShipPublicCapacity(int type);
void SendWarShipWeaponFight(const List<std::uint32_t>& stdWarshipIDs);   // asks for their whole scores
}
