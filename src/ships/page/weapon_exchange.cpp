// Finds the weapon for each place.
#include "ships/page/weapon_exchange.h"

#include <ranges>

#include "core/doors/toasts.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_places.h"
#include "data/global/ships/weapons.h"
#include "engine/lang/localise.h"
#include "handlers/ships/weapons.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"

// Goes through a ship's open places and has the strongest or weakest free weapon mounted in each.
// Begin starts afresh and calls Continue, which sends one request and keeps the weapon's id in
// mAsked. OnMounted goes on from there when that very weapon is reported. Places without a better
// choice are passed over, and the run is over when Continue finds none left.
static bool Fits(const AWeapon& weapon, const StdWarship& ship, int kind) {
  return IsFreeFor(weapon, ship, kind) && SuitsStars(*weapon.GetStdWeapon(), ship);
}

// The strongest or weakest that is better than what is there; none when that is it already.
static Ref<AWeapon> ChoiceFor(const AWarship& ship, std::uint32_t slot, bool isHigh) {
  const auto place = ship.GetStdWarshipEquipSlotByWeaponSlotID(slot, false);
  const Ref<AWeapon> now = ship.GetWeaponBySlot(slot);
  if (!place || !ship.GetStdWarship()) return nullptr;
  // A mounted weapon is exchanged only for one of its own type; an empty place goes by the type in
  // its row.
  const int kind = now ? now->GetStdWeaponType() : place->equip_weapontype_vec_weapontype1;
  // A smaller order means a stronger weapon. Of orders 3 and 5, 3 is ahead when the strongest is
  // wanted and 5 when the weakest is. Equal orders are never ahead, so a weapon isn't swapped for
  // its equal.
  const auto isAhead = [isHigh](const auto& one, const auto& other) { return isHigh ? one < other : other < one; };
  const auto orderOf = [](const AWeapon& weapon) {
    // The id settles ties among candidates. It plays no part in the comparison with the mounted
    // weapon.
    return std::pair(OrderOfWeapon(weapon), weapon.GetStdWeapon()->weapon_id);
  };
  Ref<AWeapon> best;
  for (const Ref<AWeapon>& weapon : Datas<Weapons>().GetWeaponList())
    if (Fits(*weapon, *ship.GetStdWarship(), kind) && (!now || isAhead(OrderOfWeapon(*weapon), OrderOfWeapon(*now))) &&
        (!best || isAhead(orderOf(*weapon), orderOf(*best))))
      best = weapon;
  return best;
}

void WeaponExchange::Begin(const AWarship& ship, bool isHighLevel) {
  // A second press during a run is ignored, as a reset would lose the place that was reached.
  if (IsRunning()) return;
  *this = WeaponExchange();
  mIsHighLevel = isHighLevel;
  Continue(ship);
  // Continue returns after its first request, so a count of 0 here means that no place had
  // anything better.
  if (mCount == 0) ShowToast(Localise(isHighLevel ? "ID_AllWeapon_HighLevel" : "ID_AllWeapon_LowLevel"));
}

void WeaponExchange::Continue(const AWarship& ship) {
  // Cleared before the search, so that IsRunning turns false if no further request is sent.
  mAsked = 0;
  const List<std::uint32_t>& slots = ship.Warship->UnlockEquipSlot;
  while (mNext < slots.size()) {
    // Moves on before the choice is made, so the next call starts with the following place whether
    // or not this one changes.
    const std::uint32_t slot = slots[mNext++];
    const Ref<AWeapon> choice = ChoiceFor(ship, slot, mIsHighLevel);
    if (!choice) continue;
    ++mCount;
    mAsked = choice->WeaponID();
    return OnSendToServerEquipSlotChangeWeapon(slot, mAsked, ship.StdWarshipID());
  }
}

void WeaponExchange::OnMounted(const AWarship& ship, const AWeapon& weapon) {
  // Weapons mounted by other means don't match mAsked and don't drive the run on.
  if (IsRunning() && weapon.WeaponID() == mAsked) Continue(ship);
}
