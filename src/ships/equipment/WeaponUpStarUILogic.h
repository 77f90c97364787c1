// A weapon that has come as far as it can becomes one of the next star: as it is, as it will be, and what that takes.
// `ShowWeaponUpStar(weaponId)` opens it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/weapons.h"
#include "ships/storage/weapon_cells.h"
#include "ui/cells/CostCell.h"
#include "ui/common/PopUp.h"

class WeaponUpStarUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct WeaponUpStarWeaponInfo : GUIGridCell {
    Slot<WeaponSummary> mInfo{this, "Info"};
    Slot<WeaponFigures> mFigures{this, "Figures"};
  };
  void OnClickUpStarButton();
  void OnReceiveWeaponUpStarSuccess(const PROTO_WEAPON::TSM_WEAPON_UP_STAR_SUCCESS& msg);

  Slot<WeaponUpStarWeaponInfo> mCurWeapon{this, "Common1"}, mNextWeapon{this, "Common2"};
  Child<Label> mMaterialLabel{this, "MaterialLabel", "ID_UpStarMaterial"}, mDesc{this, "Do/Desc"};
  GUIGrid<CostCell> mMaterials{this, "MaterialGrid", "MaterialItem"};
  Click mUpStarButton{this, "UpStarButton", &WeaponUpStarUILogic::OnClickUpStarButton, "ID_WeaponUpStar"},
      mClose{this, "CloseSellButton", &WeaponUpStarUILogic::Close};
  WhileShown mChanges{this, &WeaponUpStarUILogic::ReloadDatas, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  WhileShown mDone{this, &WeaponUpStarUILogic::OnReceiveWeaponUpStarSuccess, OnDelegateReceiveWeaponUpStarSuccess};
  std::uint32_t mWeaponId = 0;
};
