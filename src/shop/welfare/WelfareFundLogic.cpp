// The hub draws it anew when the server tells of funds.
#include "shop/welfare/WelfareFundLogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "data/global/activities/funds.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "handlers/activities/funds.h"
#include "messages/PROTO_FUNDTASK.h"
#include "shop/welfare/WelfareHub.h"
#include "tables/StdFund.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace PROTO_FUNDTASK;

// Shows the funds on offer as tabs, and the chosen one with its texts, price and goals. The choice
// lives in mCurFundId: ShowUI and OnMenu set it, ReloadDatas checks it against the offer and falls
// back to the first fund, and the purchase sends it. ShowFund draws the details and calls
// ShowPrice for the amounts. Each goal's cell keeps its own task, which its button needs later.
const TemplateOf<WelfareFundLogic> kTemplate{"WelfareFrameSub/Fund"};
const WelfareTab kTab{FUND, "ID_FuLi_Fund", typeid(WelfareFundLogic)};

void WelfareFundLogic::ShowUI(const Any& Param) {
  const int* fund = Param.TryGet<int>();
  // An id that Funds doesn't know leaves the last choice as it is. This comes before the base
  // class's ShowUI, so that whatever is drawn there goes by the new id.
  if (fund && Datas<Funds>().GetFundInfo(std::uint32_t(*fund))) mCurFundId = std::uint32_t(*fund);
  Screen::ShowUI(Param);
  if (mCurFundId) SendToServerFundBuyNum(mCurFundId);
}

void WelfareFundLogic::ReloadDatas() {
  const auto funds = FundsOnOffer();
  // A place in the list, not an id. With funds 7, 9 and 12, a current id of 9 gives 1; an id that
  // is no longer on offer leaves 0, the first tab.
  int chosen = 0;
  for (int i = 0; i < int(funds.size()); ++i)
    if (funds[i]->id == int(mCurFundId)) chosen = i;
  mFundList.SetCurTagIndex(chosen);
  // Has to come before the tabs are filled, because they ask IsFundNew for their red points. A
  // completed goal lights the point as well, even on a fund already seen.
  if (!funds.empty()) NoteFundSeen(std::uint32_t(funds[chosen]->id));
  mFundList.Fill(funds.size(), [&](WelfareFundMenu& tab, int i) {
    const auto id = std::uint32_t(funds[i]->id);
    tab.mLabel->text = ToText(funds[i]->fundname);
    tab.mRedPoint.SetActive(IsFundNew(id) || Datas<Funds>().TheFundTaskHasBeenCompleted(id));
  });
  mFundPanel.SetActive(!funds.empty());
  mHelpButton.SetActive(!funds.empty());
  // From here on funds[chosen] is read, which an empty list doesn't have. The panel and the help
  // button are hidden by now.
  if (funds.empty()) return;
  // Must be set before ShowFund, which looks up the player's side of the fund by this id.
  mCurFundId = std::uint32_t(funds[chosen]->id);
  StandsFor(mBuyButton.Object(), mCurFundId);
  ShowFund(*funds[chosen]);
}
void WelfareFundLogic::OnMenu(int index) {
  // The index counts through FundsOnOffer, the list from which ReloadDatas filled the tabs.
  mCurFundId = std::uint32_t(FundsOnOffer()[index]->id);
  SendToServerFundBuyNum(mCurFundId);
  ReloadDatas();
}

// "key|size|1,key|size|0": one line, of which some parts shine.
static std::string LineOf(const std::string& column) {
  // A column with fewer than two parts gives an empty line.
  const List<std::string> parts = Split(column, ",");
  std::string line;
  if (parts.size() < 2) return line;
  for (const std::string& part : parts) {
    const List<std::string> words = Split(part, "|");
    int size = 0, shine = 0;
    // A part needs exactly three fields, and its last two must be numbers; otherwise it alone is
    // skipped. The size is checked but has no effect on the text.
    if (words.size() != 3 || !TryParse(words[1], size) || !TryParse(words[2], shine)) continue;
    // Each part brings a blank in front, and the final trim removes the first: "a|20|1,b|20|0"
    // becomes "[ffcf5c]a[-] b", with a and b localised.
    line += Format(shine == 1 ? " [ffcf5c]{0}[-]" : " {0}", Localise(words[0]));
  }
  return std::string(Trim(line));
}

