// Counts what is put in for a slot.
#include "ships/equipment/WeaponUnlockSlotUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/Std6StarWeaponRank.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Gathers weapons and keys as the payment for a slot and sends them together. mChosen and
// mKeyCount are the payment, and Free tells how many places are still open; both ways of adding
// stop when it reaches 0. ReloadDatas renews the candidates and drops what can no longer be paid
// before it draws, so it follows each change of weapons, while a change of keys needs just
// ShowCost. The window closes when the server reports a slot opened on this weapon.
const TemplateOf<WeaponUnlockSlotUILogic> kTemplate{"WeaponUnlockSlotFrame"};

void WeaponUnlockSlotUILogic::OnOpen(const Any& param) {
  if (const auto* slot = param.TryGet<WeaponSlot>()) mSlot = *slot;
  if (mSlot.weapon) mNeeded = WeaponSlotHelper::GetWeaponSlotUnlockCost(mSlot.weapon->StdWeaponID, mSlot.slotId);
  // The window may be opened again for another slot, and the earlier payment must not carry over.
  mChosen.clear();
  mKeyCount = 0;
}

static bool MayBeSpent(const AWeapon& weapon, const WeaponSlotHelper::WeaponSlotUnlockItem& needed) {
  const auto row = weapon.GetStdWeapon();
  // A weapon that is aboard a ship, is marked IsBreak or has no row is ruled out before its kind
  // is looked at.
  if (!row || weapon.Weapon->EquipedWarshipStdID != 0 || weapon.Weapon->IsBreak) return false;
  // The very weapon that is named passes at once, without a look at stars or types.
  if (needed.weaponId && row->weapon_id == int(needed.weaponId)) return true;
  // Otherwise the stars are a minimum, and a type of 0 accepts any. If 5 stars, weapon type 0 and
  // ship type 2 are needed, a weapon of 6 stars for ship types 1 and 2 passes, and one of 4 stars
  // fails. Either of its two ship types will do.
  return row->weapon_star >= int(needed.star) && (!needed.weaponType || row->Type == int(needed.weaponType)) &&
         (!needed.warshipType || row->WarshipType1 == int(needed.warshipType) ||
          row->WarshipType2 == int(needed.warshipType));
}
List<Ref<AWeapon>> WeaponUnlockSlotUILogic::WeaponsToSpend() const {
  return Where(Datas<Weapons>().GetWeaponList(), [&](const Ref<AWeapon>& weapon) {
    // The weapon whose slot is to be opened cannot pay for itself.
    return weapon->WeaponID() != mSlot.weapon->WeaponID && MayBeSpent(*weapon, mNeeded);
  });
}

// Of the next slot that is closed
WeaponUnlockSlotUILogic::Key WeaponUnlockSlotUILogic::KeyOfSlot() const {
  const auto row = FindMetaData<Std6StarWeaponRank>(int(mSlot.weapon->StdWeaponID));
  // One more than the slots already open, but no more than the weapon has: with 2 open of 5 it is
  // 3, and with all 5 open it stays 5. Without a row it is 0, which means no key.
  const int next = row ? std::min(int(mSlot.weapon->UnlockEquipSlot.size()) + 1, row->slotNum) : 0;
  // A negative column value is raised to 0, which callers read as no key.
  const int item = next > 0 ? std::max(0, NumberedColumn(row, "ItemID", next)) : 0;
  return {item, item ? Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item)) : 0};
}
std::uint32_t WeaponUnlockSlotUILogic::Free() const {
  const std::uint32_t filled = std::uint32_t(mChosen.size()) + mKeyCount;
  // Tested before the subtraction, because these numbers are unsigned and would wrap below 0. With
  // 5 needed, 2 weapons and 1 key leave 2 places.
  return mNeeded.weaponNum > filled ? mNeeded.weaponNum - filled : 0;
}

void WeaponUnlockSlotUILogic::ReloadDatas() {
  if (!mSlot.weapon) return;
  mWeapons = WeaponsToSpend();
  // A chosen weapon may have gone or been mounted since. Its id is dropped here, before ShowCost
  // looks the chosen weapons up.
  std::erase_if(mChosen, [&](std::uint32_t id) {
    return std::ranges::none_of(mWeapons, [id](const Ref<AWeapon>& weapon) { return weapon->WeaponID() == id; });
  });
  // Keys may have been spent elsewhere, so no more stay in the payment than are still held.
  mKeyCount = std::min(mKeyCount, KeyOfSlot().held);
  mTargetItem->ReloadData(AWeapon(mSlot.weapon));
  mEmpty.SetActive(mWeapons.empty());
  mSourceGrid.Fill(mWeapons.size());
  ShowCost();
}
void WeaponUnlockSlotUILogic::ShowCandidate(WeaponSelectCell& cell, int row) {
  cell.Show(*mWeapons[row]);
  // The id goes into the cell, so that a tap names the weapon even if the rows have moved since
  // the last fill.
  cell.mWeaponId = mWeapons[row]->WeaponID();
  cell.mSelected.SetActive(mChosen.Contains(cell.mWeaponId));
}

