// Packs that are there anew each day, week or month; chests for the days on which he bought one; a gift for coming.
// Here days end at midnight, as the rules close the sale then.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdAccumulative.h"
#include "tables/StdDailyconfiguration.h"
#include "tables/StdDailyprop.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::daily_offers {
using namespace PROTO_DAILY_RECHARGE;
using namespace PROTO_TASKMANAGE;

// Keeps three things that follow the calendar: packs for real money with a limit for each period,
// chests that open after enough days with a purchase, and tasks that count the days on which he
// came. Allow notes the pack he may buy, and Deliver gives it once paid, counts it and lets
// CountDay move the chests on. Offers brings the kept list into line with the rules and renews
// expired packs whenever it is asked. Come moves the tasks on, at login or when midnight passes
// while he is there.
constexpr std::int64_t kDay = 24 * 60 * 60;
constexpr int kTask = 3;   // type: no pack, but a task's reward

static std::uint32_t EndOfPeriod(Room& room, const StdDailyconfiguration& pack) {
  enum { Daily = 1, Weekly };
  const std::int64_t now = room.time();
  // Turns a weekday counted from Sunday as 0 into days since Monday: Monday gives 0, Sunday 6. On
  // a Wednesday it is 2, so a weekly pack ends 7 - 2 = 5 days after the last midnight.
  const int sinceMonday = (WeekdayOf(now) + 6) % 7;
  const int days = pack.resetCycle == Daily ? 1 : pack.resetCycle == Weekly ? 7 - sinceMonday : 30;
  // Half a day is added and then rounded down to midnight. On a day of 25 hours, midnight plus 24
  // hours is only 23:00 of the same day; 12 hours more reach 11:00 of the next, whose midnight is
  // the one wanted.
  return std::uint32_t(MidnightOf(MidnightOf(now) + days * kDay + kDay / 2));   // though summer time begins or ends
}
static TSM_RECHARGE_LISTINFO& Offers(Room& room) {
  auto& info = room.Kept(SM_RECHARGE_LISTINFO);
  // Entries whose row is gone are dropped first, because the renewal below reads the row of each
  // one left.
  std::erase_if(info.dailyrecdata,
                [](auto& one) { return !FindMetaData<StdDailyconfiguration>(int(one->DailyRecStdID)); });
  std::erase_if(info.Accumulative, [](auto& one) { return !FindMetaData<StdAccumulative>(int(one->DailyRecID)); });
  for (const auto [id, row] : GetMetaDataMap<StdDailyconfiguration>())
    FindOrAdd(info.dailyrecdata, &DailyRechargeData::DailyRecStdID, {.DailyRecStdID = std::uint32_t(id)});
  for (const auto [id, row] : GetMetaDataMap<StdAccumulative>())
    FindOrAdd(info.Accumulative, &AccumulativeData::DailyRecID, {.DailyRecID = std::uint32_t(id)});
  // A newly added offer has a ResetTime of 0, so it gets its first period here as well.
  for (const auto& offer : info.dailyrecdata)
    if (offer->ResetTime <= room.time()) {
      offer->BuyCnt = 0;
      offer->ResetTime = EndOfPeriod(room, *GetMetaData<StdDailyconfiguration>(int(offer->DailyRecStdID)));
    }
  return info;
}
static void TellAll(Room& room) { room.Send(SM_RECHARGE_LISTINFO, Offers(room)); }
static Row<StdDailyconfiguration> OnOffer(Room& room, std::uint32_t id) {   // none: he has bought it often enough
  const auto offer = FindBy(Offers(room).dailyrecdata, &DailyRechargeData::DailyRecStdID, id);
  const auto row = offer ? GetMetaData<StdDailyconfiguration>(int(id)) : Row<StdDailyconfiguration>();
  // Offers has already renewed expired counts, so BuyCnt is that of the current period. Tasks
  // share the table but can't be bought.
  return row && row->type != kTask && int(offer->BuyCnt) < row->limit_count ? row : Row<StdDailyconfiguration>();
}

