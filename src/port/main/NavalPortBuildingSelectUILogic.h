// The signs at the buildings' doors: name and level, what is under way, and what waits to be taken. They follow the
// buildings over the screen.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/screen.h"

class NavalPortBuildingSelectUILogic : public Screen {
 public:
  void OnUpdate() override;   // moves the port's camera first
  void ReloadDatas() override;

 private:
  struct BuildingCell : GUIGridCell {
    void ReloadData(int buildId);
    void Follow();
    void OnClick();
    Child<Label> mName{this, "Name"}, mLevelLabel{this, "Level"};
    Node mYellowPart{this, "YRLA_fx_ui_zhuangtai_tishi_huang"}, mBluePart{this, "YRLA_fx_ui_zhuangtai_tishi_lan"},
        mGreenPart{this, "YRLA_fx_ui_zhuangtai_tishi_lv"};
    Child<Sprite> mBg{this, "Bg"};
    Click mTouch{this, "Bg", &BuildingCell::OnClick, nullptr, ""};
    Node mPlate{this, "Plate"}, mSign{this, "Sign"}, mRoof{this, "Roof"}, mWork{this, "Work"},
        mHarvest{this, "Harvest"};
    Child<Label> mTime{this, "Time"};
    Child<ProgressBar> mBar{this, "Bar"};
    Child<Sprite> mHarvestIcon{this, "HarvestIcon"};
    int mBuildId = 0;
  };
  GUIGrid<BuildingCell> mBuildGrid{this, "BuildingGrid"};
};
