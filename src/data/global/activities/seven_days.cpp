// Finds tasks, and answers the lobby.
#include "data/global/activities/seven_days.h"

#include "core/text/server_time.h"
#include "data/global/activities/daily_event.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdNew7DayInstall.h"
using PROTO_THE7DAYACTIVITY::Task;

// Searches the tasks of all events, whatever their source. Should two events hold the same
// taskstdid, the one that comes first in the dictionary is returned.
Ref<Task> SevenDays::Get7dayTaskByStdId(int id) const {
  for (const auto& [source, event] : events)
    if (const auto task = FindBy(event.tasks, &Task::taskstdid, id)) return task;
  return nullptr;
}

// The role must be made no earlier than the first value and be younger than the second. With 86400
// seconds, a role made at 1000000 counts up to 1086399 and no longer at 1086400. The sum is made
// in 64 bits so that it can't wrap round.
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
  constexpr int kLastDay = 15;   // a second week follows the first, and a day to take what is left
  // Today is 0 while the event isn't on, so the lower bound matters as much as the upper: days 1
  // and 15 are due, 0 and 16 aren't.
  const int today = DailyEvent(SevenDays::FirstWeeks).Today();
  return today >= 1 && today <= kLastDay;
}
std::string FirstWeekName() {
  return Localise(DailyEvent(SevenDays::FirstWeeks).FirstDay() == 1 ? "ID_KuangHuanText" : "ID_KuangHuan14Text");
}
bool HasFirstWeekNews() { return DailyEvent(SevenDays::FirstWeeks).HasNews(); }
// The carnival's source is read at each call because it is data, unlike the two fixed sources
// beside it.
bool HasSpringNews() { return DailyEvent(Datas<SevenDays>().The7DayActivitySrcNew).HasNews(); }
bool HasRegressionNews() { return DailyEvent(SevenDays::Homecoming).HasNews(); }
