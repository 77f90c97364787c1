/*
 * Arms a ship place by place, reusing weapons from the ship named by the last parameter and giving
 * new ones where none fits. Weapons that find no place stay in the room's list, assigned to no
 * ship.
 */
#include "tools/standin/servers/topics/ships/fitting_out.h"

#include "data/global/records.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/ships.h"
using PROTO_WARSHIP::TInstalledWeapon;
using PROTO_WARSHIP::TWarshipData;
using PROTO_WEAPON::TWeaponData;

namespace standin {
static List<Ref<TWeaponData>> TakeAshore(Room& room, std::uint32_t ship) {   // in the order of her places
  List<Ref<TWeaponData>> weapons = Where(room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons,
                                         [=](auto& weapon) { return weapon->EquipedWarshipStdID == ship; });
  // Sorted before the slots are cleared, as the order is read from them.
  std::ranges::stable_sort(weapons, {}, [](auto& weapon) { return weapon->EquipedSlot; });
  for (const auto& weapon : weapons) weapon->EquipedWarshipStdID = weapon->EquipedSlot = 0;
  return weapons;
}
// Takes the first match out of the list, so that no weapon is placed twice.
static Ref<TWeaponData> TakeOne(List<Ref<TWeaponData>>& weapons, int kind) {   // none: there is none of that kind
  const auto found = std::ranges::find_if(weapons, [=](auto& weapon) {
    const auto row = FindMetaData<StdWeapon>(int(weapon->StdWeaponID));
    return row && row->Type == kind;
  });
  if (found == weapons.end()) return nullptr;
  const Ref<TWeaponData> weapon = *found;
  weapons.erase(found);
  return weapon;
}

void FitOut(Room& room, TWarshipData& ship, std::uint32_t from) {
  constexpr int kSlots = 30;
  // Must come first: if both ships are the same, her own weapons are thus free to be placed again.
  List<Ref<TWeaponData>> ashore = TakeAshore(room, from);
  ship.UnlockEquipSlot.clear();
  ship.InstalledWeapons.clear();
  for (int slot = 1; slot <= kSlots; ++slot) {
    const auto row = FindMetaData<StdWarshipEquipSlot>(int(ship.StdWarshipID) * 100 + slot);
    // Places of higher ranks are skipped, not the end of the search, since later ones may already
    // be open.
    if (!row || row->unlock_rank > int(ship.Rank)) continue;
    auto weapon = TakeOne(ashore, row->equip_weapontype_vec_weapontype1);
    // Only when nothing ashore matches the kind.
    if (!weapon) weapon = WeaponOf(room, GiveWeapon(room, std::uint32_t(row->init_weapon_id)));
    weapon->EquipedWarshipStdID = ship.StdWarshipID;
    weapon->EquipedSlot = std::uint32_t(slot);
    ship.UnlockEquipSlot.push_back(std::uint32_t(slot));
    ship.InstalledWeapons.push_back(TInstalledWeapon{.WeaponID = weapon->WeaponID, .EquipSlot = std::uint32_t(slot)});
  }
}
}