void WeaponUnlockSlotUILogic::ShowCost() {
  const std::uint32_t needed = mNeeded.weaponNum;
  mCostGrid.Fill(needed, [&](WeaponCostCell& cell, int i) {
    // Weapons fill the places from the front and keys from the back. With 5 needed, 2 weapons and
    // 1 key, places 0 and 1 show weapons, 4 shows a key, and 2 and 3 are empty.
    cell.ReloadData(i < int(mChosen.size()) ? Datas<Weapons>().GetWeapon(int(mChosen[i])) : nullptr,
                    std::uint32_t(i) >= needed - mKeyCount);
  });
  // Counts what is filled, not what is missing: with 5 needed and 2 free it shows 3 of 5.
  mCounter->text = HeldOfNeeded(int(needed - Free()), int(needed));
  mReady.SetActive(Free() == 0);
  const Key key = KeyOfSlot();
  // Shows the keys that are left after the payment: of 4 held with 1 put in, 3 stand here and 1
  // beside them. The minimum keeps the unsigned difference from wrapping.
  mKeys->ReloadData(key.item, key.held - std::min(key.held, mKeyCount));
  mSpentKeys->ReloadData(key.item, mKeyCount);
}

// Cells

void WeaponUnlockSlotUILogic::WeaponFace::Show(const AWeapon& weapon, int more) {
  const auto row = weapon.GetStdWeapon();
  if (!row) return;
  mStage->spriteName = PlayerShipHelper::SetInfoTyStage(int(weapon.Rank()), row->weapon_star);
  mStars->spriteName = PlayerShipHelper::GetHugeStar(row->weapon_star);
  mShipType->spriteName = PlayerShipHelper::GetShipType(row->WarshipType1);
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mName->text = row->name;
  mName->color = GameUtil::GetShipNameColor(row->weapon_star);
  ShowSlots(mSlots, weapon, more);
}
void WeaponUnlockSlotUILogic::WeaponCell::ReloadData(const AWeapon& weapon) {
  const auto ship = FindMetaData<StdWarship>(int(weapon.Weapon->EquipedWarshipStdID));
  // Asks for one place more than are open, to show the weapon with a further slot.
  Show(weapon, 1);
  mAboard.SetActive(bool(ship));
  if (ship) mShipName->text = ship->name;
}
void WeaponUnlockSlotUILogic::WeaponCostCell::ReloadData(const Ref<AWeapon>& weapon, bool isKey) {
  // 0 stands for a place without a weapon, whether it is empty or filled by a key.
  mWeaponId = weapon ? weapon->WeaponID() : 0;
  mEmpty.SetActive(!weapon);
  mMask.SetActive(isKey);
  mWeapon.SetActive(bool(weapon));
  if (weapon) Show(*weapon);
}
// Item 0 or an unknown one hides the node and clears the name, and the other fields keep what they
// had.
void WeaponUnlockSlotUILogic::WeaponCommonProp::ReloadData(int item, std::uint32_t count) {
  const auto row = item ? FindMetaData<StdItem_Stuff>(item) : Row<StdItem_Stuff>();
  mThere.SetActive(bool(row));
  mName->text = row ? ToText(row->item_name) : "";
  if (!row) return;
  mStage->spriteName = GameUtil::GoodsFrame(row->item_quality);
  mIcon->path = GameUtil::GetItemIcon(row);
  mCount->text = ToText(count);
}

// What the player does

void WeaponUnlockSlotUILogic::OnSelectWeapon(std::uint32_t weapon) {
  // A second tap takes the weapon out again. This is tested before the free places, so that a full
  // payment can still be changed.
  if (mChosen.Contains(weapon)) return OnCancelSelectWeapon(weapon);
  if (Free() == 0) return;
  mChosen.push_back(weapon);
  // A full reload, because the mark in the list of candidates changes along with the cost.
  ReloadDatas();
}
void WeaponUnlockSlotUILogic::OnCancelSelectWeapon(std::uint32_t weapon) {
  std::erase(mChosen, weapon);
  ReloadDatas();
}
void WeaponUnlockSlotUILogic::OnClickBtnAddCommonProp() {
  // Two limits hold: no more keys than are held, and no more than there are open places.
  if (mKeyCount >= KeyOfSlot().held || Free() == 0) return;
  ++mKeyCount;
  // The candidates do not depend on the keys, so the list need not be filled again.
  ShowCost();
}
void WeaponUnlockSlotUILogic::OnClickBtnRemoveCommonProp() {
  if (mKeyCount == 0) return;
  --mKeyCount;
  ShowCost();
}
void WeaponUnlockSlotUILogic::OnClickOptionButton() {
  if (mChosen.empty() && mKeyCount == 0) return ShowMessageError("ID_WeaponSlot_NoSelectedWeaponsTip");
  Ref<PROTO_WEAPON::TExpendItem> keys;
  // Stays empty when no key is used, so the request does not carry a pile with a count of 0.
  if (mKeyCount) keys = PROTO_WEAPON::TExpendItem{.ItemID = std::uint32_t(KeyOfSlot().item), .Count = mKeyCount};
  OnSendToServerOpenWeaponSlot(mSlot.weapon->WeaponID, mSlot.slotId, mChosen, keys);
}
void WeaponUnlockSlotUILogic::OnOpened(const PROTO_WEAPON::TSM_SLOTOPEN& opened) {
  // An answer about another weapon leaves this window open.
  if (opened.WeaponID == mSlot.weapon->WeaponID) Close();
}
