// The five kinds of pages; the tab's Type says which.
#pragma once
#include "events/supply_office/SupplyPage.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/Common2025UIShip.h"

// Declares lottery pages whose widgets find their nodes in the page's prefab by the names given
// here, so a renamed node has to be renamed here too. Each page overrides ShowPage to fill itself,
// and its buttons lead to handlers of its own or to ones inherited from LotteryPage or GoodsPage.
// The Three page builds on the Four page and reaches the prize slots through it. The Five and Six
// pages also take part in being shown or hidden, and add grids whose cell types are nested in the
// page.
class MilitarySuppliesLotteryFormworkOneUILogic : public LotteryPage {   // five prizes
  void ShowPage() override;
  void OnClickJump();
  // The bound and the list have to change together: a sixth entry wouldn't compile in an array of
  // five, and a dropped one would leave a slot without its owner and name.
  Slot<ShowItem> mItems[5]{
      {this, "ShowItem1"}, {this, "ShowItem2"}, {this, "ShowItem3"}, {this, "ShowItem4"}, {this, "ShowItem5"}};
  Click mShow{this, "ItemShow", &MilitarySuppliesLotteryFormworkOneUILogic::OnClickShowShips,
              "ID_linglongbaoxiang_yulan"};
  Click mJump{this, "btnJump", &MilitarySuppliesLotteryFormworkOneUILogic::OnClickJump, "ID_SupplyOffice_Shop"};
};

class MilitarySuppliesLotteryFormworkFourUILogic : public GoodsPage {   // chosen draws
 protected:
  // Protected, so that the Three page's override can call it; the slots and the button below are
  // private, and the derived page can't fill them itself.
  void ShowPage() override;

 private:
  Slot<ShowItem> mItems[5]{
      {this, "ShowItem1"}, {this, "ShowItem2"}, {this, "ShowItem3"}, {this, "ShowItem4"}, {this, "ShowItem5"}};
  Click mShow{this, "ItemShow", &MilitarySuppliesLotteryFormworkFourUILogic::OnClickShow, "ID_linglongbaoxiang_yulan"};
};
class MilitarySuppliesLotteryFormworkThreeUILogic : public MilitarySuppliesLotteryFormworkFourUILogic {
  void ShowPage() override;   // requisitions, and what they can bring
};

// With a bar to the draw that is sure to bring a great prize, limits, vouchers, and an item to be exchanged.
class MilitarySuppliesLotteryFormworkFiveUILogic : public LotteryPage {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 private:
  struct DiscountItem : GUIGridCell {
    void RefreshData(int item, bool isFirst);
    void OnClick();
    Child<Texture> mIcon{this, "DiscountIcon"};
    Child<Label> mName{this, "DiscountName"}, mHeld{this, "DiscountNum"};
    Node mArrow{this, "Arrow"};
    // The path "." stands for the cell's own node, so the whole voucher takes the click and not
    // just a part of it.
    Click mTouch{this, ".", &DiscountItem::OnClick};
  };
  void ShowPage() override;
  void ShowGuarantee();
  void ShowLimit();
  void ShowVouchers();
  void ShowExchange();
  void OnClickExchange();
  void OnClickMonthCard();
  void OnClickJumpTo();

  // Kept in the page rather than in the cells, so the choice outlasts a refill of the voucher
  // grid.
  bool mShowsAllVouchers = false;
  Slot<Common2023Item> mPrizes[3]{
      {this, "goprefabItemLittle1"}, {this, "goprefabItemLittle2"}, {this, "goprefabItemLittle3"}};
  Child<Label> mSureText{this, "lblText"}, mSureCount{this, "lblProgress"}, mLimit{this, "lblTimeLimitCnt"};
  Child<ProgressBar> mSureBar{this, "sldProgress"};
  GUIGrid<DiscountItem> mVouchers{this, "DiscountGrid", "DiscountItem"};
  Node mExchange{this, "sprBgComposePro"};
  Slot<Common2023Item> mExchangeItem{this, "go_CostItem"};
  Click mCompose{this, "btnCompose", &MilitarySuppliesLotteryFormworkFiveUILogic::OnClickExchange, "ID_GoToExchange"};
  Click mMonthCard{this, "GoToMonthCard", &MilitarySuppliesLotteryFormworkFiveUILogic::OnClickMonthCard,
                   "ID_LotteryShop_zuozhanshi001"};
  Click mJumpTo{this, "btnJumpTo", &MilitarySuppliesLotteryFormworkFiveUILogic::OnClickJumpTo};
  Click mHelp{this, "btn_HelpButton", &MilitarySuppliesLotteryFormworkFiveUILogic::OnClickHelp};
  Click mShow{this, "btnRewardShow", &MilitarySuppliesLotteryFormworkFiveUILogic::OnClickShow,
              "ID_linglongbaoxiang_yulan"};
};

class MilitarySuppliesLotteryFormworkSixUILogic : public LotteryPage {   // the camera is among the season's ships
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;

 private:
  struct Guarantee : GUIGridCell {
    Child<Label> mText{this, "Text"};
    Child<ProgressBar> mBar{this, "Bar"};
  };
  void ShowPage() override;
  void ShowShips();
  // Exactly four plates, each with its own node, whereas the guarantees below are a grid and can
  // be as many as there are.
  Slot<Common2025UIPrefabShipInfo> mPlates[4]{{this, "Plate1"}, {this, "Plate2"}, {this, "Plate3"}, {this, "Plate4"}};
  GUIGrid<Guarantee> mGuarantees{this, "Guarantees", "Guarantee"};
  Click mHelp{this, "HelpButton", &MilitarySuppliesLotteryFormworkSixUILogic::OnClickHelp};
  Click mShow{this, "ItemShow", &MilitarySuppliesLotteryFormworkSixUILogic::OnClickShow, "ID_linglongbaoxiang_yulan"};
};
