// The frame of a ship's exclusive equipment: `Open<ExclusiveUILogic>(shipId)`. What can't be used yet says so.
#pragma once
#include "handlers/player/currencies.h"
#include "handlers/ships/keepsakes.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

// Frame around four pages about a ship's keepsake, with a grid of buttons to choose between them.
// It holds the ship's id and the current page; each button holds its page and whether it may be
// used. The pages are just declared here, and the source file brings in their full types.
class ExclusiveMainSubUILogic;
class ExclusiveRepositorySubUILogic;
class ExclusiveTaskSubUILogic;
class KeepsakeStrongerSubUIUILogic;

class ExclusiveUILogic : public Screen {
 public:
  // Constructor and destructor have their bodies in the source file, because making and destroying
  // the pages needs their full types.
  ExclusiveUILogic();
  ~ExclusiveUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // the ship's id; none: the ship and the page of the last time
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  std::uint32_t WarShipID() const { return mShipId; }

 private:
  // The values are also the places in the grid and give the numbers of the labels, so a new page
  // goes before kPages, which is their count. None matches no button.
  enum PageFun { Main, Intensify, Repository, Task, kPages, None = -1 };
  struct PrefabFunBtn : GUIGridCell {
    void InitUI(PageFun page, bool isEquip, bool isHave);
    void Choose(bool isChosen) { goChoose.SetActive(isChosen); }
    void OnClick();
    Node goDeActive{this, "goDeActive"}, goChoose{this, "goChoose"};
    Child<Label> lblName{this, "lblName"};
    Click mTouch{this, ".", &PrefabFunBtn::OnClick};
    PageFun mPage = Main;
    // Set by InitUI at each reload, and read by both ClickBtnFun and ChooseFirst.
    bool mCanClick = false;
  };
  void ClickBtnFun(PrefabFunBtn& button);
  void ChooseFirst();
  void LoadSubUI(PageFun page);
  UIBase& PageOf(PageFun page);
  void ReceiveRemove();
  void ClickHelp();

  Child<Label> lblTitle{this, "lblTitle", "ID_Exclusive"};
  Click btnClose{this, "btnClose", &ExclusiveUILogic::Close}, btnHelp{this, "btnHelp", &ExclusiveUILogic::ClickHelp};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<PrefabFunBtn> grdFun{this, "grdFun", "prefabFunBtn"};
  // All four sit under the same object, which is why LoadSubUI closes one before it opens another.
  Page<ExclusiveMainSubUILogic> mMain{this, "goSubBase"};
  Page<KeepsakeStrongerSubUIUILogic> mStronger{this, "goSubBase"};
  Page<ExclusiveRepositorySubUILogic> mRepository{this, "goSubBase"};
  Page<ExclusiveTaskSubUILogic> mTask{this, "goSubBase"};
  // A removal does more than a reload: it may also move the player to another page.
  WhileShown mLosses{this, &ExclusiveUILogic::ReceiveRemove, OnReceiveServerKeepsakeRemove};
  WhileShown mChanges{this, &ExclusiveUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo,
                      OnDelegateReceiveUpdateCurrencyInfo};
  std::uint32_t mShipId = 0;
  PageFun mChosen = None;
};
