// Lists what weapons give, and breaks them up.
#include "ships/storage/WeaponReturns.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "data/tables/item_ids.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
using namespace PROTO_WEAPON;

// Those that are still there.
static List<Ref<AWeapon>> Held(const List<std::uint32_t>& ids) {
  // Weapons can go while their ids are kept, so the ids are looked up again at each use. Those
  // without a table row are dropped too, which lets the callers read the row without a test.
  List<Ref<AWeapon>> weapons;
  for (const std::uint32_t id : ids)
    if (const auto weapon = Datas<Weapons>().GetWeapon(int(id)); weapon && weapon->GetStdWeapon())
      weapons.push_back(weapon);
  return weapons;
}

void WeaponReturns::Offer(const List<std::uint32_t>& weapons) {
  mWeapons = weapons;
  // Materials of the weapons offered before must not show while the answer is awaited. Until
  // OnServerReceiveWeaponBreak fills them in, the list has just what is worked out here: paint, or
  // the drops of refits.
  mMaterials.clear();
  OnSendToServerBreakWeapons(EBREAKTYPE_CLAC, weapons);
  ReloadDatas();
}

void WeaponReturns::OnServerReceiveWeaponBreak(const TSM_WEAPON_BREAK& msg) {
  mMaterials.clear();
  for (const auto& item : msg.ItemVec) mMaterials.push_back({int(item->ItemID), int(item->num)});
  ReloadDatas();
}

// A refitted weapon gives back something of the refits, and perhaps more.
static List<SimpleItemData> DropsOf(const AWeapon& weapon, const char* column) {
  const auto row = weapon.GetStdWeapon();
  const auto refit = GetStdWeaponChange(row->WarshipType1, row->Type);
  // The number of refits picks the column: with two, "Drop{0}_ID" becomes Drop2_ID. Without refits
  // there is no column to read, hence the early return.
  const std::size_t count = weapon.Weapon->ChangeProps.size();
  if (!refit || count == 0) return {};
  return GetStdWeaponChangeDecomDropItemList(GetProperty(refit, Format(column, count)).Get<int>());
}

List<WeaponReturns::Gain> WeaponReturns::Gains() const {
  const List<Ref<AWeapon>> weapons = Held(mWeapons);
  // A copy, so that the additions below don't pile up in mMaterials with each reload.
  List<Gain> gains = mMaterials;
  if (mTuLiaoButton->Value()) {
    int paint = 0;
    for (const auto& weapon : weapons) paint += PaintOfBroken(*weapon);
    // Paint replaces the materials instead of joining them, and a sum of 0 gives an empty list
    // rather than an entry of 0.
    gains = paint > 0 ? List<Gain>{{ItemId::PaintPoints, paint}} : List<Gain>();
  }
  // Drops of refits are listed for a single weapon, whether paint or materials are chosen.
  if (weapons.size() != 1) return gains;
  for (const auto& drop : DropsOf(*weapons[0], "Drop{0}_ID")) gains.push_back({drop.Id, drop.Count});
  const auto possible = DropsOf(*weapons[0], "Random{0}_Drop_ID");
  // The empty Gain has item 0 and becomes a heading: what was added before it is certain, what
  // follows is possible. Without possible drops there is no heading.
  if (!possible.empty()) gains.push_back({});
  for (const auto& drop : possible) gains.push_back({drop.Id, drop.Count});
  return gains;
}

void WeaponReturns::ReloadDatas() {
  const List<Gain> gains = Gains();
  mItemGrid.Fill(gains.size(), [&](GainCell& cell, int i) {
    if (gains[i].itemId)
      cell.ReloadData(std::uint32_t(gains[i].itemId), std::uint32_t(gains[i].count));
    else
      cell.ShowMark("ID_WeaponDecomposeProbabilityAcquisition");
  });
}

void WeaponReturns::Break() {
  constexpr int kGood = 4;   // stars
  const List<Ref<AWeapon>> weapons = Held(mWeapons);
  if (weapons.empty()) return ShowToast(Localise("ID_CanNotBreak"));
  // One good weapon is enough to ask: stars 2 and 3 are sent at once, 3 and 4 bring up a single
  // question for both.
  if (!AnyOf(weapons, [](auto& weapon) { return weapon->GetStdWeapon()->weapon_star >= kGood; })) return Send();
  ShowDialog(DialogData(Localise("ID_WeaponBreakConfirm"), Localise("ID_OK"), {this, &WeaponReturns::Send},
                        Localise("ID_Cancel")));
}
void WeaponReturns::Send() {
  List<std::uint32_t> ids;
  // Looked up anew, since weapons may have gone while the question was open.
  for (const auto& weapon : Held(mWeapons)) ids.push_back(weapon->WeaponID());
  // The toggle is read at the moment of sending, so the last choice counts.
  OnSendToServerBreakWeapons(mTuLiaoButton->Value() ? EBREAKTYPE_SkinMoney : EBREAKTYPE_Item, ids);
}
