// One weapon of the storage: what it does, what is in its slots, and what can be made of it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/weapon_refits.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"

// Ties the nodes of the weapon dialog to the slots that draw the weapon and to the buttons that
// act on it. Messages are heard only while it is shown: changes of the storage or of weapon
// properties lead to OnChange, which redraws or closes, and a gained star leads to OnStarGained,
// which just plays an effect.
class StorageWeaponDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  // May be called while the dialog is open; it then redraws at once for the new id.
  void ShowWeaponDialog(std::uint32_t weaponId);
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  Ref<AWeapon> Weapon() const;   // none: it has gone
  void OnClickRankUp();
  void OnClickUpStarButton();
  void OnClickBreakItem();
  void OnClickRefit();
  void OnChange();
  void OnStarGained();

  Slot<WeaponSummary> mInfo{this, "Columns"};
  Slot<WeaponFigures> mFigures{this, "Figures"};
  Slot<WeaponRefitProperties> mRefitProperty{this, "RefitProperty"};
  Slot<WeaponSlots> mSlots{this, "BallSlotNode"};
  Node mUpStarPartical{this, "UpStarPartical"};
  Click mBreakButton{this, "SellButton", &StorageWeaponDialog::OnClickBreakItem, "ID_WeaponBreak"};
  Click mRefitButton{this, "RefitButton", &StorageWeaponDialog::OnClickRefit, "ID_StdWeaponChange2"};
  Click mUpStarButton{this, "UpStarButton", &StorageWeaponDialog::OnClickUpStarButton, "ID_WeaponUpStar"};
  Click mRankButton{this, "RankButton", &StorageWeaponDialog::OnClickRankUp, "ID_WeaponUpdate"};
  Click mCloseButton{this, "CloseSellButton", &StorageWeaponDialog::Close};
  WhileShown mChanges{this, &StorageWeaponDialog::OnChange, OnReceiveStorageUpdate,
                      OnDelegateReceiveWeaponUpdateChangeProps};
  WhileShown mStars{this, &StorageWeaponDialog::OnStarGained, OnDelegateReceiveWeaponUpStarSuccess};
  // Stays 0 until ShowWeaponDialog has been called.
  std::uint32_t mWeaponId = 0;
};
