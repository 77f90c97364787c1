// A row for each day, and one for the purchase.
#include "mall/events/WeekCardUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/money.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "handlers/activities/activity_tasks.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdARCActivityRewardCard.h"
#include "ui/common/QuickUI.h"
#include "ui/common/event_ends.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace PROTO_ACTIVITY_REWARD_CARD;

// Draws one week card at a time, its days and its purchase, and sends the player's touches on to
// the server. Opening picks the event's cards; showing asks the server for their state and the
// shop for their goods. News of either, or a touch on a tab, leads back to ReloadDatas, which
// draws the whole page anew. The index of the chosen tab picks the card for the rows, the goods
// and both requests.
const TemplateOf<WeekCardUILogic> kTemplate{"ActivityFrameSub/WeekCardFrame"};
constexpr int kActivity = 2042;

// Commas become bars first, so that one split serves both: "31,32" turns into "31|32" and opens
// 31. If the first part parses to zero, kActivity opens instead.
static void Jump(const Any& argument) {   // ids of activities; the first counts
  std::string ids = QuickUI::TextIn(argument);
  std::ranges::replace(ids, ',', '|');
  const int activity = ParseOrZero(Split(ids, "|")[0]);
  WeekCardUILogic::Open(activity ? activity : kActivity);
}
const QuickUI::Jump kJump{QuickUI_WeekCard, Jump};
void WeekCardUILogic::Open(int activity) { ::Open<WeekCardUILogic>(activity); }

void WeekCardUILogic::OnOpen(const Any& param) {
  // Without an int in param, the activity stays what it was.
  if (const int* activity = param.TryGet<int>()) mActivity = *activity;
  mWeekCards = WeekCardsOf(mActivity);
  mCardTabs.SetCurTagIndex(0);
}
void WeekCardUILogic::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  SendToServerCARD_LIST();
  WebShopRequest::RequestGoodsOf(webshopGift_WeekCards);
}
// Needs at least one card, since the index is not checked here; ReloadDatas returns early when
// there are none.
Ref<webShopGoodsUnit> WeekCardUILogic::Goods() const {
  return Datas<WebShop>().GetWebShopGoodsUnit(mWeekCards[mCardTabs.CurTagIndex()]->GMDPGoodsID);
}

void WeekCardUILogic::OnUpdate() {
  MallScreen::OnUpdate();
  if (!mWeekCards.empty()) LeaveWithEvent(*this, mWeekCards[0]->ActivityID);
}
void WeekCardUILogic::ReloadDatas() {
  if (mWeekCards.empty()) return;
  mCardTabs.Fill(mWeekCards.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(mWeekCards[i]->name); });
  mCardTabs.SetActive(mWeekCards.size() > 1);
  const auto& card = *mWeekCards[mCardTabs.CurTagIndex()];
  mDesc->text = Localise(card.desc1);
  mDesc2->text = Localise(card.desc2);
  // An event that is not found leaves the time blank.
  const auto event = Datas<Activities>().GetActivityEntryByActivityId(card.ActivityID);
  mTime->text = event ? SpanText(event->StartTime, event->StopTime) : "";

  const List<WeekCardDay> days = DaysOf(card);
  const bool isBought = IsBought(card);
  // There is one row more than there are days. With seven days and no purchase yet, row 0 is the
  // purchase and rows 1 to 7 take days[0] to days[6]. Once bought, rows 0 to 6 take days[0] to
  // days[6], and row 7 is the purchase.
  const int purchase = isBought ? int(days.size()) : 0;   // the last row, or the first
  mRows.Fill(days.size() + 1, [&](PrefabItem& row, int i) {
    if (i == purchase)
      row.ShowPurchase(Goods(), isBought);
    else
      row.ShowDay(days[i > purchase ? i - 1 : i], isBought);
  });
}
void WeekCardUILogic::PrefabItem::ShowRewards(const List<CostItem>& rewards) {
  mItems.Fill(rewards.size(), [&](Common2025Item& cell, int i) {
    cell.UpdateData(std::uint32_t(rewards[i].itemId), GameUtil::SpiltMoney(std::uint32_t(rewards[i].mCount)));
  });
}
void WeekCardUILogic::PrefabItem::ShowDay(const WeekCardDay& day, bool isBought) {
  // Both kinds of row share one button, and OnClickButton goes by this flag, so each kind must set
  // it whenever it is drawn.
  mBuys = false;
  mName->text = Localise(Format("ID_NewSoldieSevenDay{0}", day.day));
  mButton.SetActive(day.state == WeekCardDay::Open);
  mButton.SetText(Localise("ID_WeekCard_GetReward"));
  mMask.SetActive(day.state == WeekCardDay::Taken);
  // A day that is neither open nor taken gives its reason, which depends on whether the card was
  // bought.
  mState->text = day.state == WeekCardDay::Open ? ""
                 : day.state == WeekCardDay::Taken
                     ? Localise("ID_WeekCard_Rewarded")
                     : Localise(isBought ? "ID_WeekCard_CantGetReward" : "ID_WeekCard_NoBuy");
  ShowRewards(day.rewards);
}
void WeekCardUILogic::PrefabItem::ShowPurchase(const Ref<webShopGoodsUnit>& goods, bool isBought) {
  mBuys = true;
  mName->text = Localise("ID_WeekCard_TimelyReward");
  mButton.SetActive(!isBought);
  // Null goods put a text in place of the price and leave the row without rewards; OnGoodsInfo
  // draws it again later.
  const std::string price = goods ? MallPriceText(*goods) : Localise("ID_WeekCard_GetData");
  mButton.SetText(price);
  StandsFor(mButton.Object(), price);
  mMask.SetActive(isBought);
  mState->text = isBought ? Localise("ID_WeekCard_Rewarded") : "";
  List<CostItem> rewards;
  for (const itemVo& thing : goods ? goods->GetInnerItem() : List<itemVo>())
    rewards.push_back({thing.itemId, thing.itemAmount});
  ShowRewards(rewards);
}

void WeekCardUILogic::PrefabItem::OnClickButton() {
  auto& page = Owner<WeekCardUILogic>();
  mBuys ? page.OnClickBuyButton() : page.OnClickGetReward();
}
// The request carries the card's ID and no day, so it is the same whichever open row was touched.
void WeekCardUILogic::OnClickGetReward() {   // of the oldest day that is open
  SendToServerRECEIVE_REWARD_TRACK(std::uint32_t(mWeekCards[mCardTabs.CurTagIndex()]->ID));
}
void WeekCardUILogic::OnClickBuyButton() {
  if (const auto goods = Goods()) SendWebShopGoodBuy(*goods);
}
void WeekCardUILogic::ClickHelp() { ShowHelp("ID_WeekCard_Help"); }
void WeekCardUILogic::OnReceiveCardERROR(const TSCM_ARC_ERROR& error) { ShowErrorMsg(error.error); }
