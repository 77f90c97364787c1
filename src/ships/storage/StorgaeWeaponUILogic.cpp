// The storage's tab of weapons.
#include "ships/storage/StorgaeWeaponUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/weapons.h"
#include "ships/storage/StorageUILogic.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "tables/StdWeapon.h"

// Shows weapons by id, in an order that survives changes to the weapons themselves. ReloadDatas
// sorts the ids of the chosen ship type, but takes over the new order just when the set of ids has
// changed. ShowWeapon then fetches the weapon for its row afresh, so the cell shows present
// values.
const TemplateOf<StorgaeWeaponUILogic> kTemplate{"StorageFrameSub/WeaponSub"};
const TabOf<StorageUILogic> kTab{WeaponSub, "WeaponButton", "ID_Weapon", typeid(StorgaeWeaponUILogic)};

StorgaeWeaponUILogic::StorgaeWeaponUILogic() : StorageTab(ShipTypes()) {}

List<std::uint32_t> SortedWeaponIds(const List<Ref<AWeapon>>& weapons) {
  List<std::array<int, 7>> keys;
  for (const Ref<AWeapon>& weapon : weapons) {
    const auto row = weapon->GetStdWeapon();
    // Arrays compare from left to right. The negated ship type puts higher types first: -3 sorts
    // before -1. WeaponID comes last to settle ties, and is read back below as the result. The row
    // is used without a test, so callers must pass weapons that have one.
    keys.push_back({-row->WarshipType1, row->Type, row->weapon_star, int(weapon->Rank()), int(weapon->Level()),
                    int(weapon->StdWeaponID()), int(weapon->WeaponID())});
  }
  std::sort(keys.begin(), keys.end());
  List<std::uint32_t> ids;
  for (const auto& key : keys) ids.push_back(std::uint32_t(key.back()));
  return ids;
}

// Takes copies, so that sorting them leaves the callers' order alone.
static bool HaveSame(List<std::uint32_t> a, List<std::uint32_t> b) {
  std::sort(a.begin(), a.end());
  std::sort(b.begin(), b.end());
  return a == b;
}

void StorgaeWeaponUILogic::OnOpen(const Any& param) {
  // Forgets the order of the last visit, so the next reload sorts anew.
  mWeaponIds.clear();
  StorageTab::OnOpen(param);
}

// A weapon that was raised stays where the player found it, until others come or go.
void StorgaeWeaponUILogic::ReloadDatas() {
  const List<std::uint32_t> ids = SortedWeaponIds(Datas<Weapons>().GetWeaponListByType(FilterKind()));
  // If 7, 3, 5 is shown and sorting now gives 3, 7, 5, the set is the same and 7 stays in front.
  if (!HaveSame(ids, mWeaponIds)) mWeaponIds = ids;
  mGrid.Fill(mWeaponIds.size());
  ShowSearchTips(mWeaponIds.empty());
}
void StorgaeWeaponUILogic::ShowWeapon(WeaponCell& cell, int row) {
  if (const auto weapon = Datas<Weapons>().GetWeapon(int(mWeaponIds[row]))) cell.UpdateItem(weapon);
}
void StorgaeWeaponUILogic::WeaponCell::OnClickWeaponItem() {
  Open<StorageWeaponDialog>().ShowWeaponDialog(GetItemId());
}
