// Breaks up a special device, after a look at what that gives.
#pragma once
#include "ships/storage/GainCell.h"
#include "ships/storage/StorageSpecialDevicesDialog.h"

// Shows what breaking one special device brings, sure gains in one grid and possible ones in
// another, and sends the order to break it. ShowDevice stores the uid that Break later sends, so
// it has to come first. While the dialog is shown, news about devices and the loss of one both
// arrive at OnChange.
class StorageDeviceBreakDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowDevice(std::uint32_t deviceUid) { mDevice = deviceUid; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickBreakButton();
  // The message takes a list of uids; this dialog puts a single one in it.
  void Break() { SendToServerSpecialDeviceBreak({mDevice}); }
  void OnClickDetailButton();
  void OnChange();

  Slot<DeviceSummary> mInfo{this, "Thing"};
  Child<Label> mSureTitle{this, "GetInfo/GetItemLabel", "ID_ViceEquip_MustGet"},
      mPossibleTitle{this, "MaybeGetInfo/GetItemLabel", "ID_ViceEquip_CanGet"};
  GUIGrid<GainCell> mGetItemGrid{this, "GetInfo/ItemGrid"}, mMaybeGetItemGrid{this, "MaybeGetInfo/ItemGrid"};
  Node mBroken{this, "YRLA_ui_shengjiliuugang"};
  Click mDetailButton{this, "DetailButton", &StorageDeviceBreakDialog::OnClickDetailButton, "ID_SpecialDeviceDetail"};
  Click mBreakButton{this, "BreakButton", &StorageDeviceBreakDialog::OnClickBreakButton, "ID_Storage_Break"};
  Click mCloseButton{this, "CloseBreakButton", &StorageDeviceBreakDialog::Close};
  WhileShown mChanges{this, &StorageDeviceBreakDialog::OnChange, OnReceiveSpecialDeviceInfo, OnReceiveSpecialDeviceDel};
  std::uint32_t mDevice = 0;
  bool mIsBroken = false;
};
