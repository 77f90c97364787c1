// The port's ocean centre: explorations, and ships that friends lend each other for them.
#pragma once
#include "engine/lang.h"

namespace PROTO_NAVALPORT_OCEANCENTRE {
struct TSUPPORTLIST;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<OceanCentre>(); these say what has changed.
inline Notification<> OnReceiveOceanCentreSupprotInfoCallback, OnReceiveOceanCentreSetSupportCallback;   // own ships
inline Notification<> OnReceiveOceanCentreOtherSupportListCallback, OnReceiveOceanCentreOtherSupportUpdateCallback;
inline Notification<> OnReceiveOceanCentreGetUnlockAreasCallback, OnReceiveOceanCentreAddUnlockAreasCallback;
inline Notification<> OnReceiveOceanCentreAreaLastCountCallback, OnReceiveOceanCentreUpdateLastCountCallback;

void SendToServerOceanCentrePruduce(std::uint32_t exploreId, const List<std::uint32_t>& ships,
                                    const Ref<PROTO_NAVALPORT_OCEANCENTRE::TSUPPORTLIST>& support);   // may be none
void SendToServerOceanCentreCollect(const std::string& work, std::uint32_t exploreId);
void SendToServerOceanCentreSetSupport(std::uint32_t index, std::uint32_t ship);
void SendToServerOceanCentreCollectSupportShip(std::uint32_t index);   // what the lent ship earned
void SendToServerOceanCentreGetSupportList(std::uint32_t exploreId);   // ships of friends
void SendToServerOceanCentreGetSupportShip();                          // own ships
void SendToServerOceanCentreGetUnlockArea();
void SendToServerOceanCentreGetAreaLastCount();
void SendToServerOceanCentreGetLockShip();
}
