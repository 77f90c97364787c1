// The free reward of the day comes first; once it was taken, the one for many days follows.
#include "shop/daily/NewDailyRechargeUIBase.h"

#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/item_columns.h"
#include "data/global/records.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/welfare/WelfareHub.h"
#include "tables/StdAccumulative.h"
#include "tables/StdDailyconfiguration.h"
#include "tables/StdDailyprop.h"
#include "tables/StdDailyrecharge.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/prizes.h"
using namespace PROTO_DAILY_RECHARGE;

// Shows packs, chests and a task's reward on a page that is registered both as a welfare tab and
// as a gift page. Showing it requests the offers and the tasks, and ReloadDatas rebuilds
// everything from the stored data when news arrives. Between reloads, OnUpdate refreshes just the
// texts that depend on time. Clicks send a request or open the preview and leave the shown data
// alone, so their results appear with a later reload.
const TemplateOf<NewDailyRechargeUIBase> kTemplate{"NewWelfareDailyRecharge"};
const WelfareTab kTab{DAILYRECHARGE, "ID_FuLi_DailyRecharge", typeid(NewDailyRechargeUIBase)};
const GiftPage kPage{GiftKind::DailyRecharge, typeid(NewDailyRechargeUIBase)};

static List<CostItem> ContentsOf(int row) {
  // An unknown row gives an empty list, so callers can pass the result on unchecked.
  const auto contents = GetMetaData<StdDailyprop>(row);
  return contents ? UntilGap(ItemColumns(*contents, "rewardid", "rewardnum")) : List<CostItem>();
}
static Row<StdDailyconfiguration> RowOf(const DailyRechargeData& offer) {
  return GetMetaData<StdDailyconfiguration>(int(offer.DailyRecStdID));
}
constexpr int kTask = 3;   // type: no pack, but a task's reward

void NewDailyRechargeUIBase::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  SendToServerDailyRechargeList();
  // The reward needs both answers: the offer names a task, and the task's progress comes from this
  // list.
  SendToServerTaskManagerListSource(PROTO_TASKMANAGE::Src_RechargeDaily);
}
void NewDailyRechargeUIBase::ReloadDatas() {
  const auto info = Datas<DailyRecharge>().DailyRechargeInfo;
  // Offers without a table row go too, not just the tasks; the sort and the cells use RowOf
  // unchecked because of it.
  auto packs = info ? Where(info->dailyrecdata, [](auto& pack) { return RowOf(*pack) && RowOf(*pack)->type != kTask; })
                    : List<Ref<DailyRechargeData>>();
  Sort(packs, [](auto& one, auto& other) { return RowOf(*one)->fileposition < RowOf(*other)->fileposition; });
  mPacks.Fill(packs.size(), [&](NewDailyRechargeItem& cell, int i) { cell.ReloadDatas(packs[i]); });
  // Until the server has answered, both grids are filled with nothing, which also clears old
  // cells.
  const auto boxes = info ? info->Accumulative : List<Ref<AccumulativeData>>();
  mBoxes.Fill(boxes.size(), [&](Box& box, int i) { box.ReloadDatas(boxes[i]); });
  ShowTaskReward();
  ShowTime();
}

void NewDailyRechargeUIBase::OnUpdate() {
  // Runs about once a second: after a tick at 100.0, nothing happens before 101.0.
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  ShowTime();
}
void NewDailyRechargeUIBase::ShowTime() {
  for (int i = 0; i < mPacks.Size(); ++i) mPacks[i].ShowTime();
  // Row 1 holds the texts and the end time for the whole page. Without it the labels keep what
  // they had, but the packs' own times are already updated.
  const auto offer = FindMetaData<StdDailyrecharge>(1);
  if (!offer) return;
  mDesc->text = ToText(offer->text4);
  mBoxTitle->text = ToText(offer->text2);
  mBoxDesc->text = ToText(offer->text3);
  // Endtime is compared with the seconds since local midnight: an Endtime of 79200 at 20:00,
  // second 72000, leaves 7200, two hours.
  const int now = LocalTime(CurServerTime()).SecondOfDay();
  mTime->text = IsDailyRechargeDue()
                    ? Localise("ID_DailyRechargeRemainingTime", GameUtil::FormatTimerStringClock(offer->Endtime - now))
                    : Localise("ID_DailyRechargeActiveEndDesc");
}

// A pack

static std::string PeriodText(int resetCycle) {   // packs that never come again have none
  switch (resetCycle) {
    case 1: return Localise("ID_Shop_Descript");
    case 2: return Localise("ID_DailyRechargeTest_week");
    case 3: return Localise("ID_DailyRechargeTest_month");
    default: return "";
  }
}
void NewDailyRechargeUIBase::NewDailyRechargeItem::ReloadDatas(const Ref<DailyRechargeData>& pack) {
  mPack = pack;
  const auto row = RowOf(*pack);
  // The product may be missing as long as the recharge items haven't come; their event reloads the
  // page.
  const auto product = Datas<Recharge>().GetRechargeById(row->recharge);
  // Two bought of two is sold out. A limit of 0 counts as sold out from the start, not as
  // unlimited.
  const bool isSoldOut = int(pack->BuyCnt) >= row->limit_count;
  // A pack without a title of its own is named by its position.
  mName->text = row->text1.key.empty() ? Localise("ID_DailyRechargeGift", row->fileposition) : ToText(row->text1);
  mWorth->text = ToText(row->text2);
  mPeriod->text = PeriodText(row->resetCycle);
  mBought->text = Localise("ID_DailyRechargeTest111", pack->BuyCnt, row->limit_count);
  ShowPrizes(mGoods, ContentsOf(row->giftbagid));
  mMask.SetActive(isSoldOut);
  mBuyButton.SetText(isSoldOut ? Localise("ID_DailyGiftSellOut") : PriceText(product));
  // Both conditions matter: without a product there is nothing to pay for, even if the limit isn't
  // reached.
  mBuyButton->isEnabled = product && !isSoldOut;
  ShowTime();
}
void NewDailyRechargeUIBase::NewDailyRechargeItem::ShowTime() {
  // The signed difference lets a time that has passed come out negative: a reset at 100 seen at
  // 160 gives -60, and the label is emptied.
  const std::int64_t left = mPack ? std::int64_t(mPack->ResetTime) - CurServerTime() : 0;
  mResetTime->text =
      left > 0 ? Localise("ID_Dailyrecharge_chongzhizhouqi", GameUtil::FormatTimeToStr(left, TimeFormat::Auto2)) : "";
}
void NewDailyRechargeUIBase::NewDailyRechargeItem::OnClickBuy() {
  // Asked at the click, because the hours may end while the page is open and the button isn't
  // locked for that.
  if (!IsDailyRechargeDue()) return ShowToast(Localise("ID_DailyRechargeActiveEndTips"), Refusal);
  BuyDailyPack(mPack->DailyRecStdID);
}

