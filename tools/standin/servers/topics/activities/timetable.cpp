// Activities that come round are open on some days of the week, for some hours. What a scenario says of them stands.
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/room.h"
using namespace PROTO_ACTIVITY_CYCLE;

namespace standin {
constexpr std::uint32_t kFirstKey = 1000;   // of the times that this file sets
enum Status : std::uint32_t { kClosed = 0, kOpen = 100 };

namespace {
struct Hours {
  std::uint32_t activity;
  const char* name;
  List<int> days;                                 // 0: Sunday
  const char *opens = "5:00", *closes = "5:00";   // the next day, unless that is later
};
}
static const List<Hours>& Timetable() {
  static const List<Hours> table{{101101, "最后一艘船", {1, 2, 3, 4, 5}, "10:00", "23:30"},
                                 {101102, "极地生存战", {6, 0}, "10:00", "23:30"},
                                 {103001, "巡洋舰试炼", {1, 4, 0}},
                                 {103002, "驱逐舰试炼", {2, 5, 0}},
                                 {103003, "战列舰试炼", {3, 6}},
                                 {103004, "航母试炼", {1, 5, 0}},
                                 {103005, "潜艇试炼", {2, 4, 6}}};
  return table;
}

static TACTimeNode At(std::int64_t time, const Hours& hours, int day, Status status) {
  static constexpr const char* kDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
  const char* hour = status == kOpen ? hours.opens : hours.closes;
  const bool isNextDay = status == kClosed && std::atoi(hours.closes) <= std::atoi(hours.opens);
  const int weekday = (day + isNextDay) % 7;
  const auto next = std::uint32_t(Later(time, Format("{0} {1}", kDays[weekday], hour)));
  return {.ACID = hours.activity,
          .NodeTime = TACTime{.WeekDay = std::uint32_t(weekday), .Hour = std::uint32_t(std::atoi(hour))},
          .NodeStatus = status,
          .NextExeTime = next,
          .CurWeekExeTime = next,
          .NextWeekExeTime = next};
}

static void Follow(Room& room) {
  auto& activities = room.Kept(SCM_AC_LIST).ac_list;
  auto& times = room.Kept(SCM_AC_TIME_NODE_LIST).TimeNode_List;
  const std::int64_t now = room.time();
  const auto isOwn = [](const Ref<TACTimeNode>& time) { return time->Key >= kFirstKey; };
  const auto isAhead = [=](const Ref<TACTimeNode>& time) { return !isOwn(time) || now < time->NextExeTime; };
  if (std::ranges::any_of(times, isOwn) && std::ranges::all_of(times, isAhead)) return;
  std::erase_if(times, isOwn);
  const auto others = times;
  std::uint32_t key = kFirstKey;
  for (const Hours& hours : Timetable()) {
    if (FindBy(others, &TACTimeNode::ACID, hours.activity)) continue;
    std::pair<std::uint32_t, std::uint32_t> last;   // what happened last will be the last to happen again
    for (const int day : hours.days)
      for (const Status status : {kOpen, kClosed}) {
        TACTimeNode time = At(now, hours, day, status);
        last = std::max(last, {time.NextExeTime, status});
        time.Key = key++;
        times.push_back(time);
      }
    FindOrAdd(activities, &TAC::id, {.id = hours.activity, .BaseData = TACBase{.Type = 2, .Name = hours.name}}).Status =
        last.second;
  }
  room.Tell(SCM_AC_LIST), room.Tell(SCM_AC_TIME_NODE_LIST);
}
const Event kTimetable{EachSecond, Follow};
}
