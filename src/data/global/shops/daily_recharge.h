// Offers that are there anew each day, and rewards for buying on many days.
#pragma once
#include "data/global/store.h"

namespace PROTO_DAILY_RECHARGE {
struct TSM_RECHARGE_LISTINFO;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

inline namespace GlobalDatas {
struct DailyRecharge : Facet {
  Ref<PROTO_DAILY_RECHARGE::TSM_RECHARGE_LISTINFO> DailyRechargeInfo;
  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> DailyRechargeTaskRewardDic;   // by taskstdid

  bool IsCanReceiveDailyRechargeReward() const;
  bool IsCanReceiveDailyLoginRewardOrDailyTaskReward() const;
};
bool HasDailyRechargeNews();   // its red point
}

// For the lobby's button, and whoever else asks
bool IsDailyRechargeDue();
