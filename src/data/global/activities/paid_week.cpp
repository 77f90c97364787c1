/*
 * Chooses which of the recharge-login activities counts, numbers its days from 1 and reports
 * whether a free gift can be taken. GetPaidWeek may return an activity that isn't open, so
 * HasPaidWeekNews tests IsActivityOpen once more before it compares the table's days with
 * LoginRechargeInfo. Without that record there is no news.
 */
#include "data/global/activities/paid_week.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/red_points.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "tables/StdRechargeLogin.h"
using PROTO_ACTIVITY::TActivity, PROTO_RECHARGE_LOGIN::TRewardStatus;

Ref<TActivity> GetPaidWeek() {
  const auto all = Datas<Activities>().GetActivityByActivityTypeList(PROTO_ACTIVITY::ID_Recharge_Login);
  for (const auto& activity : all)
    if (IsActivityOpen(*activity)) return activity;
  const auto& info = Datas<Activities>().LoginRechargeInfo;
  for (const auto& activity : all)
    if (info && activity->id == info->ActivityID) return activity;
  return all.empty() ? nullptr : all[0];
}
int DayOf(const TActivity& week) { return GameUtil::DelayDayTimer(week.StartTime, CurServerTime()) + 1; }

bool IsPaidWeekDue() { return IsInShowTime(PROTO_ACTIVITY::ID_Recharge_Login); }
bool HasPaidWeekNews() {
  const auto week = GetPaidWeek();
  const auto& info = Datas<Activities>().LoginRechargeInfo;
  if (!week || !IsActivityOpen(*week) || !info) return false;
  // Missed days count too: on day 3 the rows of days 1 to 3 are looked at. A day without an entry
  // in RewardStatus is one whose gift wasn't taken, so it gives news.
  return AnyOf(RowsWhere(&StdRechargeLogin::ActivityId, int(week->id)), [&](auto& day) {
    const auto state = FindBy(info->RewardStatus, &TRewardStatus::RechargeLoginStdID, std::uint32_t(day->Id));
    return day->Day <= DayOf(*week) && !(state && state->IsGetFreeReward);
  });
}
static const ActivityRedPoint kPaidWeek{PROTO_ACTIVITY::ID_Recharge_Login, [](int) { return HasPaidWeekNews(); }};
