// One special device of the storage: what it is and what it does.
#pragma once
#include "handlers/ships/special_devices.h"
#include "ships/storage/ArmSummary.h"
#include "ui/framework/screen.h"

// Declares the dialog that explains one special device and the summary inside it. The dialog keeps
// the uid and no pointer to the device, so each reload works on what the data holds then.
inline namespace GlobalDatas {
struct SpecialDevicesData;
}

class DeviceSummary : public ArmSummary {
 public:
  void Show(const SpecialDevicesData& device);
};

class StorageSpecialDevicesDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowDevice(std::uint32_t deviceUid);
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  void OnClickBreakItem();

  Slot<DeviceSummary> mInfo{this, "Thing"};
  Child<Label> mSkillTitle{this, "BallSlotLabel", "ID_SpecialDevices_Des_PropertyDes"}, mSkillDes{this, "LblDes"};
  Click mBreakButton{this, "SellButton", &StorageSpecialDevicesDialog::OnClickBreakItem, "ID_SpecialDeviceBreak"};
  Click mCloseButton{this, "CloseSellButton", &StorageSpecialDevicesDialog::Close};
  // The loss of a device runs ReloadDatas too, which closes the dialog if its own device is gone.
  WhileShown mChanges{this, &StorageSpecialDevicesDialog::ReloadDatas, OnReceiveSpecialDeviceInfo,
                      OnReceiveSpecialDeviceUpdateDate, OnReceiveSpecialDeviceDel};
  std::uint32_t mDevice = 0;
};
