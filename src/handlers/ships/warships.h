// What the lobby server says about the player's warships, and what the client asks of it.
#pragma once
#include "engine/lang.h"

class AWarship;
namespace PROTO_WARSHIP {
struct TExpendItem;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const Ref<AWarship>&> OnDelegateReceiveWarShipUpdate, OnDelegateReceivePartUpdate;
inline Notification<int> OnDelegateReceiveWarShipDelete;   // her StdWarshipID
inline Notification<> OnDelegateReceiveWarShipBreak, OnDelegateReceiveWarShipLockopt, OnDelegateReceiveWarShipRankUp,
    OnDelegateReceiveGetSixShip, OnDelegateReceiveWarShipError;   // the last one: a request was refused
inline bool IsPeriodActivity = false;   // its screen is open: new ships open none of their own

void OnSendToServerBuyWarship(const AWarship& shipData,
                              const List<Ref<PROTO_WARSHIP::TExpendItem>>& items);   // or the next rank
void OnSendToServerResearchPart(std::uint32_t stdWarshipID, int partIndex,
                                const List<Ref<PROTO_WARSHIP::TExpendItem>>& items);
void OnSendToServerEquipWarship(const AWarship& shipData);
void OnSendToServerBreakWarShip(std::uint32_t shipId);
}
