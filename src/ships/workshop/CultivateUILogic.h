// The frame of the workshop: `CultivateUILogic::Open(ship, PageFun::Strengthen, PageFunSecond::Jump);`
#pragma once
#include "data/global/ships/weapon_places.h"
#include "ships/page/ShipScreen.h"
#include "ships/workshop/workshop_pages.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/currency_bars.h"

// Declares the frame of the workshop and the data it is opened with. It keeps one ship, one chosen
// page and the screen that last lay over it, which together let ShowUI rebuild the display after
// the frame was hidden. Other code enters through the static Open, the tabs and second-row buttons
// lead to ChangePageFun, and the pages fetch the ship back through PreviewShipData.
class AWarship;
class CultivateSelectShipSubUILogic;
class ShipUnitsChangeSubUILogic;
class ShipWeaponReplaceUILogic;
struct PartPlace;

// Carries the arguments of Open to OnOpen. Warship must not be null. The other members bear the
// names of their types, hence the leading colons.
struct CultivateOpenData {
  Ref<AWarship> Warship;
  ::PageFun PageFun = PageFun::Info;
  ::PageFunSecond PageFunSecond = PageFunSecond::Advanced;
};

// Being a ShipScreen as well lets a page find the ship without knowing the workshop.
class CultivateUILogic : public Screen, public ShipScreen {
 public:
  static void Open(const Ref<AWarship>& ship, PageFun page = PageFun::Info,
                   PageFunSecond second = PageFunSecond::Advanced);
  // Both are defined in the .cpp, since the screens in the Page members are only declared here.
  CultivateUILogic();
  ~CultivateUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a CultivateOpenData; none: the ship and the page of the last time
  void ShowUI(const Any& param) override;
  // A second push goes the same way as a showing, so the ship and her page are set up anew.
  void OnPushedAgain(const Any& Param) override { ShowUI(Param); }
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;   // what lies over the page, then the workshop

  Ref<AWarship> PreviewShipData() const override;   // the fleet's present record of her: ask each time
  void ShowWeaponsFor(const WeaponPlace& place);    // to choose one for there
  void ShowPartsFor(const PartPlace& place);
  // The second argument chooses a page only with Strengthen but is stored in any case, so leaving
  // it out sets the second row back to Advanced.
  void ChangePageFun(PageFun page, PageFunSecond second = PageFunSecond::Advanced);

 private:
  struct PrefabFunBtn : GUIGridCell {
    void Show(PageFun page);
    void Choose(bool isChosen);
    void OnClick();
    Child<Label> mName{this, "lblName"};
    Child<Sprite> mIcon{this, "sprIcon"}, mChosenIcon{this, "sprIconChoose"};
    Node mChosen{this, "goChoose"}, mRedPoint{this, "sprRedPoint"}, mOther{this, "goDeActive"};
    Click mTouch{this, ".", &PrefabFunBtn::OnClick};
    // Set by Show; a click hands it to ChangePageFun.
    PageFun mPage = PageFun::Info;
  };
  // Returns false, with nothing changed, if no page is registered under the name.
  bool LoadSubUI(const std::string& name);
  void ShowOverPage(UIBase& screen, bool withHead, const Any& param = nullptr);
  void ShowTabs();
  void OnClickAdvanced() { ChangePageFun(PageFun::Strengthen, PageFunSecond::Advanced); }
  void OnClickJump() { ChangePageFun(PageFun::Strengthen, PageFunSecond::Jump); }
  void OnClickImprovement() { ChangePageFun(PageFun::Strengthen, PageFunSecond::Improvement); }
  void ClickSelectShip();

  // mTabs is also a piece of state: while it is inactive, a screen lies over the page. ShowUI and
  // OnClose rely on that.
  Node mHead{this, "Head"}, mTabs{this, "Tabs"};
  Slot<TopBarUI> mTopBar{this, "goprefabTopBar"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<PrefabFunBtn> mFunctions{this, "grdFun", "prefabFunBtn"};
  Node mSecondRow{this, "grdBtns"};
  Click mAdvanced{this, "btnAdvanced", &CultivateUILogic::OnClickAdvanced, "ID_RankUp"},
      mJump{this, "btnJump", &CultivateUILogic::OnClickJump, "ID_Cultivate_Jump"},
      mImprovement{this, "btnImprovement", &CultivateUILogic::OnClickImprovement, "ID_Remould"};
  // Compared by index with mSecond, so the order must be that of PageFunSecond.
  Node mChosenSecond[3]{{this, "btnAdvanced/Choose"}, {this, "btnJump/Choose"}, {this, "btnImprovement/Choose"}};
  Click mSelectShip{this, "btnSelectShip", &CultivateUILogic::ClickSelectShip, "ID_Adviser_BtnChangeShip"};
  Node mPagesPlace{this, "goSubBase"};
  Page<CultivateSelectShipSubUILogic> mShipList{this, "goSubBase"};
  Page<ShipWeaponReplaceUILogic> mWeaponReplace{this, "goSubBase"};
  Page<ShipUnitsChangeSubUILogic> mPartReplace{this, "goSubBase"};
  // Owns the pages. The stack gets bare pointers to them, so an entry must not be removed while
  // its page is pushed.
  Dict<std::string, std::unique_ptr<UIBase>> mPages;   // made when they are first opened
  int mShipId = 0;
  PageFun mPage = PageFun::Info;
  PageFunSecond mSecond = PageFunSecond::Advanced;
  // Weak because the screen belongs to one of the Page members. It isn't cleared on closing, so it
  // counts only while the tabs are hidden.
  Weak<UIBase> mOver;   // what lay over the page last
  bool mIsHeadOver = false;
};
