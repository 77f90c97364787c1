// Funds: bought once, they pay back for goals that the player reaches.
#pragma once
#include "handlers/activities/task_manager.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Lays out a page with a tab for each fund, one panel for the chosen fund and a list of its goals.
// mCurFundId joins these parts: the tabs and ShowUI choose it, ReloadDatas settles it, and the
// panel is drawn by it. While the page is shown, news from the task manager redraws it through
// mProgress.
struct StdFund;
namespace PROTO_FUNDTASK {
struct TTask;
}

class WelfareFundLogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // a fund's id; none: the one that was left last
  void ReloadDatas() override;

 private:
  struct WelfareFundMenu : LabelledTag {
    Node mRedPoint{this, "RedPoint"};
  };
  // UpdataInfo draws a goal and keeps its task; the button's handler reads that task, so a cell
  // must be filled before it can be clicked.
  struct WelfareFundTaskItem : GUIGridCell {
    void UpdataInfo(const Ref<PROTO_FUNDTASK::TTask>& task);
    void OnClickOkButton();
    Child<Label> mInfoLabel{this, "InfoLabel"}, mProgressLabel{this, "ProgressLabel"};
    Slot<Common2025Item> mAward{this, "Award"};
    Click mOkButton{this, "OkButton", &WelfareFundTaskItem::OnClickOkButton};
    // Gives the click both ids that the server needs, the fund's and the task's.
    Ref<PROTO_FUNDTASK::TTask> mTask;
  };
  // Takes a tab's place in the row, not a fund's id.
  void OnMenu(int index);
  // Expects mCurFundId to be this fund's id already, since the buyers, the state of the purchase
  // and the goals are looked up by it.
  void ShowFund(const StdFund& fund);
  // Writes the price in two places: in the description of the offer and beside the purchase, where
  // it may be an item instead of currency.
  void ShowPrice(const StdFund& fund);
  void OnClickBuyButton();
  void OnClickHelpButton();

  TagUI<WelfareFundMenu> mFundList{this, "ButtonGrid", &WelfareFundLogic::OnMenu, "ButtonItem"};
  Node mFundPanel{this, "FundPanel"};
  Child<Label> mName{this, "TitleLabel"}, mAbout{this, "ExplainLabel"}, mPublicity{this, "MultipleLabel"},
      mConditions{this, "Condition1"}, mPraise{this, "Content2Label"};
  Child<Texture> mPicture{this, "TextureGirl"};
  Child<Label> mBuyersTitle{this, "PurchasedPeople", "ID_NumberAlreadyPurchased"}, mBuyers{this, "NumOfPeopleValue"};
  Node mPriceDesc{this, "PriceDesc"}, mPriceDescMoney{this, "PriceDescMoney"};
  Child<Label> mPresentPrice{this, "PresentPriceValue"}, mWorth{this, "WelfarePriceValue"},
      mItemBuyDesc{this, "ItemBuyDesc"};
  Child<Sprite> mPresentPriceIcon{this, "PresentPriceIcon"}, mWorthIcon{this, "WelfareIcon"};
  Node mBuyInfo{this, "BuyInfo"};
  // For currency; mBuyItemIcon is for an item. ShowPrice lights at most one of the two.
  Child<Sprite> mBuyFundIcon{this, "BuyFundIcon"};
  Child<Texture> mBuyItemIcon{this, "BuyItemIcon"};
  Child<Label> mBuyFundValue{this, "BuyFundValue"}, mBuyNote{this, "BuyNote"};
  Click mBuyButton{this, "BuyButton", &WelfareFundLogic::OnClickBuyButton};
  Click mHelpButton{this, "HelpButton", &WelfareFundLogic::OnClickHelpButton};
  GUIGrid<WelfareFundTaskItem> mFundTaskList{this, "TaskGrid", "TaskItem"};
  // The hub listens for news of the funds themselves, but not for the task manager's, so the page
  // does that here.
  WhileShown mProgress{this, &WelfareFundLogic::ReloadDatas, OnReceiveServerTaskManagerUpdate};
  std::uint32_t mCurFundId = 0;   // 0: none yet
};