// Chests for days

void NewDailyRechargeUIBase::Box::ReloadDatas(const Ref<AccumulativeData>& box) {
  mBox = box;
  const auto row = GetMetaData<StdAccumulative>(int(box->DailyRecID));
  // A chest that the tables don't know is hidden whole, so its click needn't check the row again.
  SetRootActive(bool(row));
  if (!row) return;
  // Capped for the label: 9 days for a chest of 7 read as 7 of 7. The cap also lets the test for
  // done below use equality.
  const int days = std::min(int(box->AccumulativeDay), row->daytime);
  mName->text = ToText(row->text1);
  mDays->text = Localise("ID_GiftCenterDailyGiftAmass", days, row->daytime);
  mGlow.SetActive(box->IsCanGet);
  // Enough days but nothing to get means that the chest was already opened.
  mDone.SetActive(days == row->daytime && !box->IsCanGet);
}
void NewDailyRechargeUIBase::Box::OnOpenBox() {
  // The order of the cases matters: a full chest can still be waiting, so the claim is tested
  // before the day count. A chest that isn't full shows its contents instead.
  if (mBox->IsCanGet) return SendToServerDailyRechargeGet(mBox->DailyRecID);
  const auto row = GetMetaData<StdAccumulative>(int(mBox->DailyRecID));
  if (int(mBox->AccumulativeDay) >= row->daytime) return ShowToast(Localise("ID_Task_StatusFinished"));
  Owner<NewDailyRechargeUIBase>().Preview(row->giftbagid, ToText(row->text1), ToText(row->text2));
}
void NewDailyRechargeUIBase::Preview(int contents, const std::string& name, const std::string& about) {
  List<SimpleItemData> items;
  for (const CostItem& item : ContentsOf(contents)) items.push_back({item.itemId, item.mCount});
  // The one preview window serves chests and the task's reward, so it is refilled before each
  // push.
  mPreview->InitDatas(items, name, about);
  PushUIBase(&*mPreview);
}

// Rewards of tasks

void NewDailyRechargeUIBase::ShowTaskReward() {
  using namespace PROTO_TASKMANAGE;
  const auto& daily = Datas<DailyRecharge>();
  // Reset first, so that no offer from an earlier reload stays behind when nothing is shown now.
  mTaskOffer = 0;
  Ref<TaskInfo> shown;
  for (const int type : {3, 4})   // Tasktype: the day's, and the one for many days
    for (const auto& offer :
         daily.DailyRechargeInfo ? daily.DailyRechargeInfo->dailyrecdata : List<Ref<DailyRechargeData>>()) {
      const auto row = RowOf(*offer);
      // Id 0 stands for no task, so this rests on StdTaskManage having no row 0. An offer that
      // isn't a task is then skipped below.
      const auto rules = GetMetaData<StdTaskManage>(row && row->type == kTask ? row->taskID : 0);
      const auto task = rules ? ValueAt(daily.DailyRechargeTaskRewardDic, row->taskID) : nullptr;
      // Type 3 is searched through before type 4, and the first hit blocks the rest. If the day's
      // task was taken, its status fails the next test and the one for many days gets its turn.
      if (shown || !task || rules->Tasktype != type) continue;
      if (task->status < ETaskStatus_getaward) {
        shown = task;
        mTaskOffer = offer->DailyRecStdID;
      }
    }
  mReward.SetActive(bool(shown));
  if (!shown) return;
  const auto row = GetMetaData<StdTaskManage>(int(shown->taskstdid));
  const bool isDone = shown->status == ETaskStatus_complete;
  // An unfinished task shows its count after the name, such as 2/7 for progress 2 and ConditionP1
  // 7.
  mRewardDesc->text =
      isDone ? ToText(row->taskName) : Format("{0} {1}/{2}", ToText(row->taskName), shown->progress, row->ConditionP1);
  mRewardButton.SetText(Localise(isDone ? "ID_Receive" : "ID_Check"));
  mIsRewardDue = isDone;
}
void NewDailyRechargeUIBase::OnTaskReward() {
  // The claim names the offer, not the task. When it isn't due yet, the same button previews the
  // reward.
  if (mIsRewardDue) return SendToServerDailyGetpackTask(mTaskOffer);
  const auto offer = GetMetaData<StdDailyconfiguration>(int(mTaskOffer));
  Preview(offer->giftbagid, ToText(offer->text1), mRewardDesc->text);
}
