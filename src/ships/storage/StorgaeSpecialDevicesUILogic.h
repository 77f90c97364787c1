// The storage's tab of special devices: those aboard ships come first.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/ships/special_devices.h"
#include "ships/storage/StorageTab.h"

// Declares a tab that keeps the chosen devices in a list and shows them through grid cells. While
// the tab is shown, four device events lead to ReloadDatas, which rebuilds the list and fills the
// grid from it.
inline namespace GlobalDatas {
struct SpecialDevicesData;
}

class StorgaeSpecialDevicesUILogic : public StorageTab {
 public:
  StorgaeSpecialDevicesUILogic();
  void ReloadDatas() override;

 private:
  struct StorageSpecialDevicesItem : GUIGridCell {
    void UpdateItem(const SpecialDevicesData& device);
    void OnClick();
    Child<Label> mWeaponName{this, "WeaponName"}, mWeaponLv{this, "WeaponLv"};
    Child<Texture> mWeaponIcon{this, "WeaponIcon"};
    Child<Sprite> mWeaponRank{this, "WeaponRank"}, mStageStar{this, "StageStar"}, mWeaponStage{this, "WeaponStage"},
        mShipType{this, "Shiptype"};
    Node mSlotGrid{this, "SlotGrid"};
    Click mSelf{this, ".", &StorageSpecialDevicesItem::OnClick};
    // Uid of the device shown, or 0 if its table row is missing.
    std::uint32_t mDevice = 0;
  };
  void ShowDevice(StorageSpecialDevicesItem& cell, int row);

  GUIGrid<StorageSpecialDevicesItem> mGrid{this, "WeaponBaseGrid", &StorgaeSpecialDevicesUILogic::ShowDevice,
                                           "WeaponBaseItem"};
  WhileShown mChanges{this,
                      &StorgaeSpecialDevicesUILogic::ReloadDatas,
                      OnReceiveSpecialDeviceInfo,
                      OnReceiveSpecialDeviceUpdateDate,
                      OnReceiveSpecialDeviceAppend,
                      OnReceiveSpecialDeviceDel};
  // Row i of mGrid shows entry i, so whoever replaces or reorders the list must fill the grid
  // again; otherwise ShowDevice could index past the end or show another device.
  List<Ref<SpecialDevicesData>> mCurrentSelectList;
};
