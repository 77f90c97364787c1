// Rewards for coming back: by day, by month, and on a new role's first eight days.
#pragma once
#include "data/global/store.h"

namespace PROTO_SIGN_IN {
struct TMonthSign;
struct TSignInInfo;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}
namespace PROTO_THE7DAYACTIVITY {
struct TSM_8DAY_TASK_INFO;
}

inline namespace GlobalDatas {
struct SignIn : Facet {
  using Info = PROTO_SIGN_IN::TSignInInfo;

  void AddSignInData(int id, const Ref<Info>& data);   // by SignInType; one that is there already stays as it is
  int GetSignInDataCount() const { return int(mSignInData.Count()); }
  Ref<Info> GetSignInDataByIndex(int index) const;   // the type: 0

  Ref<PROTO_SIGN_IN::TMonthSign> MonthSignInfo;
  bool bIsAlreadyReceivedMonthSignIn(std::uint32_t signCount) const;
  bool bIsMonthSignInCanAward() const;

  Ref<PROTO_THE7DAYACTIVITY::TSM_8DAY_TASK_INFO> SignIn8DayTaskInfo;          // which day it is
  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> SignInTaskRewardDic;   // by taskstdid
  bool The8dayIsAllDone() const;
  bool CanReceive8DAYReward() const;

 private:
  Dict<int, Ref<Info>> mSignInData;
};
}

// For the lobby's button, and whoever else asks
bool IsThe8DayDue();
bool HasThe8DayNews();
