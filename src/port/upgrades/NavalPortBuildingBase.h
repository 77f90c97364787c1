// A building's next level, inside the building's screen: what it brings, what it takes, and what is left of it.
#pragma once
#include "handlers/port/port_buildings.h"
#include "port/upgrades/port_upgrade.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

// Something that a level unlocks
class BuildUnLockItem : public ItemCell {
 public:
  BuildUnLockItem() : ItemCell({"StuffIcon", "StuffName", "StuffCount", "StarLevel", "LimitTime", "LimitTimeValue"}) {}
  void UpdataInfo(int itemId, int count);

 private:
  Child<Sprite> mQuality{this, "Sprite"};
};

class NavalPortBuildingBase : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& Param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 protected:
  NavalPortBuildingBase(int buildId, const char* unlocks = "ID_UnLockProductionItem",
                        const char* unlocksNothing = "ID_NavaPortNextNotHaveUnlockItem");
  virtual List<int> UnlockedAt(int) const { return {}; }   // items
  virtual std::string OutputAt(int) const { return ""; }   // what it earns an hour

 private:
  const int mnBuildId;
  Child<Label> mBuildingTitle{this, "BuildingTitle", "ID_ArsenalBuildTitle"};
  GUIGrid<LevelLine> mCurInfo{this, "CurInfoTable", "CurInfoTemplate"},
      mNextInfo{this, "NextInfoTable", "NextInfoTemplate"};
  Child<Texture> mCurLook{this, "CurLook"}, mNextLook{this, "NextLook"};
  Child<Label> mUnlockItemLabel, mNotHaveUnlockItemLabel;
  GUIGrid<BuildUnLockItem> mRewardGrid{this, "RewardGrid?", "RewardItem"};
  Slot<UpgradeFoot> mFoot{this, "Foot"};
  Click mCloseButton{this, "BuildCloseButton", &NavalPortBuildingBase::Close};
  WhileShown mChanges{this,
                      &NavalPortBuildingBase::ReloadDatas,
                      OnDelegateReceiveNavalPortBuildingUpdate,
                      OnDelegateReceiveNavalPortWorkAdd,
                      OnDelegateReceiveNavalPortWorkUpdate,
                      OnDelegateReceiveNavalPortWorkDel,
                      OnDelegateReceiveNavalPortEffectList};
};

struct NavalPortArsenalBuildUILogic : NavalPortBuildingBase {
  NavalPortArsenalBuildUILogic();
  List<int> UnlockedAt(int level) const override;   // what it can make
};
struct NavalPortShipyardlBuildUILogic : NavalPortBuildingBase {
  NavalPortShipyardlBuildUILogic();
  List<int> UnlockedAt(int level) const override;
};
struct NavalPortAssemblyHallBuildUILogic : NavalPortBuildingBase {
  NavalPortAssemblyHallBuildUILogic();
  List<int> UnlockedAt(int level) const override { return GetNextAssemblyHallUnlockBuildings(level); }
  static List<int> GetNextAssemblyHallUnlockBuildings(int level);
};
