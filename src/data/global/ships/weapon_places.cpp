// Finds weapons for places.
#include "data/global/ships/weapon_places.h"

#include "core/lookups/ship_grades.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/shared_ships.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"

// Matches the player's weapons to one slot of a ship. A WeaponPlace keeps a ship and a slot
// number; Ship brings the stored ship up to date, Weapon asks that one what is mounted, and Place
// reads the slot's row of rules. WeaponsFor takes the wanted type from that row, filters the
// player's list through IsFreeFor, and sorts what passes. A place without a ship yields no weapon,
// no row and an empty list.
Ref<AWarship> WeaponPlace::Ship() const { return AsSheIsNow(ship); }
Ref<AWeapon> WeaponPlace::Weapon() const { return ship ? Ship()->GetWeaponBySlot(slot) : nullptr; }
Row<StdWarshipEquipSlot> WeaponPlace::Place() const {
  return ship ? ship->GetStdWarshipEquipSlotByWeaponSlotID(slot, false) : Row<StdWarshipEquipSlot>();
}

int OrderOfWeaponKind(int kind) {
  static const List<int> kinds{1, 3, 7, 6, 2, 9, 4, 5};   // others before them
  const auto place = std::ranges::find(kinds, kind);
  // The position is shifted by one so that 0 stays free for kinds that aren't listed: kind 1 gives
  // 1, kind 7 gives 3, kind 8 gives 0.
  return place == kinds.end() ? 0 : int(place - kinds.begin()) + 1;
}

bool FitsShip(const StdWeapon& weapon, const StdWarship& ship) {
  return weapon.WarshipType1 == ship.type || PlayerShipHelper::IsShipCanWeaponGroup(ship.id, weapon.WarshipWeaponGroup);
}
bool SuitsStars(const StdWeapon& weapon, const StdWarship& ship) {
  return weapon.WarshipMinStar <= ship.level && ship.level <= weapon.WarshipMaxStar;
}
bool IsFreeFor(const AWeapon& weapon, const StdWarship& ship, int kind) {
  const auto row = weapon.GetStdWeapon();
  return row && weapon.Weapon->EquipedWarshipStdID == 0 && row->Type == kind && FitsShip(*row, ship);
}

std::array<int, 3> OrderOfWeapon(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  // Negated, so that an ascending sort puts the highest first: six stars, rank 3, level 5 give
  // {-6, -3, -5}. The rank is cast before the minus, because negating an unsigned number would
  // wrap round.
  return {row ? -row->weapon_star : 0, -int(weapon.Rank()), -int(weapon.Level())};
}
List<Ref<AWeapon>> WeaponsFor(const WeaponPlace& place) {
  const auto slot = place.Place();
  const auto ship = slot ? place.Ship()->GetStdWarship() : Row<StdWarship>();
  if (!ship) return {};
  const auto orderOf = [&](const Ref<AWeapon>& weapon) {
    const auto row = weapon->GetStdWeapon();
    // False sorts before true, so weapons whose star range includes the ship come first. The row
    // needs no check here, since IsFreeFor drops weapons without one. The id comes last and keeps
    // equally good weapons of one kind together.
    return std::tuple(!SuitsStars(*row, *ship), OrderOfWeapon(*weapon), row->weapon_id);
  };
  List<Ref<AWeapon>> weapons = Where(Datas<Weapons>().GetWeaponList(), [&](const Ref<AWeapon>& weapon) {
    return IsFreeFor(*weapon, *ship, slot->equip_weapontype_vec_weapontype1);
  });
  std::ranges::stable_sort(weapons, {}, orderOf);
  return weapons;
}
