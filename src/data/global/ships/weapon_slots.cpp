// Reads a weapon's slots from its record, and what they need from the rules.
#include "data/global/ships/weapon_slots.h"

#include "core/lookups/feature_switches.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/Std6StarWeaponRank.h"
using PROTO_WEAPON::TInstalledCannonBall;

// The rules count slots from 1.
static int ColumnOf(std::uint32_t weaponId, const char* name, std::uint32_t slotId, int otherwise) {
  // The slot's number becomes part of the column's name: slot 0 with "weaponLevel" reads
  // weaponLevel1. A weapon without a row gives the caller's fallback, which each caller picks to
  // suit its own meaning of none.
  const auto row = GetMetaData<Std6StarWeaponRank>(int(weaponId));
  return row ? GetProperty(row, Format("{0}{1}", name, slotId + 1)).Get<int>() : otherwise;
}

namespace WeaponSlotHelper {
bool GetIsWeaponHaveSlot(std::uint32_t weaponId) {
  // Only this test looks at the switch. GetSlotCount and the others go by the rules and the
  // weapon's record alone, so they can still report slots while this says false.
  return GameUtil::IsFunctionActive(FunctionSwitch::SpecialAmmunition) &&
         GetMetaData<Std6StarWeaponRank>(int(weaponId));
}
int GetSlotCount(std::uint32_t weaponId) {
  const auto row = GetMetaData<Std6StarWeaponRank>(int(weaponId));
  return row ? row->slotNum : 0;
}
bool GetIsSlotUnlock(const Ref<Weapon>& weapon, std::uint32_t slotId) {
  // Opened slots are listed in the weapon's own record. This says nothing about rank, which
  // GetIsSlotCanUse tests separately.
  return weapon && weapon->UnlockEquipSlot.Contains(slotId);
}
bool GetIsSlotEquipped(const Ref<Weapon>& weapon, std::uint32_t slotId) {
  return weapon && FindBy(weapon->InstalledCannonBalls, &TInstalledCannonBall::EquipSlot, slotId);
}
bool GetIsSlotCanUse(const Ref<Weapon>& weapon, std::uint32_t slotId) {
  // The row is tested first because GetWeaponSlotUnlockLevel gives -1 without one, and every rank
  // would pass that. The rank is compared as an int, since against an unsigned rank -1 would turn
  // into the largest number and no rank would do.
  return weapon && GetMetaData<Std6StarWeaponRank>(int(weapon->StdWeaponID)) &&
         int(weapon->Rank) >= GetWeaponSlotUnlockLevel(weapon->StdWeaponID, slotId);
}
std::uint32_t GetSlotCannonBall(const Ref<Weapon>& weapon, std::uint32_t slotId) {
  if (!weapon) return 0;
  const auto ball = FindBy(weapon->InstalledCannonBalls, &TInstalledCannonBall::EquipSlot, slotId);
  return ball ? ball->CannonBallStdID : 0;
}
int GetWeaponSlotUnlockLevel(std::uint32_t weaponId, std::uint32_t slotId) {
  return ColumnOf(weaponId, "weaponLevel", slotId, -1);
}
WeaponSlotUnlockItem GetWeaponSlotUnlockCost(std::uint32_t weaponId, std::uint32_t slotId) {
  const auto column = [&](const char* name) { return std::uint32_t(ColumnOf(weaponId, name, slotId, 0)); };
  // Filled by position, so the columns must stay in the order of the struct's fields. Each falls
  // back to 0, so a weapon without a row costs nothing.
  return {column("weaponID"), column("weaponNum"), column("star"), column("Type"), column("WarshipType")};
}
}
