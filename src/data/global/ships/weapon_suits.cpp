// Lists suits in the order in which the player can use them.
#include "data/global/ships/weapon_suits.h"

#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponSuit.h"
#include "tables/StdWeaponSuitProp.h"
using Suit = Row<StdWeaponSuit>;

// Looks up which suits are active and what weapons add to fight capacity, and lists suits for a
// ship's weapons or for a type of ship. Both lists give each suit a small number for its state and
// leave the ordering to Sorted. Active suits are found in ActiveWeaponSuitDic, while
// HasSuitWeapons counts what a ship has against what the suit needs. Suits that raise another one
// don't appear as such: they are replaced by it or left out.
Ref<PROTO_WEAPON::TWeaponSuit> WeaponSuits::GetTWeaponSuit(std::uint32_t suit) const {
  return ValueAt(ActiveWeaponSuitDic, suit);
}
std::uint32_t WeaponSuits::GetTWeaponFightCapacity(std::uint32_t uid) const {
  const auto weapon = ValueAt(WeaponCapatityDic, uid);
  return weapon ? weapon->FightCapacity : 0;
}
std::uint32_t WeaponSuits::GetTWeaponModuleFightCapacity(std::uint32_t uid,
                                                         PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const {
  const auto weapon = ValueAt(WeaponCapatityDic, uid);
  // Either lookup may find nothing, the weapon or this part of its capacity; both cases end as 0.
  const auto detail = weapon ? FindBy(weapon->CapacityDetails, &PROTO_WARSHIP::TCapacityDetail::Type, type) : nullptr;
  return detail ? detail->FightCapacity : 0;
}

// Works on its own copy of the list. Lower numbers from rank come first.
static WeaponSuits::Suits Sorted(WeaponSuits::Suits suits, auto rank) {
  Sort(suits, [&](const Suit& a, const Suit& b) { return rank(*a) < rank(*b); });
  return suits;
}
bool GlobalDatas::HasSuitWeapons(const AWarship& ship, int suit) {
  // The suit's id serves as the weapon's id here, and the number needed depends on that weapon's
  // type.
  const auto weapon = GetMetaData<StdWeapon>(suit);
  return weapon && int(ship.GetHaveWeaponSuitNum(suit).size()) >= ship.GetWeaponSuitNeedNum(weapon->Type);
}
WeaponSuits::Suits WeaponSuits::GetWeaponSuitList(const List<Ref<AWeapon>>& weapons, const Ref<AWarship>& ship) const {
  Suits suits;
  for (const auto& weapon : weapons) {
    Suit suit = FindMetaData<StdWeaponSuit>(weapon->StdWeaponID());
    // Swapped before the test for duplicates, so a suit and another that raises it leave a single
    // entry when both weapons are there.
    if (suit && suit->OpenUP > 0) suit = GetMetaData<StdWeaponSuit>(suit->OpenUP);   // the one that it raises
    if (suit && !suits.Contains(suit)) suits.push_back(suit);
  }
  return Sorted(suits, [&](const StdWeaponSuit& suit) {
    // Active is tested before the count of weapons. Otherwise an active suit whose weapons are all
    // mounted would be listed among those still to be activated.
    if (GetTWeaponSuit(suit.ID)) return 2;
    return HasSuitWeapons(*ship, suit.ID) ? 1 : 3;
  });
}

static WeaponSuits::Suits SuitsOfType(int shipType) {
  return RowsWhere<StdWeaponSuit>([=](const StdWeaponSuit& suit) {
    // A suit that raises another gets an empty row here and so drops out, which leaves one entry
    // for the suit and its raised forms.
    const auto weapon = suit.OpenUP > 0 ? Row<StdWeapon>() : GetMetaData<StdWeapon>(suit.ID);
    return weapon && weapon->WarshipType1 == shipType;
  });
}
WeaponSuits::Suits WeaponSuits::GetWeaponSuitList(int shipType) const {
  return Sorted(SuitsOfType(shipType), [&](const StdWeaponSuit& suit) { return GetTWeaponSuit(suit.ID) ? 1 : 2; });
}
// Counts with the filter that the list by type uses, so the two agree.
int GlobalDatas::GetWeaponSuitShipWarNum(int shipType) { return int(SuitsOfType(shipType).size()); }
List<Row<StdWeaponSuitProp>> GlobalDatas::GetWeaponSuitProList(int library, int isFixed) {
  return Where(RowsWhere(&StdWeaponSuitProp::PropLibraryID, library),
               [=](auto& row) { return row->IsFixedProp == isFixed; });
}
