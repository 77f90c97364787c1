// Breaks up a weapon of the storage.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/weapon_refits.h"
#include "ships/storage/WeaponReturns.h"
#include "ships/storage/weapon_cells.h"

// Shows one stored weapon with its figures and refit properties beside what breaking it returns,
// and starts the break. It is given the weapon's id, and Weapon() yields the weapon itself or
// none. The break button hands the work to mReturns, while updates of the storage or of weapon
// properties arrive through OnChange as long as the dialog is shown.
class StorageWeaponBreakDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowWeaponBreakDialog(std::uint32_t weaponId) { mWeaponId = weaponId; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  // The close button takes the same route, so leaving by either way runs OnClickDetail.
  void OnClose() override { OnClickDetail(); }   // back to what the weapon is

 private:
  Ref<AWeapon> Weapon() const;   // none: it has gone
  void OnClickBreak() { mReturns->Break(); }
  void OnClickDetail();
  void OnClickRefit();
  void OnChange();

  Slot<WeaponSummary> mInfo{this, "Thing"};
  Slot<WeaponFigures> mFigures{this, "Figures"};
  Slot<WeaponRefitProperties> mRefitProperty{this, "RefitProperty"};
  Slot<WeaponReturns> mReturns{this, "GetInfo"};
  Child<Label> mItemBreakenDesc{this, "GetItemDesc"};
  Node mBroken{this, "YRLA_ui_shengjiliuugang"};
  Click mWeaponDetailButton{this, "DetailButton", &StorageWeaponBreakDialog::OnClickDetail, "ID_WeaponDetail"};
  Click mRefitButton{this, "RefitButton", &StorageWeaponBreakDialog::OnClickRefit, "ID_StdWeaponChange2"};
  Click mBreakButton{this, "BreakButton", &StorageWeaponBreakDialog::OnClickBreak, "ID_Storage_Break"};
  Click mCloseButton{this, "CloseBreakButton", &StorageWeaponBreakDialog::OnClickDetail};
  WhileShown mChanges{this, &StorageWeaponBreakDialog::OnChange, OnReceiveStorageUpdate,
                      OnDelegateReceiveWeaponUpdateChangeProps};
  // Kept as an id: a weapon that disappears is then found as none.
  std::uint32_t mWeaponId = 0;
  bool mIsBroken = false;
};
