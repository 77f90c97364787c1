// The storage's tab of extra parts that no ship carries. Players know them as vice equipment here.
#pragma once
#include "handlers/items/extra_parts.h"
#include "ships/storage/ArmSummary.h"
#include "ships/storage/StorageTab.h"

// A tab that keeps a sorted list of parts and shows them in a grid, with a dialog behind each
// cell. While it is shown, three events about parts run ReloadDatas, which sorts anew, so a
// changed part may move to another row. PartSummary, further down, describes a single part for the
// dialogs.
class StorgaeViceEquipUILogic : public StorageTab {
 public:
  StorgaeViceEquipUILogic();
  void ReloadDatas() override;

 private:
  using Unit = PROTO_EXTRAPART::ExtraPartUnit;
  struct StorageViceEquipItem : GUIGridCell {
    void UpdateItem(const Unit& part);
    void OnClick();
    Child<Label> mWeaponName{this, "WeaponName"}, mWeaponLv{this, "WeaponLv"}, mTypeName{this, "WeaponTypeName"};
    Child<Texture> mWeaponIcon{this, "WeaponIcon"};
    Child<Sprite> mWeaponRank{this, "WeaponRank"}, mStageStar{this, "StageStar"}, mWeaponStage{this, "WeaponStage"};
    Node mShipType{this, "Shiptype"}, mSlotGrid{this, "SlotGrid"};
    Click mSelf{this, ".", &StorageViceEquipItem::OnClick};
    // A copy of the id, so the click doesn't depend on the list that filled the cell.
    std::string mPartId;
  };
  // The row must lie within the list, which holds as long as the grid is filled by the list's
  // size.
  void ShowPart(StorageViceEquipItem& cell, int row) { cell.UpdateItem(*mCurrentSelectList[row]); }

  GUIGrid<StorageViceEquipItem> mGrid{this, "ViceEquipBaseGrid", &StorgaeViceEquipUILogic::ShowPart,
                                      "ViceEquipBaseItem"};
  WhileShown mChanges{this, &StorgaeViceEquipUILogic::ReloadDatas, OnDelegateReceiveExtraUpUpdate,
                      OnDelegateReceiveViceEquipUpdate, OnReceiveExtraPartAdded};
  List<Ref<Unit>> mCurrentSelectList;
};

// A part at the side of its dialogs.
class PartSummary : public ArmSummary {
 public:
  void Show(const PROTO_EXTRAPART::ExtraPartUnit& part);

 private:
  Node mLevel{this, "WeaponLV"}, mMaxLevel{this, "MaxWeaponLV"}, mShipType{this, "Weapontype"};   // weapons have them
};
