// A gift for each day of an event, and below it a second one that the mall sells.
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/paid_week.h"
#include "data/global/items/item_columns.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/paid_week.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "tables/StdRechargeLogin.h"
#include "ui/cells/PrizeCell.h"
#include "ui/cells/currency_bars.h"
#include "ui/common/help.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"
using PROTO_ACTIVITY::TActivity;

// ShowUI picks the activity and asks for the day states and the mall's goods; mNews redraws the
// list when either changes. A button goes through the cell's Take to the server. For the second
// gift that is just a question: the purchase itself starts in OnCheckBuy, once the server has
// answered.
class RechargeLoginActivityUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct RechargeLoginItem : GUIGridCell {
    void Show(const StdRechargeLogin& day, bool isDue);
    void OnClickReceiveButton() { Take(false); }
    void OnClickBuyButton() { Take(true); }
    void Take(bool isPaid);
    Child<Label> mDay{this, "lblDay"};
    GUIGrid<PrizeCell> mFree{this, "ReceiveGrid", "ReceiveItem"}, mSold{this, "ShopGrid", "ShopItem"};
    Click mReceive{this, "btn_ReceiveButton", &RechargeLoginItem::OnClickReceiveButton};
    Click mBuy{this, "btn_BuyButton", &RechargeLoginItem::OnClickBuyButton};
    // The id of the StdRechargeLogin row, not the number of the day. It is matched against
    // RechargeLoginStdID and sent to the server.
    std::uint32_t mId = 0;
  };
  // Also false without an activity, so callers need no null check of their own.
  bool IsOn() const { return mActivity && IsActivityOpen(*mActivity); }
  void OnCheckBuy(std::uint32_t day);

  Slot<TopBarUI> mTopBar{this, "TopBarWithTime"};
  GUIGrid<RechargeLoginItem> mDays{this, "LoginGrid", "LoginItem"};
  // The reward states and the mall's goods arrive separately and feed the same cells, so a redraw
  // must cope with one of them still lacking.
  WhileShown mNews{this, &RechargeLoginActivityUILogic::ReloadDatas, OnDelegateReceiveRechargeLoginInfo,
                   WebShopRequest::OnDelegateWebShopGoodsInfo};
  WhileShown mMayBuy{this, &RechargeLoginActivityUILogic::OnCheckBuy, OnDelegateReceiveRechargeLoginCheckBuy};
  Ref<TActivity> mActivity;
  // 0 means that no purchase is pending. Take sets it and OnCheckBuy uses it up.
  std::uint32_t mWanted = 0;   // the day whose second gift he has touched
};
const TemplateOf<RechargeLoginActivityUILogic> kTemplate{"RechargeLoginActivityFrame"};

void RechargeLoginActivityUILogic::LoadResource() {
  // Keeps the title and the help button from being set up again on a later call.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mTopBar->Init(Localise("ID_RechargeLoginActivity_Title"));
  mTopBar->EventHelpButton([] { ShowHelp("ID_RechargeLoginActivity_Help"); });
}
void RechargeLoginActivityUILogic::ShowUI(const Any& param) {
  // Set ahead of the base call, so that a redraw made from there already finds the activity.
  mActivity = GetPaidWeek();
  Screen::ShowUI(param);
  // Without an activity there is no id to ask about; ReloadDatas then finds no rows and leaves the
  // list empty.
  if (!mActivity) return;
  SendToServerRechargeLoginInfo(mActivity->id);
  WebShopRequest::RequestGoodsOf(webshopGift_DaySignin);
}
void RechargeLoginActivityUILogic::ReloadDatas() {
  const auto date = [](std::int64_t time) { return ToText(LocalTime(time), "yyyy/MM/dd HH:mm"); };
  const bool ends = mActivity && !SpanText(mActivity->StartTime, mActivity->StopTime).empty();
  // The dates are read just when `ends` holds, which includes the null check, so a missing
  // activity gives an empty time text.
  mTopBar->InitTime(
      ends ? Localise("ID_RechargeLoginActivity_ActivityTime", date(mActivity->StartTime), date(mActivity->StopTime))
           : "");
  const auto days = SortedBy(&StdRechargeLogin::Day, RowsWhere<StdRechargeLogin>([this](auto& row) {
    return mActivity && row.ActivityId == int(mActivity->id);
  }));
  const int today = mActivity ? DayOf(*mActivity) : 0;
  mDays.Fill(days.size(), [&](RechargeLoginItem& cell, int i) {
    const auto& day = *days[std::size_t(i)];
    // A day is due from its own number on: with today at 3, days 1 to 3 are due and day 4 is not.
    // Earlier days stay due until the event closes, when IsOn turns them all off.
    cell.Show(day, IsOn() && day.Day <= today);
  });
}

