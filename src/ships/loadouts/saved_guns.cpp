// Lists weapons in the order in which ships show them; those that are missing come first.
#include "ships/loadouts/saved_guns.h"

#include "data/global/items/ammunition.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_places.h"
#include "data/global/ships/weapon_slots.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
using namespace PROTO_WARSHIP;

// Turns a ship's present weapons, or a saved loadout, into one form, a list of slots with their
// weapon and balls, so that the screen draws both alike. Both GunsOf end in InOrder, which looks
// each weapon up through WeaponOf; an id of 0 stands for a free slot. HasAmmunitionFor takes such
// a list and compares its balls with what the player has.
Ref<AWeapon> WeaponOf(const TProjectWeapon& gun) {
  return gun.WeaponID ? Datas<Weapons>().GetWeapon(int(gun.WeaponID)) : nullptr;
}
// A slot that the gun doesn't list gives 0, the same as no ball.
std::uint32_t BallIn(const TProjectWeapon& gun, std::uint32_t slot) {
  const auto ball = FindBy(gun.CannonBalls, &TProjectCannonBall::Equipslot, slot);
  return ball ? ball->CannonBallStdID : 0;
}

static SavedGuns InOrder(const AWarship& ship, SavedGuns guns) {
  // Compares the tuple from left to right; false sorts before true, so missing weapons lead. They
  // go by rising slot number, the others by kind, direction and then falling number. Slots 1 and 2
  // empty, 3 and 4 alike: 1, 2, 4, 3.
  std::ranges::stable_sort(guns, {}, [&](const auto& gun) {
    const Ref<AWeapon> weapon = WeaponOf(*gun);
    const auto kind = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
    const auto place = ship.GetStdWarshipEquipSlotByWeaponSlotID(gun->EquipSlot, false);
    return std::tuple(bool(weapon), kind ? OrderOfWeaponKind(kind->Type) : 0, weapon && place ? place->direction : 0,
                      weapon ? -int(gun->EquipSlot) : int(gun->EquipSlot));
  });
  return guns;
}
SavedGuns GunsOf(const AWarship& ship) {
  SavedGuns guns;
  for (const std::uint32_t slot : ship.Warship->UnlockEquipSlot) {
    const Ref<AWeapon> weapon = ship.GetWeaponBySlot(slot);
    // A free slot gets an entry too, with id 0 and no balls, so the list covers her unlocked
    // slots.
    TProjectWeapon gun{.WeaponID = weapon ? weapon->WeaponID() : 0, .EquipSlot = slot};
    for (const std::uint32_t place : weapon ? weapon->Weapon->UnlockEquipSlot : List<std::uint32_t>())
      gun.CannonBalls.push_back(TProjectCannonBall{WeaponSlotHelper::GetSlotCannonBall(weapon->Weapon, place), place});
    guns.push_back(gun);
  }
  return InOrder(ship, guns);
}
SavedGuns GunsOf(const AWarship& ship, const TWeaponProject& loadout) {
  // Weapons saved for slots that she hasn't unlocked are left out.
  return InOrder(ship, Where(loadout.InstalledWeapons,
                             [&](const auto& gun) { return ship.Warship->UnlockEquipSlot.Contains(gun->EquipSlot); }));
}

bool HasAmmunitionFor(const SavedGuns& guns) {
  // Counts one for each slot that holds a ball of that kind; slots with 0 need nothing.
  Dict<std::uint32_t, std::uint32_t> needed;
  for (const auto& gun : guns)
    for (const auto& ball : gun->CannonBalls)
      if (ball->CannonBallStdID) ++needed[ball->CannonBallStdID];
  for (const auto& [kind, count] : needed) {
    // Balls loaded in any listed weapon count with the store, since they can be moved: 3 needed, 1
    // in store and 2 loaded is enough.
    std::uint32_t held = Datas<Ammunition>().GetCannonBallCount(kind);
    for (const auto& weapon : Datas<Weapons>().GetWeaponList())
      for (const auto& ball : weapon->Weapon->InstalledCannonBalls) held += ball->CannonBallStdID == kind;
    if (held < count) return false;
  }
  return true;
}
