// What buildings of the home port earn by themselves: the chamber of commerce, the chemical plant and the supply
// centre. A building is its NAVAL_BUILGING_TYPE.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<int> OnDelegateReceiveEarnings;                         // Datas<MoneyBuildings>()
inline Notification<int, std::uint32_t> OnDelegateReceiveEarningsCollect;   // how much was collected

void SendToServerGetEarnings(int building);
void SendToServerCollectEarnings(int building);
}
