// A weapon in a list: what it is, how good, and its slots. Fragment `ArmCell`.
#pragma once
#include "ships/storage/weapon_cells.h"

class StorageWeaponItem : public GUIGridCell {
 public:
  void UpdateItem(const Ref<AWeapon>& weapon);
  std::uint32_t GetItemId() const { return mWeaponData ? mWeaponData->WeaponID() : 0; }

 private:
  Child<Label> mWeaponName{this, "WeaponName"}, mWeaponLv{this, "WeaponLv"}, mTypeName{this, "WeaponTypeName"};
  Child<Texture> mWeaponIcon{this, "WeaponIcon"};
  Child<Sprite> mWeaponRank{this, "WeaponRank"}, mLevelStar{this, "StageStar"}, mStarSlot{this, "StageStarSlot"},
      mWeaponStage{this, "WeaponStage"}, mSuitShip{this, "Shiptype"};
  Node mIsReforming{this, "IsReforming"};
  GUIGrid<WeaponSlotStateCell> mSlotGrid{this, "SlotGrid", "SlotItem"};
  Ref<AWeapon> mWeaponData;
};
