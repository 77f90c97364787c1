// A building's science: its effect now and at the next level. Opened with the building's id.
#pragma once
#include "handlers/port/port_buildings.h"
#include "port/upgrades/port_upgrade.h"
#include "ui/framework/screen.h"

class NavalPortScienceUpFrameUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  Child<Label> mScienceTitle{this, "ScienceTitle", "ID_ArsenalScienceTitle"};
  GUIGrid<LevelLine> mCurInfo{this, "CurInfoTable", "CurInfoTemplate"},
      mNextInfo{this, "NextInfoTable", "NextInfoTemplate"};
  Slot<UpgradeFoot> mFoot{this, "Foot"};
  Click mCloseButton{this, "ScienceCloseButton", &NavalPortScienceUpFrameUILogic::Close};
  WhileShown mChanges{this,
                      &NavalPortScienceUpFrameUILogic::ReloadDatas,
                      OnDelegateReceiveNavalPortBuildingUpdate,
                      OnDelegateReceiveNavalPortWorkAdd,
                      OnDelegateReceiveNavalPortWorkUpdate,
                      OnDelegateReceiveNavalPortWorkDel};
  int mnBuildId = 0;
};
