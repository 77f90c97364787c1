// What the lobby server says about the player's weapons, and what the client asks of it.
#pragma once
#include "engine/lang.h"

class AWeapon;
namespace PROTO_WEAPON {
struct TExpendItem;
struct TSM_SLOTOPEN;
struct TSM_WEAPON_BREAK;
struct TSM_WEAPON_CHANGE_CANNONBALL;
struct TSM_WEAPON_UP_STAR_SUCCESS;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveWeaponListUpdate;   // one is better than before
enum WeaponRise { Weapon_Ranked = 1, Weapon_Levelled, Weapon_FirstLevel };
inline Notification<int> OnDelegateReceiveWeaponUp, OnDelegateReceiveWeaponRankUp;         // WeaponRise
inline Notification<const PROTO_WEAPON::TSM_WEAPON_BREAK&> OnDelegateReceiveWeaponBreak;   // what breaking up gives
inline Notification<const PROTO_WEAPON::TSM_WEAPON_UP_STAR_SUCCESS&> OnDelegateReceiveWeaponUpStarSuccess;
inline Notification<const PROTO_WEAPON::TSM_WEAPON_CHANGE_CANNONBALL&> OnReceiveHandleWeaponChangeCannonBallDelegate;
inline Notification<const PROTO_WEAPON::TSM_SLOTOPEN&> OnReceiveHandleWeaponSlotOpenDelegate;
inline Notification<> OnDelegateReceiveWeaponRecoinSuccess;   // a recast is done; both weapons have changed before
// The weapon that a ship carries now; the first also comes with none: the player doesn't have it.
inline Notification<const Ref<AWeapon>&> OnDelegateReceiveEquipSlotChangeWeaponResult,
    OnDelegateReceiveEquipSlotAddWeaponResult;

// Weapons go by their WeaponID.
void OnSendToServerRankUpWeapon(std::uint32_t weaponID, const List<Ref<PROTO_WEAPON::TExpendItem>>& items);
void OnSendToServerLevelUpWeapon(std::uint32_t weaponID, const List<Ref<PROTO_WEAPON::TExpendItem>>& items);
void OnSendToServerQuickRankUpWeapon(std::uint32_t weaponID, int targetRank, int targetLevel);
void OnSendToServerWeaponUpStar(std::uint32_t weapon);
void OnSendToServerWeaponRecoin(std::uint32_t from, std::uint32_t to);
void OnSendToServerBreakWeapons(int breakType, const List<std::uint32_t>& weaponList);   // EBREAKTYPE

// Slots of a weapon take special ammunition. A new one costs weapons, an item or nothing.
void OnSendToServerOpenWeaponSlot(std::uint32_t weapon, std::uint32_t slotId, const List<std::uint32_t>& costWeapons,
                                  const Ref<PROTO_WEAPON::TExpendItem>& expendItem);
void OnSendToServerWareCannonBall(std::uint32_t weaponId, std::uint32_t slotId, std::uint32_t ballId);
void OnSendToServerUnwareCannonBall(std::uint32_t weaponId, std::uint32_t slotId);

// Slots of a ship take weapons.
void OnSendToServerEquipSlotChangeWeapon(std::uint32_t slotID, std::uint32_t weaponID, std::uint32_t warshipID);
}
