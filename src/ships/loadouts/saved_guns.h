// The weapons of a ship's loadout, each with the ammunition in its slots; and of the ship as she is now.
#pragma once
#include "engine/lang.h"

class AWarship;
class AWeapon;
namespace PROTO_WARSHIP {
struct TProjectWeapon;
struct TWeaponProject;
}

using SavedGuns = List<Ref<PROTO_WARSHIP::TProjectWeapon>>;

SavedGuns GunsOf(const AWarship& ship);   // WeaponID 0: the place is empty
SavedGuns GunsOf(const AWarship& ship, const PROTO_WARSHIP::TWeaponProject& loadout);   // for places that are open
Ref<AWeapon> WeaponOf(const PROTO_WARSHIP::TProjectWeapon& gun);                      // none: he hasn't got it any more
std::uint32_t BallIn(const PROTO_WARSHIP::TProjectWeapon& gun, std::uint32_t slot);   // 0: none
bool HasAmmunitionFor(const SavedGuns& guns);                                         // in store, or in his weapons
