// A building's science: its effect now and at the next level. Opened with the building's id.
#pragma once
#include "handlers/port/port_buildings.h"
#include "port/upgrades/port_upgrade.h"
#include "ui/common/PopUp.h"

// Like the building's upgrade screen it compares two columns above an UpgradeFoot, but here the
// building comes as a parameter and not from a subclass.
class NavalPortScienceUpFrameUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  Child<Label> mScienceTitle{this, "ScienceTitle", "ID_ArsenalScienceTitle"};
  Child<Texture> mHouse{this, "House"};
  GUIGrid<LevelLine> mCurInfo{this, "CurInfoTable", "CurInfoTemplate"},
      mNextInfo{this, "NextInfoTable", "NextInfoTemplate"};
  Slot<UpgradeFoot> mFoot{this, "Foot"};
  Click mCloseButton{this, "ScienceCloseButton", &NavalPortScienceUpFrameUILogic::Close};
  // Both signals redraw everything, which keeps the levels and the foot in step.
  WhileShown mChanges{this, &NavalPortScienceUpFrameUILogic::ReloadDatas, OnDelegateReceiveNavalPortBuildingUpdate,
                      OnPortWorksChanged};
  // Set in OnOpen, before ReloadDatas can find a building by it.
  int mnBuildId = 0;
};
