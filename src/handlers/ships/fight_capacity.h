// How strong the player's ships are: what the lobby server says, and what the client asks of it.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP {
struct TSM_FIGHT_CAPACITY_PUBLIC;
struct TSM_FIGHT_CAPACITY_WARSHIP;
struct TSM_FIGHT_CAPACITY_WARSHIP_SELECT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP&> OnDelegateReceiveShipCapacity;
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_PUBLIC&> OnDelegateReceiveShipPublicCapacity;
inline Notification<> OnDelegateReceiveMessageShipFightLIST;
inline Notification<> OnDelegateReceiveMessageWarShipWeaponFight;   // what each weapon or pet adds
inline Notification<const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP_SELECT&> OnReceiveShipEnterRank;

void SendWarShipWeaponFight();   // asks for the whole scores of all ships, the player's and the others
void OnSendToServerShipCapacity(std::uint32_t shipId, int type);   // EFIGHT_CAPACITY_TYPE
void OnSendToServerShipPublicCapacity(int type);
void SendWarShipWeaponFight(const List<std::uint32_t>& stdWarshipIDs);   // asks for their whole scores
void SendWarShipWeaponFight(std::uint32_t stdWarshipID, int type);       // for what each of her weapons adds
void SendWarShipPockemon(std::uint32_t uid);                             // for what that pet adds
void SendSelectShipEnterRank(
    std::uint32_t stdWarshipID);   // the ranking of ships of her type takes her, or lets her go
void SendCancelShipEnterRank(std::uint32_t stdWarshipID);
}
