// Activities that come round are open on some days of the week, for some hours. What a scenario says of them stands.
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "tools/standin/servers/topics/esports/season.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/room.h"
using namespace PROTO_ACTIVITY_CYCLE;

namespace standin {
// Computes when each activity next opens and closes and keeps that list, together with the present
// status, in the room. Follow looks every second whether one of its own times has passed and only
// then builds them all again from Timetable and the seasons. Keys from this number up mark those
// times; entries with lower keys are left alone, and their activities get no times from here.
constexpr std::uint32_t kFirstKey = 1000;   // of the times that this file sets
// The status that an activity takes on at a time. Entries of the seasons carry a Phase in the same
// field.
enum Status : std::uint32_t { kClosed = 0, kOpen = 100 };

namespace {
// With the default hours an activity runs for a full day, from 5:00 to 5:00.
struct Hours {
  std::uint32_t activity;
  List<int> days;                                 // 0: Sunday
  const char *opens = "5:00", *closes = "5:00";   // the next day, unless that is later
};
}
static const List<Hours>& Timetable() {
  static const List<Hours> table{{1, {1}, "0:00", "0:00"},   // the Monday shop
                                 {101101, {1, 2, 3, 4, 5}, "10:00", "23:30"},
                                 {101102, {6, 0}, "10:00", "23:30"},
                                 {103001, {1, 4, 0}},
                                 {103002, {2, 5, 0}},
                                 {103003, {3, 6}},
                                 {103004, {1, 5, 0}},
                                 {103005, {2, 4, 6}}};
  return table;
}

static TACTimeNode Node(std::uint32_t activity, std::uint32_t status, std::uint32_t next, const TACTime& time = {}) {
  return {.ACID = activity,
          .NodeTime = time,
          .NodeStatus = status,
          .NextExeTime = next,
          .CurWeekExeTime = next,
          .NextWeekExeTime = next};
}
static TACTimeNode At(std::int64_t time, const Hours& hours, int day, Status status) {
  static constexpr const char* kDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
  const char* hour = status == kOpen ? hours.opens : hours.closes;
  // Only the full hours are compared, since atoi stops at the colon. From 10 to 23 closes on the
  // same day, from 5 to 5 on the next.
  const bool isNextDay = status == kClosed && std::atoi(hours.closes) <= std::atoi(hours.opens);
  // Saturday is 6, so an activity that closes on the day after gets 7 % 7 = 0, Sunday.
  const int weekday = (day + isNextDay) % 7;
  const auto next = std::uint32_t(Later(time, Format("{0} {1}", kDays[weekday], hour)));
  return Node(hours.activity, status, next,
              {.WeekDay = std::uint32_t(weekday), .Hour = std::uint32_t(std::atoi(hour))});
}
// Makes an opening and a closing for each listed day: 103001 has three days and so gets six
// entries. A phase of the season for which NextSeasons returns 0 is left out.
static List<TACTimeNode> AllTimes(std::int64_t now) {
  using namespace esports_season;
  constexpr std::uint32_t kPeaks = 101051;
  List<TACTimeNode> all;
  for (const Hours& hours : Timetable())
    for (const int day : hours.days)
      for (const Status status : {kOpen, kClosed}) all.push_back(At(now, hours, day, status));
  for (const Phase phase : {kMatches, kSettles, kEnds})
    if (const std::int64_t next = NextSeasons(phase, now)) all.push_back(Node(kPeaks, phase, std::uint32_t(next)));
  return all;
}

static void TellTimetable(Room& room) {
  room.Tell(SCM_AC_LIST);
  room.Tell(SCM_AC_TIME_NODE_LIST);
}
static void Follow(Room& room) {
  auto& activities = room.Kept(SCM_AC_LIST).ac_list;
  auto& times = room.Kept(SCM_AC_TIME_NODE_LIST).TimeNode_List;
  const std::int64_t now = room.time();
  const auto isOwn = [](const Ref<TACTimeNode>& time) { return time->Key >= kFirstKey; };
  const auto isAhead = [=](const Ref<TACTimeNode>& time) { return !isOwn(time) || now < time->NextExeTime; };
  // The first test is needed because all_of is also true if there are no own times yet, and the
  // list would then never be filled.
  if (std::ranges::any_of(times, isOwn) && std::ranges::all_of(times, isAhead)) return;
  std::erase_if(times, isOwn);
  // A copy made before anything is added. Searching the growing list instead would find an
  // activity's first own time and drop the rest of them.
  const auto others = times;
  std::map<std::uint32_t, std::pair<std::uint32_t, std::uint32_t>> last;   // to happen again: it happened last
  for (TACTimeNode time : AllTimes(now)) {
    if (FindBy(others, &TACTimeNode::ACID, time.ACID)) continue;
    // The list only grows in this loop, so its size gives each entry a different key: behind three
    // others the first gets 1003.
    time.Key = kFirstKey + std::uint32_t(times.size());
    times.push_back(time);
    // The time farthest ahead is the one that has just passed. On Wednesday at 12:00 the opening
    // of 10:00 is due again in a week, later than all others, so 101101 is open. If a closing and
    // an opening fall together, as for 103004 on Monday at 5:00, the higher status wins and it
    // stays open.
    last[time.ACID] = std::max(last[time.ACID], {time.NextExeTime, time.NodeStatus});
  }
  for (const ServerRow& row : ServerList("shops/server/cycle_activities")) {
    const std::uint32_t id = row.Number("ActivityID");
    // Activities that had no time added above are missing from this map, so their status isn't
    // touched.
    if (last.contains(id))
      FindOrAdd(activities, &TAC::id, {.id = id, .BaseData = TACBase{.Type = 2, .Param = row.Words("Param")}}).Status =
          last[id].second;
  }
  TellTimetable(room);
}
const Event kTimetable{EachSecond, Follow};
const Answers kTimetableAsked{{CSM_AC_LIST, TellTimetable}};
}
