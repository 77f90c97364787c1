// The adviser of one ship: tabs for all that makes her stronger, with a mark on the one to begin with, and tabs for
// what that takes. Opened with 1 it begins with the first tab, else where the player was.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "ships/adviser/AdviserPnlGotoInfo.h"
#include "ships/adviser/AdviserTabInfo.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

// Declares the screen that binds one ship and one chosen tab to what is shown. Two groups of the
// same type hold the tabs; a click travels from the tab's cell through Owner to OnClickTab, which
// sets mCurTap and refills groups and entries. Ship changes come in through OnSelectPlayerShip,
// new capacities through the delegates, and both end in ReloadDatas.
class AdviserSubShipOpenSelectWnd;
class AWarship;
class Table;

class AdviserUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

  Ref<AWarship> Warship() const;   // none: the player hasn't got one
  void OnSelectPlayerShip(int shipId);
  // The way to the private mGoTo panel for code outside this class.
  void OpenGoTo(SourcesOf what, int sources) { mGoTo->Show(what, sources); }

 private:
  // One tab. RefreshData keeps the row in mTab, and OnClick hands that row back to the screen, so
  // a cell has to be filled before it can be clicked.
  struct AdviserTabClass : GUIGridCell {
    void RefreshData(const Row<StdAdviserStrongTap>& tab, bool isChosen, bool isRecommended);
    void OnClick() { Owner<AdviserUILogic>().OnClickTab(mTab); }
    Child<Label> mName{this, "LblName"}, mScore{this, "LblNum"},
        mRecommendLabel{this, "LblRecommend", "ID_TuiJianMiaoShuZi"};
    Child<Sprite> mGround{this, "SprBG"};
    Node mRecommend{this, "SprRecommend"};
    Click mTouch{this, ".", &AdviserTabClass::OnClick};
    Row<StdAdviserStrongTap> mTab;
  };
  // A header that folds its list of tabs. Folding changes the height, so the owner's table is laid
  // out again.
  struct TabGroup : GUIGridCell {
    void Fill(const List<Row<StdAdviserStrongTap>>& tabs, const Row<StdAdviserStrongTap>& recommended);
    void OnClickHeader();
    GUIGrid<AdviserTabClass> mTabs{this, "GridItem", "item"};
    Child<Sprite> mArrow{this, "SprShouQi"};
    Click mHeader{this, "Header", &TabGroup::OnClickHeader};
  };
  void OnClickTab(const Row<StdAdviserStrongTap>& tab);
  void ShowTabs();
  void OnBtnFrameHelp();
  void OnBtnChangeShip();

  Click mClose{this, "CloseButton", &AdviserUILogic::Close},
      mFrameHelp{this, "BtnFrameHelp", &AdviserUILogic::OnBtnFrameHelp},
      mChangeShip{this, "BtnChangeShip", &AdviserUILogic::OnBtnChangeShip, "ID_Adviser_BtnChangeShip"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<ShipFace> mShip{this, "ShipInfo"};
  Child<Label> mCapacity{this, "LblCurCapacity"};
  Child<Label> mStrongTitle{this, "StrongGroup/LblGroupName", "ID_Adviser_StrongTabTitle"},
      mResTitle{this, "ResGroup/LblGroupName", "ID_Adviser_ResTabTitle"};
  // The names of the children are the same under both roots, which lets one type serve both
  // groups.
  Slot<TabGroup> mStrong{this, "StrongGroup"}, mRes{this, "ResGroup"};
  Child<Table> mGroups{this, "TableGroup"};
  Slot<AdviserTabInfo> mTabInfo{this, "PnlItemInfoList"};
  Slot<AdviserPnlGotoInfo> mGoTo{this, "PnlGoTo"};
  Page<AdviserSubShipOpenSelectWnd> mShipOpenSelect{this, "PnlShipList"};
  // Either answer redraws the whole screen, as the total and the score of each strength tab come
  // from the same capacities.
  WhileShown mCapacities{this, &AdviserUILogic::ReloadDatas, OnDelegateReceiveShipCapacity,
                         OnDelegateReceiveShipPublicCapacity};
  // The table id of the ship, 0 for none. Warship() looks her up afresh at each call, so no
  // reference to her is kept here.
  int mShipId = 0;
  Row<StdAdviserStrongTap> mCurTap;   // none: no tab is there
};