void WelfareFundLogic::ShowFund(const StdFund& fund) {
  // Picture is 1 and Words is 2; with another value neither shows.
  enum { Picture = 1, Words };   // iconandtext
  const auto info = Datas<Funds>().GetFundInfo(mCurFundId);
  mName->text = ToText(fund.fundname);
  mAbout->text = Localise(fund.original);
  mPublicity->text = LineOf(fund.publicitymap);
  mConditions->text = LineOf(ToText(fund.buyconditiontext));
  mPicture.SetActive(fund.iconandtext == Picture);
  mPraise.SetActive(fund.iconandtext == Words);
  // One column holds either the picture's name or the words of praise, so it may become a path
  // only in the first case.
  if (fund.iconandtext == Picture) mPicture->path = PathManager::GetGuidePath(ToText(fund.iconandtextname));
  mPraise->text = ToText(fund.iconandtextname);
  mBuyers->text = GameUtil::SpiltMoney(info->TotalNum);
  ShowPrice(fund);

  // When the fund can't be bought, the button stays in view but is locked, and the details and the
  // note of the purchase disappear.
  const bool canBuy = CanBuyFund(*info);
  mBuyInfo.SetActive(canBuy);
  mBuyNote->text = canBuy ? ToText(fund.longtimetouch) : "";
  mBuyButton.SetText(Localise(canBuy ? "ID_Shop_BuyTitle" : "ID_Shop_CanNotBuy"));
  mBuyButton->isEnabled = canBuy;
  const auto tasks = TasksOfFund(mCurFundId);
  mFundTaskList.Fill(tasks.size(), [&](WelfareFundTaskItem& cell, int i) { cell.UpdataInfo(tasks[i]); });
}

// Inside the class this name hides the free ShowPrice, which is why the calls to that one need the
// leading colons.
void WelfareFundLogic::ShowPrice(const StdFund& fund) {
  // Counts from 1: Money is 1, Item 2, None 3.
  enum { Money = 1, Item, None };   // pricedesc_type
  mPriceDesc.SetActive(fund.pricedesc_type != None);
  mPriceDescMoney.SetActive(fund.pricedesc_type == Money);
  mItemBuyDesc.SetActive(fund.pricedesc_type == Item);
  ::ShowPrice(Cost(fund.moneytype, fund.money), *mPresentPrice, *mPresentPriceIcon);
  mWorthIcon->spriteName = GameUtil::GetCurrencyIcon(fund.icon);
  mWorth->text = ToText(fund.num);
  mItemBuyDesc->text = ToText(fund.pricedesc);

  const bool takesItem = fund.fundbuytype == EFundBuyType_Item;
  mBuyFundIcon.SetActive(fund.fundbuytype == EFundBuyType_Money);
  mBuyItemIcon.SetActive(takesItem);
  // A fund paid with currency is done here; the rest is for one that takes an item.
  if (!takesItem) return ::ShowPrice(Cost(fund.moneytype, fund.money), *mBuyFundValue, *mBuyFundIcon);
  mBuyItemIcon->path = GameUtil::GetItemIcon(fund.buyitemid);
  // Here fund.money is a number of items, not of coins: 3 in the storage and 5 needed read "3/5".
  mBuyFundValue->text =
      Format("{0}/{1}", Datas<Storage>().GetStuffCountByStdID(std::uint32_t(fund.buyitemid)), fund.money);
  mBuyFundValue->color = GameUtil::GetItemPriceColor(fund.buyitemid, fund.money);
}

void WelfareFundLogic::OnClickBuyButton() { SendToServerFundBuy(mCurFundId); }
void WelfareFundLogic::OnClickHelpButton() {
  if (const auto fund = GetMetaData<StdFund>(int(mCurFundId)))
    ShowHelp(ToText(fund->help), "ID_Rank_LadderRuleDescription");
}

// A goal

void WelfareFundLogic::WelfareFundTaskItem::UpdataInfo(const Ref<TTask>& task) {
  // Done is 1 and Rewarded 2. Any other status shows the caption for receiving on a locked button.
  enum { Done = 1, Rewarded };
  mTask = task;
  const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
  if (!row) return SetRootActive(false);
  // Needed because a cell that was hidden for a task without a row can be filled again with
  // another.
  SetRootActive(true);
  const auto needed = std::uint32_t(row->ConditionP1);
  // Capped at the goal, so 12 of 10 reads 10/10 in green, while 4 of 10 stays red. The cap also
  // lets the colour go by a plain equality.
  const auto reached = std::min(task->progress1, needed);
  mInfoLabel->text = ToText(row->taskName);
  mProgressLabel->text = Format("[{0}]{1}[-]/{2}", reached == needed ? "63d98c" : "ff6452", reached, needed);
  mAward->UpdateData(std::uint32_t(row->unLvReward1), ToText(row->unLvRewardNum1));
  mOkButton.SetText(Localise(task->status == Rewarded ? "ID_LuckyShootTask_Finished" : "ID_Receive"));
  mOkButton->isEnabled = task->status == Done;
}
void WelfareFundLogic::WelfareFundTaskItem::OnClickOkButton() {
  SendToServerFundTaskReward(mTask->fundid, ToText(mTask->taskid));
}
