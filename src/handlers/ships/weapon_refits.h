// Random properties of weapons, which are rolled anew or carried over to another weapon.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
// By its WeaponID. The weapon has them; fresh ones wait until the player takes them.
inline Notification<std::uint32_t> OnDelegateReceiveWeaponUpdateChangeProps,
    OnDelegateReceiveWeaponUpdateFreshChangeProps;

void OnSendToServerWeaponRefreshNewProperty(std::uint32_t weapon, const List<std::uint32_t>& lockedProperties);
void OnSendToServerUseWeaponNewRefitProperty(std::uint32_t weapon);
void OnSendToServerWeaponRefitPropertyTransfer(std::uint32_t from, std::uint32_t to);
}
