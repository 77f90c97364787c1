// Finds weapons among the player's, and works out what ships and weapons are worth that the player hasn't.
#include "data/global/ships/weapons.h"

#include "data/gains/AProperty.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/tables/queries.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "tables/StdWeaponChangeDecomDrop.h"

// Holds the list of weapons and searches it, and works out properties from the rules for ships and
// weapons that the player needn't own. GetHaveWeapon swaps an entry for a newer one with the same
// id, and AddWeapon relies on that to avoid doubles. Lent weapons stand in the same list;
// AddShareWeapon only notes their ids, so the weapons themselves have to be added separately, and
// ClearlShareWeapon removes them by those ids. The searches dereference each entry, so the list
// must hold no null.
Ref<AWeapon> Weapons::GetHaveWeapon(const Ref<AWeapon>& weapon) {
  if (!weapon) return nullptr;
  for (Ref<AWeapon>& own : mWeaponList)
    if (own->WeaponID() == weapon->WeaponID()) return own = weapon;
  return nullptr;
}
void Weapons::AddWeapon(const Ref<AWeapon>& weapon, bool mayBeThere) {
  // A weapon that is already there is replaced where it stands and keeps its position. When
  // mayBeThere is false nothing is searched, so the caller must know that the id is new, or the
  // list will hold it twice.
  if (!mayBeThere || !GetHaveWeapon(weapon)) mWeaponList.push_back(weapon);
}
void Weapons::RemoveWeapon(int id) {
  // An unknown id makes GetWeapon return null, which matches no entry, and the list stays as it
  // was.
  const auto found = std::find(mWeaponList.begin(), mWeaponList.end(), GetWeapon(id));
  if (found != mWeaponList.end()) mWeaponList.erase(found);
}
Ref<AWeapon> Weapons::GetWeaponByIndex(int index) const {
  return index < GetWeaponCount() ? mWeaponList[index] : nullptr;
}
Ref<AWeapon> Weapons::GetWeapon(int id) const {
  for (const Ref<AWeapon>& weapon : mWeaponList)
    if (int(weapon->WeaponID()) == id) return weapon;
  return nullptr;
}

static bool IsSpare(const AWeapon& weapon, int shipType) {
  const auto row = weapon.GetStdWeapon();
  // Type 0 stands for any ship. The row is tested first, and callers count on it: the list by type
  // reads the row's name without a check of its own.
  return row && weapon.Weapon->EquipedWarshipStdID == 0 && (shipType == 0 || row->WarshipType1 == shipType);
}
int Weapons::GetWeaponCountTyType(int type) const {
  return int(
      std::count_if(mWeaponList.begin(), mWeaponList.end(), [=](auto& weapon) { return IsSpare(*weapon, type); }));
}
List<Ref<AWeapon>> Weapons::GetWeaponListByType(int type) const {
  return Where(mWeaponList, [=](const Ref<AWeapon>& weapon) {
    return IsSpare(*weapon, type) && Datas<Storage>().IsSearched(weapon->GetStdWeapon()->name);
  });
}

List<Ref<AWeapon>> Weapons::GetWeaponListByType(int shipType, std::uint32_t weaponType, bool isRefitted,
                                                const List<std::uint32_t>& ignored) const {
  constexpr int kLeastStars = 6;
  return Where(mWeaponList, [&](const Ref<AWeapon>& weapon) {
    const auto row = weapon->GetStdWeapon();
    // With isRefitted false, weapons pass with or without refitted properties; it doesn't ask for
    // untouched ones. Being mounted isn't tested here, unlike in IsSpare.
    return row && row->WarshipType1 == shipType && row->Type == int(weaponType) && row->weapon_star >= kLeastStars &&
           !ignored.Contains(weapon->WeaponID()) && (!isRefitted || !weapon->Weapon->ChangeProps.empty()) &&
           Datas<Storage>().IsSearched(row->name);
  });
}

void Weapons::AddShareWeapon(std::uint32_t id) {
  if (!mShareWeaponList.Contains(id)) mShareWeaponList.push_back(id);
}
void Weapons::ClearlShareWeapon() {
  // The noted ids are taken out before the loop, so the list of them is already empty while the
  // weapons go, and a second call does nothing.
  for (const std::uint32_t id : std::exchange(mShareWeaponList, {})) RemoveWeapon(id);
}

// Gets the figures by building a default ship, mounting her first weapons and asking her for the
// result. Null comes back when the ship has no row or can't be created.
Ref<AProperty> GlobalDatas::GetWarShipProperty(std::uint32_t shipId, std::uint32_t rank) {
  if (!GetMetaData<StdWarship>(shipId)) return nullptr;
  const Ref<AWarship> ship = AWarship::CreateDefaultWarship(shipId, false, rank);
  if (!ship) return nullptr;
  // A slot's row has the ship's id times 100 plus the slot as its id: ship 12, slot 3 is 1203.
  // Slots without a row are passed over, so ships may have fewer than the maximum.
  for (int slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
    if (const auto row = FindMetaData<StdWarshipEquipSlot>(shipId * 100 + slot))
      ship->AddSlotAndWeapon(slot, row->init_weapon_id);
  // Written last, just before the properties are read, so that this rank holds whatever the steps
  // above left in the record.
  ship->Warship->Rank = rank;
  return ship->GetWarShipProperty();
}
Ref<AProperty> GlobalDatas::GetWeaponProperty(std::uint32_t weaponId, std::uint32_t rank, std::uint32_t level) {
  const auto row = GetMetaData<StdWeapon>(weaponId);
  return row ? New<AProperty>(row, rank, level) : nullptr;
}

Row<StdWeaponChange> GlobalDatas::GetStdWeaponChange(int shipType, int weaponType) {
  // Both types have to match; the first such row is taken.
  return FirstRow<StdWeaponChange>(
      [=](const StdWeaponChange& row) { return row.ShipType == shipType && row.WeaponType == weaponType; });
}
List<SimpleItemData> GlobalDatas::GetStdWeaponChangeDecomDropItemList(int dropGroupId) {
  List<SimpleItemData> items;
  for (const auto& drop : RowsWhere(&StdWeaponChangeDecomDrop::dropGroupId, dropGroupId))
    items.push_back({.Id = drop->itemId, .Count = drop->itemNum});
  return items;
}
