// Raises a weapon of the storage: by a level, by a rank, or all the way to the rank that the player chooses.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/weapon_refits.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ships/storage/weapon_rise.h"

class StorageWeaponRankUpDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowWeaponRankDialog(std::uint32_t weaponId);
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override { OnClickDetail(); }   // back to what the weapon is

 private:
  Ref<AWeapon> Weapon() const;   // none: it has gone
  void OnClickRankUp();
  void OnClickOneKeyLevelUpButton();
  void OnClickDetail();
  void OnClickUpStar();
  void OnClickRefit() { OpenByName("WeaponRefitUILogic", Weapon()); }
  void OnChange();
  void OnRaised();

  Slot<WeaponSummary> mInfo{this, "Thing"};
  Slot<WeaponFigures> mFigures{this, "Figures"};
  Slot<WeaponRefitProperties> mRefitProperty{this, "RefitProperty"};
  Slot<WeaponRankChoice> mTarget{this, "."};
  Slot<WeaponStepCost> mCost{this, "Costs"};
  Node mRaised{this, "YRLA_ui_shengjiliuugang"}, mRaisedFar{this, "YRLA_ui_wuqi_shengji"};
  Click mOneKeyButton{this, "OneKeyLevelUpButton", &StorageWeaponRankUpDialog::OnClickOneKeyLevelUpButton,
                      "ID_OneKey_WeaponRankUp"};
  Click mDetailButton{this, "DetailButton", &StorageWeaponRankUpDialog::OnClickDetail, "ID_WeaponDetail"};
  Click mRefitButton{this, "RefitButton", &StorageWeaponRankUpDialog::OnClickRefit, "ID_StdWeaponChange2"};
  Click mUpStarButton{this, "UpStarButton", &StorageWeaponRankUpDialog::OnClickUpStar, "ID_WeaponUpStar"};
  Click mRankUpButton{this, "RankUpButton", &StorageWeaponRankUpDialog::OnClickRankUp};
  Click mCloseButton{this, "CloseRankUpButton", &StorageWeaponRankUpDialog::OnClickDetail};
  WhileShown mChanges{this, &StorageWeaponRankUpDialog::OnChange, OnReceiveStorageUpdate,
                      OnDelegateReceiveWeaponUpdateChangeProps};
  WhileShown mRises{this, &StorageWeaponRankUpDialog::OnRaised, OnDelegateReceiveWeaponUp};

  std::uint32_t mWeaponId = 0;
  int mSoundId = 0;   // of the step that the server was asked for; 0: none
  bool isOneKeyRankUp = false;
};
