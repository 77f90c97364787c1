// Events that run for some days, with tasks, a bargain and chests for each. The server tells them apart by a number,
// their source; each has records of its own.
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

  enum Source : std::uint32_t { FirstWeeks = 1, Homecoming = 7 };   // all others are carnivals
  struct Records {
    std::uint32_t day = 0;   // which day it is, from 1; 0: it isn't on
    std::uint32_t points = 0;
    List<Ref<Task>> tasks;
    List<Ref<Purchase>> purchases;
    List<Ref<Reward>> chests;   // that were opened
  };
  Dict<std::uint32_t, Records> events;
  std::uint32_t The7DayActivitySrcNew = 0;   // the carnival that is on

  // Back again
  bool mIsRegression = false;
  int mRegressionActivityId = 0, mRegeressionVip = 0;
  std::uint32_t mRegressionTime = 0;

  Ref<Task> Get7dayTaskByStdId(int stdId) const;
};
}

// For the lobby's button, and whoever else asks
bool IsNewcomer();   // in the first days of the role
bool IsFirstWeekDue();
std::string FirstWeekName();
bool HasFirstWeekNews();
bool HasSpringNews();
bool HasRegressionNews();
