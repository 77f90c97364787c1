// A building's next level, inside the building's screen: what it brings, what it takes, and what is left of it.
#pragma once
#include "handlers/port/port_buildings.h"
#include "port/upgrades/port_upgrade.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

// Something that a level unlocks
class BuildUnLockItem : public ItemCell {
 public:
  // The child names of the frame that ItemCell works with; the sprites below are this cell's own.
  BuildUnLockItem() : ItemCell({"StuffIcon", "StuffName", "StuffCount", "StarLevel", "LimitTime", "LimitTimeValue"}) {}
  void UpdataInfo(int itemId, int count);
  void ReloadMemberData(int memberType, int warshipType);   // a post that can be recruited
  void ReloadVoyage(const std::string& name, const std::string& picture);

 private:
  // UpdataInfo sets mQuality for items, and ReloadMemberData sets the other two for posts.
  Child<Sprite> mQuality{this, "Sprite"}, mMemberType{this, "MemberTypeSprite"},
      mWarshipType{this, "WarshipTypeSprite"};
};

// The base class does all the drawing in ReloadDatas and leaves three questions to its subclasses:
// what a level unlocks, how one such thing is shown, and what the building yields. A new building
// needs a constructor with its id and overrides for the answers that differ.
class NavalPortBuildingBase : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 protected:
  // Both arguments are text keys: the heading above the unlocked things, and the line shown when
  // there are none.
  NavalPortBuildingBase(int buildId, const char* unlocks = "ID_UnLockProductionItem",
                        const char* unlocksNothing = "ID_NavaPortNextNotHaveUnlockItem");
  // Called with the level after the current one. The ids mean whatever ShowUnlocked takes them
  // for, so a subclass that returns anything but item ids must override both.
  virtual List<int> UnlockedAt(int) const { return {}; }   // items
  virtual void ShowUnlocked(BuildUnLockItem& cell, int id) const { cell.UpdataInfo(id, 0); }
  // Asked twice for each redraw, for the current level and for the next, so the answer must depend
  // on the argument.
  virtual std::string OutputAt(int) const { return ""; }   // what it earns an hour, or holds

 private:
  // Fixed for the life of the screen; levels, pictures and foot are all looked up by it.
  const int mnBuildId;
  Child<Label> mBuildingTitle{this, "BuildingTitle", "ID_ArsenalBuildTitle"};
  GUIGrid<LevelLine> mCurInfo{this, "CurInfoTable", "CurInfoTemplate"},
      mNextInfo{this, "NextInfoTable", "NextInfoTemplate"};
  Child<Texture> mCurLook{this, "CurLook"}, mNextLook{this, "NextLook"};
  // They have no names here because the constructor binds them with the texts it was given.
  Child<Label> mUnlockItemLabel, mNotHaveUnlockItemLabel;
  // May be missing from the frame; ReloadDatas then skips the unlocked things.
  GUIGrid<BuildUnLockItem> mRewardGrid{this, "RewardGrid?", "RewardItem"};
  Slot<UpgradeFoot> mFoot{this, "Foot"};
  Click mCloseButton{this, "BuildCloseButton", &NavalPortBuildingBase::Close};
  // Three signals lead to one full redraw, so no handler has to know what changed.
  WhileShown mChanges{this, &NavalPortBuildingBase::ReloadDatas, OnDelegateReceiveNavalPortBuildingUpdate,
                      OnPortWorksChanged, OnDelegateReceiveNavalPortEffectList};
};

struct NavalPortArsenalBuildUILogic : NavalPortBuildingBase {
  NavalPortArsenalBuildUILogic();
  List<int> UnlockedAt(int level) const override;   // what it can make
};
struct NavalPortShipyardlBuildUILogic : NavalPortBuildingBase {
  NavalPortShipyardlBuildUILogic();
  List<int> UnlockedAt(int level) const override;
};
// The list is built by a static function, so it can also be had without opening this screen.
struct NavalPortAssemblyHallBuildUILogic : NavalPortBuildingBase {
  NavalPortAssemblyHallBuildUILogic();
  List<int> UnlockedAt(int level) const override { return GetNextAssemblyHallUnlockBuildings(level); }
  static List<int> GetNextAssemblyHallUnlockBuildings(int level);
};
// Differs from the base in all three answers, as it shows posts and training places and not items.
struct NavalPortMemberBuildUILogic : NavalPortBuildingBase {
  NavalPortMemberBuildUILogic();
  List<int> UnlockedAt(int level) const override;   // whom it can recruit: of StdNPMemberRecruit
  void ShowUnlocked(BuildUnLockItem& cell, int id) const override;
  std::string OutputAt(int level) const override;   // places for trainings
};
// Its ids are voyages, which is why it overrides ShowUnlocked along with UnlockedAt.
struct NavalPortMaritimeCenterBuildUI : NavalPortBuildingBase {
  NavalPortMaritimeCenterBuildUI();
  List<int> UnlockedAt(int level) const override;   // voyages
  void ShowUnlocked(BuildUnLockItem& cell, int id) const override;
};
