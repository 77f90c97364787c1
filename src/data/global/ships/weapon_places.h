// Places for weapons aboard a ship, and which of the player's weapons would do there.
#pragma once
#include <array>

#include "engine/lang.h"

class AWarship;
class AWeapon;
struct StdWarship;
struct StdWarshipEquipSlot;
struct StdWeapon;

struct WeaponPlace {   // what the screens about one are opened with
  Ref<AWarship> ship;
  std::uint32_t slot = 0;   // from 1

  explicit operator bool() const { return bool(ship); }
  Ref<AWarship> Ship() const;    // as she is now
  Ref<AWeapon> Weapon() const;   // none: the place is empty
  Row<StdWarshipEquipSlot> Place() const;
};

int OrderOfWeaponKind(int kind);   // in lists: EShipWeaponSlotType

bool FitsShip(const StdWeapon& weapon, const StdWarship& ship);            // by her type
bool SuitsStars(const StdWeapon& weapon, const StdWarship& ship);          // only then may it be mounted
bool IsFreeFor(const AWeapon& weapon, const StdWarship& ship, int kind);   // EShipWeaponSlotType
// What makes one weapon better than another: stars, then rank, then level. The best comes first.
std::array<int, 3> OrderOfWeapon(const AWeapon& weapon);
// All that lie free for that place: those that may be mounted first, then the best first.
List<Ref<AWeapon>> WeaponsFor(const WeaponPlace& place);
