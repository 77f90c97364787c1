// Suits of weapons.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveMessageWeaponSuitList, OnDelegateReceiveMessageWeaponSuitProRefresh;

void SendWeaponSuitList();
// While another player's ship is shown, these only tell so.
void SendWeaponSuitActive(std::uint32_t warid, std::uint32_t suitid);
void SendWeaponSuitProRefresh(std::uint32_t suitid);
void SendWeaponSuitProRePlace(std::uint32_t suitid);
void SendWeaponSuitProDelete(std::uint32_t suitid);
}