void RechargeLoginActivityUILogic::RechargeLoginItem::Show(const StdRechargeLogin& day, bool isDue) {
  using Mark = PrizeCell::Mark;
  mId = std::uint32_t(day.Id);
  const auto& info = Datas<Activities>().LoginRechargeInfo;
  // Without info, or without an entry for this row, the state is null and counts as neither taken
  // nor bought.
  const auto state =
      info ? FindBy(info->RewardStatus, &PROTO_RECHARGE_LOGIN::TRewardStatus::RechargeLoginStdID, mId) : nullptr;
  const bool isTaken = state && state->IsGetFreeReward, isBought = state && state->IsGetPayReward;
  mDay->text = Localise("ID_RechargeLoginActivity_Day", day.Day);
  ShowPrizes(mFree, UntilGap(ItemColumns(day, "FreeAwardId", "FreeAwardCount")));
  // Taken is tested before due, so a gift that was collected doesn't look as if it could be
  // claimed again.
  for (int i = 0; i < mFree.Size(); ++i) mFree[i].SetMark(isTaken ? Mark::Taken : isDue ? Mark::Due : Mark::Ahead);
  mReceive->isEnabled = isDue && !isTaken;
  mReceive.SetText(Localise(isTaken ? "ID_Activity_Signin_Received" : "ID_Receive"));

  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(day.BdcShopId);
  // Until the mall's goods are known the list is empty, and the buy button below stays disabled.
  // The redraw on OnDelegateWebShopGoodsInfo fills in both.
  const auto things = goods ? goods->GetInnerItem() : List<itemVo>();
  mSold.Fill(things.size(), [&](PrizeCell& cell, int i) {
    cell.UpdateData(std::uint32_t(things[std::size_t(i)].itemId), ToText(things[std::size_t(i)].itemAmount));
    cell.SetMark(isBought ? Mark::Taken : isDue ? Mark::None : Mark::Locked);
  });
  mBuy->isEnabled = isDue && !isBought && goods;
  const std::string price = goods ? MallPriceText(*goods) : Localise("ID_Buy");
  mBuy.SetText(isBought ? Localise("ID_Activity_Signin_Received") : price);
  StandsFor(mBuy.Object(), price);
}
void RechargeLoginActivityUILogic::RechargeLoginItem::Take(bool isPaid) {
  auto& screen = Owner<RechargeLoginActivityUILogic>();
  // Must be noted before the request goes out, because OnCheckBuy compares the answer with it.
  // Touching another day replaces it, so the answer for the earlier one buys nothing.
  if (isPaid) screen.mWanted = mId;
  // The event may have ended since the cells were drawn, so this is tested again at the touch. The
  // redraw below then disables the buttons.
  if (screen.IsOn()) return SendToServerRechargeLoginGetReward(mId, isPaid);
  ShowToast(Localise("ID_ActivityHasEnded"), Refusal);
  screen.ReloadDatas();
}
void RechargeLoginActivityUILogic::OnCheckBuy(std::uint32_t day) {
  // An answer that wasn't asked for here meets 0 or another id and is dropped. Using the value up
  // means that one touch leads to at most one purchase.
  if (std::exchange(mWanted, 0) != day) return;
  const auto row = FindMetaData<StdRechargeLogin>(int(day));
  // `day` is a row id. If the row or its goods can't be found, nothing is bought.
  if (const auto goods = row ? Datas<WebShop>().GetWebShopGoodsUnit(row->BdcShopId) : nullptr)
    SendWebShopGoodBuy(*goods);
}
