// Raises the ship's special device by a level, or by a rank when it has all levels of one.
#pragma once
#include "handlers/ships/special_devices.h"
#include "ships/devices/SpecialDeviceItem.h"
#include "ships/devices/device_steps.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Shows one step of the ship's device and asks the server for it. ReloadDatas fills the widgets
// from the device that the owning page looks up, UpdateProgress draws the strip of levels, and
// Celebrate marks a rise against mLevel.
class SpecialDevicesUpLevelUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // A level on the strip. UpdateProgress puts a numeral on the cell that ends a rank, if another
  // rank follows.
  struct LevelNode : GUIGridCell {
    Child<Sprite> mSprite{this, "Sprite"};
    Child<Label> mRank{this, "LblDeviceRank"};
    Node mIsCurrent{this, "SprCurLevelFlag"}, mIsNext{this, "SprNextLevelFalg"};
  };
  void UpdateProgress(const SpecialDevicesData& device);
  void Celebrate(int level);
  void OnBtnUpClick();
  void OnBtnOneKeyUpClick();

  Slot<SpecialDeviceItem> mTargetDevices{this, "TargetDeviceItem/item"};
  Slot<SpecialLevelPropertyInfo> mCurLevelInfo{this, "CurLevelInfo"}, mNextLevelInfo{this, "NextLevelInfo"};
  GUIGrid<LevelNode> mLevels{this, "LevelGrid"};
  GUIGrid<CostCell> mGrdDevices{this, "GrdDevices"};
  Node mRaised{this, "YRLA_ui_shengjiliuugang"};
  Click mBtnOneKeyUp{this, "BtnOneKeyUp", &SpecialDevicesUpLevelUILogic::OnBtnOneKeyUpClick,
                     "ID_SpecialDevices_Btn_OneKeyUpLevel"};
  Click mBtnUp{this, "BtnUp", &SpecialDevicesUpLevelUILogic::OnBtnUpClick};
  Click mBtnClose{this, "BtnClose", &SpecialDevicesUpLevelUILogic::Close};
  // Without this, a step that the server has granted would stay undrawn while the panel is open.
  WhileShown mChanges{this, &SpecialDevicesUpLevelUILogic::ReloadDatas, OnReceiveSpecialDeviceUpdateDate};
  int mLevel = 0;   // as it was drawn last
};
