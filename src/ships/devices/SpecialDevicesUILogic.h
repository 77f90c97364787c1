// The special device of a ship. A page shows what is aboard and what could be; its panels raise the device.
#pragma once
#include "ships/devices/SpecialDevicesInfo.h"
#include "ships/devices/SpecialDevicesOneKeyUpLevelUILogic.h"
#include "ships/devices/SpecialDevicesUpLevelUILogic.h"
#include "ships/devices/SpecialDevicesUpStarUILogic.h"

class SpecialDevicesUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a Ref<AWarship>; none: the ship that was shown last
  void ReloadDatas() override;

  std::uint32_t ShipId() const { return mShipId; }   // StdWarship
  Ref<SpecialDevicesData> Fitted() const;            // none: she carries none
  void ShowDevicesUpLevelUI() { PushUIBase(&*mUpLevelUILogic); }
  void ShowDevicesOneKeyUpUI() { PushUIBase(&*mOneKeyUpLevelUILogic); }
  void ShowDevicesUpStarUI() { PushUIBase(&*mUpStarUILogic); }

 private:
  void OnHelpClick();

  Child<Label> mLblTitle{this, "LblTitle", "ID_SpecialDevices_Title"};
  Click mBtnHelp{this, "BtnHelp", &SpecialDevicesUILogic::OnHelpClick};
  Click mBtnClose{this, "BtnClose", &SpecialDevicesUILogic::Close};
  Slot<SpecialDevicesInfo> mSpecialDevicesInfo{this, "ShipAndDeviceInfo"};
  Part<SpecialDevicesUpLevelUILogic> mUpLevelUILogic{this, "DevicesUpLevel"};
  Part<SpecialDevicesOneKeyUpLevelUILogic> mOneKeyUpLevelUILogic{this, "DevicesOneKeyUpLevel"};
  Part<SpecialDevicesUpStarUILogic> mUpStarUILogic{this, "DevicesUpStar"};
  WhileShown mChanges{this,
                      &SpecialDevicesUILogic::ReloadDatas,
                      OnReceiveSpecialDeviceInfo,
                      OnReceiveSpecialDeviceUpdateDate,
                      OnReceiveSpecialDeviceAppend,
                      OnReceiveSpecialDeviceDel};
  std::uint32_t mShipId = 0;
};
