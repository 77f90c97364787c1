// Raises the ship's special device to the last level of a rank at once. The player chooses the rank and sees the bill.
#pragma once
#include "handlers/ships/special_devices.h"
#include "ships/devices/device_steps.h"
#include "ships/storage/weapon_rise.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

class SpecialDevicesOneKeyUpLevelUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void ShowTarget();
  void OnBtnOneKeyClick();

  Slot<SpecialLevelPropertyInfo> mCurLevelInfo{this, "CurLevelInfo"}, mNextLevelInfo{this, "NextLevelInfo"};
  Slot<WeaponRankChoice> mTarget{this, "."};
  GUIGrid<CostCell> mGrdCostDevices{this, "GrdCostDevices"};
  Click mBtnOneKeyUp{this, "BtnOneKeyUp", &SpecialDevicesOneKeyUpLevelUILogic::OnBtnOneKeyClick,
                     "ID_SpecialDevices_Btn_OneKeyUpLevel"};
  Click mBtnClose{this, "BtnClose", &SpecialDevicesOneKeyUpLevelUILogic::Close};
  // The panel below shows what has come of it.
  WhileShown mChanges{this, &SpecialDevicesOneKeyUpLevelUILogic::Close, OnReceiveSpecialDeviceUpdateDate};
};
