// Works out which rewards wait.
#include "data/global/shops/daily_recharge.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdDailyconfiguration.h"
#include "tables/StdDailyrecharge.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_DAILY_RECHARGE;

// Decides whether the daily recharge offer is running and whether it has a reward to collect.
// Rewards come from two sources: the accumulated recharges in DailyRechargeInfo, and tasks, for
// which the offers there are matched through the tables with DailyRechargeTaskRewardDic.
// HasDailyRechargeNews joins both, and relies on the red point controller as long as
// DailyRechargeInfo is empty.
bool DailyRecharge::IsCanReceiveDailyRechargeReward() const {
  return DailyRechargeInfo && FindBy(DailyRechargeInfo->Accumulative, &AccumulativeData::IsCanGet, true);
}

// Of the login's tasks and of the day's tasks, the last one counts.
bool DailyRecharge::IsCanReceiveDailyLoginRewardOrDailyTaskReward() const {
  constexpr int kTaskOffer = 3, kLogin = 3, kOfTheDay = 4;
  if (!DailyRechargeInfo) return false;
  Dict<int, Ref<PROTO_TASKMANAGE::TaskInfo>> last;
  for (const auto& offer : DailyRechargeInfo->dailyrecdata) {
    const auto row = GetMetaData<StdDailyconfiguration>(offer->DailyRecStdID);
    const auto taskRow = GetMetaData<StdTaskManage>(row && row->type == kTaskOffer ? row->taskID : 0);
    const auto task = taskRow ? ValueAt(DailyRechargeTaskRewardDic, row->taskID) : nullptr;
    // Later offers overwrite earlier ones of the same Tasktype, but only if the player has the
    // task. If the first login task is complete and the second is not, the login brings no reward.
    if (task) last[taskRow->Tasktype] = task;
  }
  for (const int type : {kLogin, kOfTheDay})
    if (const auto task = ValueAt(last, type); task && task->status == PROTO_TASKMANAGE::ETaskStatus_complete)
      return true;
  return false;
}

bool GlobalDatas::HasDailyRechargeNews() {
  const auto& offer = Datas<DailyRecharge>();
  return offer.DailyRechargeInfo
             ? offer.IsCanReceiveDailyRechargeReward() || offer.IsCanReceiveDailyLoginRewardOrDailyTaskReward()
             : !Datas<RedPontStateController>().HaveState(RedPontStateController::eMeiRiTuihui);
}

bool IsDailyRechargeDue() {
  const auto offer = GetMetaData<StdDailyrecharge>(1);
  // One second is taken off so that Endtime itself lies outside: an Endtime of 1000 passes 999 as
  // the last second.
  return offer && GameUtil::TheTimeSpan(-1, offer->starttime, offer->Endtime - 1, CurServerTime());   // closed by then
}
