// Finds tasks of the days.
#include "data/global/activities/seven_days.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"
using PROTO_THE7DAYACTIVITY::Task;

Ref<Task> SevenDays::Get7dayTaskByStdId(int id) const { return FindBy(The7dayTaskList, &Task::taskstdid, id); }
Ref<Task> SevenDays::Get7dayTaskByStdIdNew(int id) const { return FindBy(The7dayTaskListNew, &Task::taskstdid, id); }

constexpr int kCanTake = 1;   // status of a task
static bool IsOneOfFirstDays(std::uint32_t createTime) {
  constexpr int kSince = 4, kSeconds = 5;   // in StdNew7DayInstall
  const auto since = GetMetaData<StdNew7DayInstall>(kSince), seconds = GetMetaData<StdNew7DayInstall>(kSeconds);
  return since && seconds && int(createTime) >= since->Value &&
         CurServerTime() < std::int64_t(createTime) + seconds->Value;
}
bool IsNewcomer() {
  const auto role = Datas<Player>().PlayerInfo;
  return role && IsOneOfFirstDays(role->CreateTime);
}
bool IsFirstWeekDue() {
  constexpr std::uint32_t kLastDay = 15;   // a second week follows the first
  const std::uint32_t day = Datas<SevenDays>().The7DayActivityDayTime;
  return day >= 1 && day <= kLastDay;
}
std::string FirstWeekName() {
  return Localise(Datas<SevenDays>().The7DayActivityDayTime < 8 ? "ID_KuangHuanText" : "ID_KuangHuan14Text");
}
namespace {
// Events with tasks and an offer for each day, and their rows and records.
struct DailyEvent {
  int source;
  int today;
  const List<Ref<PROTO_THE7DAYACTIVITY::Task>>& tasks;
  const List<Ref<PROTO_THE7DAYACTIVITY::BuyRecord>>& purchases;
  int firstDay = 1;
};
}   // namespace
static bool HasDayNews(const DailyEvent& event, int day) {
  constexpr int kPages = 2;   // with tasks
  const auto isOfDay = [&](const auto& row) { return int(row->src) == event.source && int(row->daytime) == day; };
  const auto isDone = [&](const Row<StdTaskManage>& row) {
    const auto task = FindBy(event.tasks, &PROTO_THE7DAYACTIVITY::Task::taskstdid, row->protoID);
    return row->page <= kPages && task && task->status == kCanTake;
  };
  const bool wasBought = AnyOf(event.purchases, isOfDay);
  return AnyOf(RowsWhere(&StdTaskManage::daytime, day), [&](auto& row) { return isOfDay(row) && isDone(row); }) ||
         (!wasBought && AnyOf(RowsWhere(&StdThe7dayActivityShop::daytime, day), isOfDay));
}
static bool HasDailyEventNews(const DailyEvent& event) {
  for (int day = event.firstDay; day < event.firstDay + 7 && day <= event.today; ++day)
    if (HasDayNews(event, day)) return true;
  return false;
}
bool HasFirstWeekNews() {
  constexpr int kSource = 1;
  const auto& week = Datas<SevenDays>();
  const int today = int(week.The7DayActivityDayTime);
  const auto isUntaken = [&](const Row<StdThe7dayProgressReward>& box) {
    return week.The7DayTaskProgress >= box->progress &&
           !FindBy(week.The7dayProgressRewaredList, &PROTO_THE7DAYACTIVITY::RewardRecord::boxid, box->protoID);
  };
  return HasDailyEventNews({.source = kSource,
                            .today = today,
                            .tasks = week.The7dayTaskList,
                            .purchases = week.The7DayActivityBuyInfoList,
                            .firstDay = today > 7 ? 8 : 1}) ||
         AnyOf(RowsWhere(&StdThe7dayProgressReward::src, kSource), isUntaken);
}
bool HasSpringNews() {
  const auto& week = Datas<SevenDays>();
  return HasDailyEventNews({.source = int(week.The7DayActivitySrcNew),
                            .today = int(week.The7DayActivityDayTimeNew),
                            .tasks = week.The7dayTaskListNew,
                            .purchases = week.The7DayActivityBuyInfoListNew});
}
bool HasRegressionNews() {
  const auto& week = Datas<SevenDays>();
  return HasDailyEventNews({.source = week.mRegressionSrc,
                            .today = week.mRegressionDayTime,
                            .tasks = week.The7dayTaskListNew,
                            .purchases = week.TheRegresssionBuyInfoList});
}
