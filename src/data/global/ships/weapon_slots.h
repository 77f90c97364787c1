// Slots of a weapon, counted from 0: places for special ammunition. They are opened one by one, and hold something once
// the weapon's rank is high enough.
#pragma once
#include "engine/lang.h"

namespace PROTO_WEAPON {
struct TWeaponData;
}

struct WeaponSlot {   // what the screens of a slot are opened with
  Ref<PROTO_WEAPON::TWeaponData> weapon;
  std::uint32_t slotId = 0;
};

namespace WeaponSlotHelper {
using Weapon = PROTO_WEAPON::TWeaponData;

bool GetIsWeaponHaveSlot(std::uint32_t weaponId);   // by its StdWeaponID; false also while this edition lacks slots
int GetSlotCount(std::uint32_t weaponId);           // that a weapon of this kind may have
bool GetIsSlotUnlock(const Ref<Weapon>& weapon, std::uint32_t slotId);
bool GetIsSlotEquipped(const Ref<Weapon>& weapon, std::uint32_t slotId);
bool GetIsSlotCanUse(const Ref<Weapon>& weapon, std::uint32_t slotId);              // as far as its rank goes
std::uint32_t GetSlotCannonBall(const Ref<Weapon>& weapon, std::uint32_t slotId);   // 0: none
int GetWeaponSlotUnlockLevel(std::uint32_t stdWeaponId, std::uint32_t slotId);      // the rank; -1: any will do

// The weapons that opening a slot uses up; all 0: none.
struct WeaponSlotUnlockItem {
  std::uint32_t weaponId = 0, weaponNum = 0, star = 0, weaponType = 0, warshipType = 0;
};
WeaponSlotUnlockItem GetWeaponSlotUnlockCost(std::uint32_t stdWeaponId, std::uint32_t slotId);
}
