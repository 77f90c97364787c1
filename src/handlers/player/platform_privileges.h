// Memberships of the platform that the player came from, and the packages of its game hall. What is his stands in
// Datas<PlatformPrivileges>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceivePlatformPrivileges;

void SendToServerBlueDiamondPowerOpen();
void SendToServerBlueDiamondPowerGetReward(int package);
void SendToServerBlueDiamondRenew();   // he may have bought or renewed a membership
void SendToServerQQGamePowerOpen();
void SendToServerQQGamePowerGetReward(int package);
}
