// What the first purchase with real money brings; and a fund, which is bought elsewhere.
#include "data/global/activities/funds.h"
#include "data/global/player/money.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/welfare_tabs.h"
#include "engine/lang/localise.h"
#include "handlers/activities/funds.h"
#include "handlers/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FUNDTASK.h"
#include "tables/StdFund.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/ActivityPage.h"
using namespace PROTO_DIAMOND;

// Shows the prizes of the first purchase, with a button that buys, collects or rests. Status()
// reads the record, and both Draw and the click go by it, so the button's text and its deed match.
// FundLogic further down is a page of its own with its own server news; it tells how many bought a
// fund and leads to the screen that sells it. The two pages share no state.
class FirstRechargeLogic : public ActivityPage {
  void Draw() override;
  void OnClickOKButton();
  Child<Label> mTitle{this, "FirstChargeTitle", "ID_shouchongdali_biaoti"},
      mContent1{this, "FirstChargeContent1", "ID_shouchongdali_neirong1"},
      mContent2{this, "FirstChargeContent2", "ID_shouchongdali_neirong2"};
  GUIGrid<TaskItemContentItem> mRewards{this, "ScrollView/Grid", "TaskContentItem"};
  Click mOKButton{this, "OKButton", &FirstRechargeLogic::OnClickOKButton};
  Node mGlow{this, "YRLA_fx_ui_lingqu_chixu"};
  WhileShown mChanges{this, &FirstRechargeLogic::ReloadDatas, DelegateOnReceiveFirstRechargeUpdate};
};
const TemplateOf<FirstRechargeLogic> kTemplate{"ActivityFrameSub/FirstChargePanel"};
const ActivityPageOf<FirstRechargeLogic> kPage{PROTO_ACTIVITY::ID_FirstRecharge};

static int Status() {   // no record: nothing was bought yet
  const auto first = Datas<Cards>().mFirstRecharge;
  return first ? int(first->status) : ERewardStatus_runing;
}
void FirstRechargeLogic::Draw() {
  const auto first = Datas<Cards>().mFirstRecharge;
  // Without a record the grid is emptied, while Status() still gives the button its state from
  // before the purchase.
  const auto items = first ? ItemsOf(first->Items) : List<CostItem>();
  mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(items[std::size_t(i)].mCount, items[std::size_t(i)].itemId);
  });
  mOKButton.SetText(Localise(Status() == ERewardStatus_runing       ? "ID_Activity_AtOnceGet"
                             : Status() == ERewardStatus_waitReward ? "ID_Receive"
                                                                    : "ID_Task_StatusFinished"));
  // Before the purchase the button must stay enabled, since the click then leads to
  // QuickUI_ChongZhi.
  mOKButton->isEnabled = Status() != ERewardStatus_finish;
  mGlow.SetActive(Status() == ERewardStatus_waitReward);
  OnActivityPageDrawn();
}
void FirstRechargeLogic::OnClickOKButton() {
  // A waiting prize is asked for and nothing is opened; once it is taken, neither line applies and
  // a click does nothing.
  if (Status() == ERewardStatus_waitReward) return SendToServerFirstRechargeReward();
  if (Status() == ERewardStatus_runing) QuickUI::ShowQuickUI(QuickUI_ChongZhi);
}

// Ask, Draw and the button each read FundsOnOffer() afresh and use its first entry, so further
// funds on offer don't show here. Each of them also has a way to go on when the list is empty.
class FundLogic : public ActivityPage {
  void Ask() override {
    if (const auto offers = FundsOnOffer(); !offers.empty()) SendToServerFundBuyNum(std::uint32_t(offers[0]->id));
  }
  void Draw() override {
    const auto offers = FundsOnOffer();
    // fund is null without an offer, so each use below tests it first.
    const auto fund = offers.empty() ? nullptr : Datas<Funds>().GetFundInfo(std::uint32_t(offers[0]->id));
    mExplain->text = Localise(ToText(Activity().Content));
    // A count of 0 hides both the caption and the number, so the page doesn't say that nobody has
    // bought.
    mPeople.SetActive(fund && fund->buyNum);
    mNumber.SetActive(fund && fund->buyNum);
    if (fund) mNumber->text = GameUtil::SpiltMoney(fund->buyNum);
  }
  void OnClickPurchaseButton() {
    const auto offers = FundsOnOffer();
    // With nothing on offer the screen still opens, at the FUND tab with 0 in place of a fund's
    // id.
    QuickUI::ShowQuickUI(QuiickUI_FuLi, WelfarePage{FUND, offers.empty() ? 0 : int(offers[0]->id)});
  }
  Child<Label> mPeople{this, "PurchasedPeople", "ID_Activity_Fund_PurchaseNum"}, mExplain{this, "ExplainLabel"},
      mNumber{this, "NumOfPeopleValue"};
  Click mPurchase{this, "PurchaseButton", &FundLogic::OnClickPurchaseButton, "ID_Activity_AtOnceGet"};
  WhileShown mChanges{this, &FundLogic::ReloadDatas, OnDelegateReceiveFundBuyNumUpdate};
};
// This file registers two pages, so the second pair needs names other than kTemplate and kPage.
const TemplateOf<FundLogic> kFundTemplate{"ActivityFrameSub/FundPanel"};
const ActivityPageOf<FundLogic> kFundPage{PROTO_ACTIVITY::ID_Fund};