static void Allow(Room& room, const TCM_RECHARGE_BUY& ask) {
  const bool canBuy = bool(OnOffer(room, ask.StdID));
  if (canBuy) standin::Allow(room, Offer::DailyPack, ask.StdID);
  room.Send(SM_RECHARGE_BUY, {.StdID = ask.StdID, .IsCanBuy = canBuy});
}
const NumberName kLastPackDay{"last day with a daily pack"};
static void CountDay(Room& room) {   // once a day
  std::int64_t& last = room.Number(kLastPackDay);
  // Any pack since midnight has already counted this day, so a second one changes nothing.
  if (last >= MidnightOf(room.time())) return;
  last = room.time();
  // A chest opens only on the exact day: with a daytime of 3 the third day opens it and the fourth
  // doesn't, so it can't be opened again by buying on.
  for (const auto& chest : Offers(room).Accumulative)
    if (int(++chest->AccumulativeDay) == GetMetaData<StdAccumulative>(int(chest->DailyRecID))->daytime)
      chest->IsCanGet = true;
}
static void Deliver(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const std::uint32_t pack = Allowed(room, Offer::DailyPack);
  const auto row = FindMetaData<StdDailyconfiguration>(int(pack));   // he was allowed, however many he has now
  if (!row || row->recharge != product.Type_ID) return;
  GiveAll(room, GetMetaData<StdDailyprop>(row->giftbagid), "rewardid", "rewardnum");
  // Asking Offers again renews the period first, so a payment that arrives after midnight counts
  // towards the new day.
  ++FindBy(Offers(room).dailyrecdata, &DailyRechargeData::DailyRecStdID, pack)->BuyCnt;
  CountDay(room);
  TellAll(room);
}

static void Refuse(Room& room) {
  room.Send(PROTO_DAILY_RECHARGE::SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
}
static void OpenChest(Room& room, const TCM_RECHARGE_GETGIFT& ask) {
  const auto chest = FindBy(Offers(room).Accumulative, &AccumulativeData::DailyRecID, ask.StdID);
  if (!chest || !chest->IsCanGet) return Refuse(room);
  // AccumulativeDay stays as it is; only the right to open the chest is used up.
  chest->IsCanGet = false;
  GiveAll(room, GetMetaData<StdDailyprop>(GetMetaData<StdAccumulative>(int(ask.StdID))->giftbagid), "rewardid",
          "rewardnum");
  room.Send(SM_RECHARGE_GET, {.Accumulative = {chest}});
}

// Tasks are kept with all others: one for each day, one for many days.
static Ref<TaskInfo> TaskOf(Room& room, int id) {
  // This list is shared with other tasks, so a task is sought by its id and added only if it isn't
  // there.
  auto& tasks = room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list;
  if (const auto known = FindBy(tasks, &TaskInfo::taskstdid, std::uint32_t(id))) return known;
  tasks.push_back(TaskInfo{.taskid = Format("task-{0}", id), .taskstdid = std::uint32_t(id), .src = Src_RechargeDaily});
  return tasks.back();
}
const NumberName kLastGiftDay{"last day of daily gifts"};
static void Come(Room& room) {
  enum { OfTheDay = 3 };   // Tasktype
  std::int64_t& last = room.Number(kLastGiftDay);
  if (last >= MidnightOf(room.time())) return;
  last = room.time();
  for (const auto& row : RowsWhere(&StdTaskManage::src, Src_RechargeDaily)) {
    const auto task = TaskOf(room, row->protoID);
    // A task of the day starts again from 0 whatever its state, so a reward not fetched yesterday
    // is gone. The others keep their progress and gain one for each day he comes.
    if (row->Tasktype == OfTheDay) {
      task->status = ETaskStatus_runing;
      task->progress = 0;
    }
    // With a ConditionP1 of 1 the task is complete on the same visit. One that is complete or
    // rewarded no longer runs and isn't counted further.
    if (task->status == ETaskStatus_runing && int(++task->progress) >= row->ConditionP1)
      task->status = ETaskStatus_complete;
  }
}
static void PassMidnight(Room& room) {
  // Runs every second, so this test must come first: Come sets the same number, and the list is
  // sent once for each new day instead of every second.
  if (room.Number(kLastGiftDay) >= MidnightOf(room.time())) return;
  Come(room);
  TellAll(room);
}
static void RewardTask(Room& room, const TCM_RECHARGE_GETPACK_TASK& ask) {
  const auto offer = FindMetaData<StdDailyconfiguration>(int(ask.StdID));
  // The request names an offer, not a task; only offers of type kTask lead to one.
  const auto task = offer && offer->type == kTask ? TaskOf(room, offer->taskID) : nullptr;
  if (!task || task->status != ETaskStatus_complete) return Refuse(room);
  // Set before the reward is given, so asking again is refused.
  task->status = ETaskStatus_getaward;
  GiveAll(room, GetMetaData<StdTaskManage>(offer->taskID), "unLvReward", "unLvRewardNum");
  room.Send(PROTO_TASKMANAGE::SM_UPDATE, {.taskid = task->taskid,
                                          .taskstdid = task->taskstdid,
                                          .status = task->status,
                                          .progress = task->progress,
                                          .src = task->src});
}

const Answers kDailyOffers{{CM_RECHARGE_LIST, TellAll},
                           {CM_RECHARGE_BUY, Allow},
                           {CM_RECHARGE_GETGIFT, OpenChest},
                           {CM_RECHARGE_GETPACK_TASK, RewardTask}};
const Paid kForMoney{Deliver};
const Events kDays{{EachLogin, Come}, {EachSecond, PassMidnight}};
}
