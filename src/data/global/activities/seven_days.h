// Activities that run for some days, with tasks and offers for each: after a role was made (source 1), for those who
// come back (7), and at carnivals (all others).
#pragma once
#include "data/global/store.h"

namespace PROTO_THE7DAYACTIVITY {
struct BuyRecord;
struct RewardRecord;
struct Task;
}

inline namespace GlobalDatas {
struct SevenDays : Facet {
  using Task = PROTO_THE7DAYACTIVITY::Task;
  using Purchase = PROTO_THE7DAYACTIVITY::BuyRecord;
  using Reward = PROTO_THE7DAYACTIVITY::RewardRecord;

  // A new role
  std::uint32_t The7DayActivityDayTime = 0;   // which day it is
  int The7DayTaskProgress = 0;
  List<Ref<Task>> The7dayTaskList;
  List<Ref<Purchase>> The7DayActivityBuyInfoList;
  List<Ref<Reward>> The7dayProgressRewaredList;

  // The current carnival
  std::uint32_t The7DayActivitySrcNew = 0, The7DayActivityDayTimeNew = 0;
  int The7DayTaskProgressNew = 0;
  List<Ref<Task>> The7dayTaskListNew;   // or of the player who came back
  List<Ref<Purchase>> The7DayActivityBuyInfoListNew;
  List<Ref<Reward>> The7dayProgressRewaredListNew;

  // Back again
  bool mIsRegression = false;
  int mRegressionDayTime = 0, mRegressionActivityId = 0, mRegressionSrc = 7, mRegeressionVip = 0,
      mRegressionProgress = 0;
  std::uint32_t mRegressionTime = 0;
  List<Ref<Purchase>> TheRegresssionBuyInfoList;
  List<Ref<Reward>> TheRegressionProgressRewaredList;

  Ref<Task> Get7dayTaskByStdId(int stdId) const;
  Ref<Task> Get7dayTaskByStdIdNew(int stdId) const;
};
}

// For the lobby's button, and whoever else asks
bool IsNewcomer();   // in the first days of the role
bool IsFirstWeekDue();
std::string FirstWeekName();
bool HasFirstWeekNews();
bool HasSpringNews();
bool HasRegressionNews();
