// Feeds the ship's special device with items, until it has gathered the experience for its next star.
#pragma once
#include "data/global/ships/device_growth.h"
#include "handlers/ships/special_devices.h"
#include "ships/devices/SpecialDeviceItem.h"
#include "ships/devices/device_steps.h"
#include "ui/cells/ItemCell.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

class SpecialDevicesUpStarUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // An item with the experience that it gives; held, it goes on.
  struct Food : ItemCell {
    Food();
    void Show(const DeviceFood& food, int count);
    void OnPress(SceneObject&, bool) override {}
    Child<Sprite> mSprBG{this, "SprBG"};
    Child<Label> mLblExp{this, "LblExp"};
    Node mSprZhuanShu{this, "SprZhuanShu"};   // it is made for this device
    DeviceFood mFood{};
  };
  static float Pace(int step) { return step == 1 ? 0.3f : 0.05f; }
  struct SpecialDeviceUpStarItem : Food {
    void OnAdd() { Owner<SpecialDevicesUpStarUILogic>().AddUpStarItem(*this); }
    HeldButton mSelf{this, ".", &SpecialDeviceUpStarItem::OnAdd, Pace};
  };
  struct SpecialDeviceSelectUpStarItem : Food {
    void OnTake() { Owner<SpecialDevicesUpStarUILogic>().RemoveUpStarItem(Index()); }
    HeldButton mSelf{this, ".", &SpecialDeviceSelectUpStarItem::OnTake, Pace};
  };
  struct Portion {
    DeviceFood food;
    int count;
  };

  void OnUpdateDevice();
  void ShowSelection();
  int CountSelected(int itemId) const;
  std::int64_t ExperienceSelected() const;
  void AddUpStarItem(const SpecialDeviceUpStarItem& item);
  const char* ReasonAgainst(const DeviceFood& food) const;   // none: it may be added
  void RemoveUpStarItem(int place);
  void OnBtnUpClick();

  Slot<SpecialDeviceItem> mTargetDevices{this, "TargetDeviceItem/item"};
  Slot<SpecialLevelPropertyInfo> mCurLevelInfo{this, "CurLevelInfo"}, mNextLevelInfo{this, "NextLevelInfo"};
  GUIGrid<SpecialDeviceUpStarItem> mGrdDevices{this, "GrdDevices"};
  GUIGrid<SpecialDeviceSelectUpStarItem> mGrdCostDevices{this, "GrdCostDevices"};
  Child<Label> mLblExpSum{this, "LblExpSum", "ID_SpecialDevices_Des_UpStarExpSum"}, mLblCurExp{this, "LblCurExp"};
  Child<ProgressBar> mExpBar{this, "ExpBar"};
  Node mRaised{this, "YRLA_ui_shengjiliuugang"};
  Click mBtnUp{this, "BtnUp", &SpecialDevicesUpStarUILogic::OnBtnUpClick, "ID_SpecialDevices_BtnTxt_UpStar"};
  Click mBtnClose{this, "BtnClose", &SpecialDevicesUpStarUILogic::Close};
  WhileShown mChanges{this, &SpecialDevicesUpStarUILogic::OnUpdateDevice, OnReceiveSpecialDeviceUpdateDate};
  List<DeviceFood> mFoods;                  // that the player has
  List<Portion> mCurSelectDeviceItemList;   // in the order in which they were added
  int mStar = 0;                            // as it was drawn last
};
