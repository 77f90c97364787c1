// What is on: all that the calendar lists, from the captain's first day, and the peaks' pass with each season. What is
// over leaves his list by itself, and most of it comes round again.
#include "tools/standin/servers/topics/activities/activities.h"

#include "data/global/records.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/esports/season.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
using namespace PROTO_ACTIVITY;

namespace standin {
// Keeps each captain's list of activities in step with the calendar in shops/server/activities. At
// login and each morning AddNew puts in what is due, and the list is sent. Every second EndOld
// takes out what is over, shop days included, calls the Ends handlers and looks for the next
// round. A number per activity remembers that it has been on: it decides between a first start and
// a repeat, and Rounds handlers run only for repeats.
constexpr std::uint32_t kSecondsADay = 24 * 3600, kAlways = 4000000000;   // seconds
constexpr std::uint32_t kPeaksPass = 2052;

using Calls = List<void (*)(Room&, std::uint32_t)>;
static Calls& AllRounds() {
  // Local to the function, so that it exists when a Rounds object of another file registers during
  // static initialisation.
  static Calls calls;
  return calls;
}
static Calls& AllEnds() {
  static Calls calls;
  return calls;
}
Rounds::Rounds(void (*begin)(Room&, std::uint32_t)) { AllRounds().push_back(begin); }
Ends::Ends(void (*end)(Room&, std::uint32_t)) { AllEnds().push_back(end); }
void SendAfter(Room& room, const std::map<std::uint32_t, std::uint32_t>& prizes) {
  constexpr std::uint32_t kLeftBehind = 67;   // of StdMailTemplate
  if (!prizes.empty()) RenewLetter(room, kLeftBehind, prizes);
}

const NumberName kWasOn{"activity {0} was on"};
// The handlers are skipped the first time, when the number is still 0 and only gets set. From the
// second round on each of them runs, with the activity already in the list.
static void Add(Room& room, const TActivity& activity) {
  room.Kept(SM_ACTIVITY).Activitys.push_back(activity);
  if (!std::exchange(room.Number(kWasOn, activity.id), 1)) return;
  for (const auto begin : AllRounds()) begin(room, activity.id);
}

// Does nothing if the activity is listed already, even with another type. It begins a day back, so
// it counts as running at once, and ends in 30 days. Only the kept list changes; the client isn't
// told here.
void BeginActivity(Room& room, std::uint32_t id, EActivityType type) {
  constexpr std::uint32_t kInNoGroup = 99;
  const auto now = std::uint32_t(room.time()), start = now - kSecondsADay, stop = now + 30 * kSecondsADay;
  if (!FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, id))
    Add(room, {.id = id,
               .type = std::uint32_t(type),
               .StartTime = start,
               .StopTime = stop,
               .Status = EActivityStatus_Open,
               .ShowStartTime = start,
               .ShowStopTime = stop,
               .GroupID = kInNoGroup});
}
// Gives 0 if the activity isn't listed, hasn't begun or is over; shop days don't count. With start
// 100 and stop 200, 199 gives 200, and 200 gives 0.
std::int64_t EndOfActivity(Room& room, std::uint32_t id) {
  const auto activity = FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, id);
  return activity && activity->StartTime <= room.time() && room.time() < activity->StopTime ? activity->StopTime : 0;
}

// Takes out the tasks that areOver picks. Prizes of those in status complete are gathered and sent
// in one letter at the end; a task whose id has no row goes without prizes.
void EndTasks(Room& room, const std::function<bool(const PROTO_TASKMANAGE::TaskInfo&)>& areOver) {
  using namespace PROTO_TASKMANAGE;
  PlacePrizes left;
  std::erase_if(room.Kept(SM_LIST).task_list, [&](const Ref<TaskInfo>& task) {
    const bool isOver = areOver(*task);
    const auto row = isOver ? FindMetaData<StdTaskManage>(int(task->taskstdid)) : Row<StdTaskManage>();
    if (row && task->status == ETaskStatus_complete) AddTo(left, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
    return isOver;
  });
  SendAfter(room, left);
}
void EndTasksOf(Room& room, std::uint32_t source) {
  EndTasks(room, [=](const auto& task) { return task.src == source; });
}

// When it is on

static std::int64_t DaysAfter(std::int64_t morning, int days) {   // a morning, whatever summer time does meanwhile
  // The half day aims at the middle of the day, so an hour more or less can't miss it. When clocks
  // go back, 5:00 plus 24 hours is 4:00, which still belongs to the day before; 12 hours more make
  // it 16:00, and MorningOf finds the right five o'clock.
  return MorningOf(morning + days * std::int64_t(kSecondsADay) + kSecondsADay / 2);
}
// At 3:00 on his first day the morning is 5:00, still to come, so the start is taken from
// MidnightOf instead.
static std::int64_t Begun(std::int64_t morning, std::int64_t now) {   // it may be ahead of him on his first day
  return morning <= now ? morning : MidnightOf(now);
}
static std::int64_t FirstStart(const ServerRow& row, std::int64_t today, std::int64_t now) {
  constexpr std::uint32_t kIsland = 2030;   // comes up by itself at the login: not on his first day
  constexpr int kSoon = 16;                 // days: what comes later waits for its time, all else is there to be seen
  const int day = int(row.Number("StartDay"));
  // StartDay 16 starts at once, 17 only 16 days after today. What starts later is listed all the
  // same, with its start ahead.
  const int later = row.Number("id") == kIsland ? 1 : day > kSoon ? day - 1 : 0;
  return later ? DaysAfter(today, later) : Begun(today, now);
}
const NumberName kFirstMorning{"first morning of the calendar"};
// With StartDay 3, Every 7 and Days 2, ten nights after the first morning give passed = 8, and 8 %
// 7 = 1: on since yesterday. After eleven it is 2, so it is off. Needs kFirstMorning, which Today
// sets.
static std::int64_t StartOfRound(Room& room, const ServerRow& row, std::int64_t today) {   // 0: it isn't on
  const int every = int(row.Number("Every")), days = int(row.Number("Days"));
  const int passed = NightsBetween(room.Number(kFirstMorning), today) + 1 - int(row.Number("StartDay"));
  // Every 0 means that it doesn't come round, and must be ruled out before the division.
  if (!every || passed < 0 || passed % every >= days) return 0;
  return Begun(DaysAfter(today, -(passed % every)), room.time());
}

static TActivity Told(Room& room, const ServerRow& row, std::int64_t start) {
  const int days = int(row.Number("Days")), shopDays = int(row.Number("ShopDays"));   // afterwards
  // Without Days there is no end: kAlways lies in 2096 and still fits 32 unsigned bits.
  std::int64_t stop = days ? DaysAfter(start, days) : kAlways;
  // While a season runs, the pass takes its times from it, not from the row; the shop days then
  // count from the season's end.
  if (const auto season = esports_season::SeasonAt(room.time()); season && row.Number("id") == kPeaksPass) {
    start = TimeIn(season->startTime);
    stop = TimeIn(season->EndTime);
  }
  return {.id = row.Number("id"),
          .TypeEx = row.Number("TypeEx"),
          .type = row.Number("type"),
          .title = row.Words("title"),
          .Image = row.Words("Image"),
          .Content = row.Words("Content"),
          .StartTime = std::uint32_t(start),
          .StopTime = std::uint32_t(stop),
          .LabelPageOrder = row.Number("LabelPageOrder"),
          .NeedLevel = row.Number("NeedLevel"),
          .ShopID = row.Number("ShopID"),
          .Status = EActivityStatus_Open,
          .ShowStartTime = std::uint32_t(start),
          .ShowStopTime = std::uint32_t(shopDays ? DaysAfter(stop, shopDays) : stop),
          .GroupID = row.Number("GroupID"),
          .Group2ID = row.Number("Group2ID")};
}
static std::int64_t Today(Room& room) {   // who comes for the first time before five has his first day ahead of him
  std::int64_t& first = room.Number(kFirstMorning);
  const std::int64_t morning = MorningOf(room.time());
  if (!first) first = NightsBetween(morning, room.time()) ? DaysAfter(morning, 1) : morning;
  // Before five on the first visit this is the morning ahead, so no count of nights from the first
  // morning is negative.
  return std::max(first, morning);
}
static void AddNew(Room& room) {   // a scenario may tell of others, and features set the times of some
  const std::int64_t today = Today(room);
  for (const ServerRow& row : ServerList("shops/server/activities")) {
    const std::uint32_t id = row.Number("id");
    const auto known = FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, id);
    // Must be read before Add or the line for known ones sets the number: FirstStart gives a start
    // whenever it is asked, StartOfRound only while a round is on.
    const std::int64_t start =
        room.Number(kWasOn, id) ? StartOfRound(room, row, today) : FirstStart(row, today, room.time());
    if (!known && start) Add(room, Told(room, row, start));
    // Listed by a scenario or a feature counts as having been on, so that it returns by the
    // calendar and not at once.
    if (known) room.Number(kWasOn, id) = 1;
    // An entry without a title gets its texts and groups from the row but keeps its own times;
    // those in told go unused.
    if (!known || !ToText(known->title).empty()) continue;
    const TActivity told = Told(room, row, today);
    known->title = told.title;
    known->Content = told.Content;
    known->GroupID = told.GroupID;
    known->Group2ID = told.Group2ID;
    known->LabelPageOrder = told.LabelPageOrder;
  }
}
static void TellActivities(Room& room) {
  AddNew(room);
  room.Tell(SM_ACTIVITY);
}

// Who was away when it ended finds its shop open for as long.
const NumberName kSawEnd{"saw the end of activity {0}"};
// With stop 1000 and show stop 1200, the shop time is 200. If he comes at 5000, the shop stays
// open until 5200, and 1000 is noted so that it isn't prolonged again. The next round has another
// StopTime and counts anew.
static bool HasSeenEnd(Room& room, TActivity& activity) {
  // max keeps the unsigned difference from wrapping when ShowStopTime is the smaller or 0.
  const std::uint32_t shopTime = std::max(activity.ShowStopTime, activity.StopTime) - activity.StopTime;
  if (!shopTime || room.Number(kSawEnd, activity.id) == activity.StopTime) return true;
  if (activity.StopTime > room.time() || !room.isThere()) return false;
  room.Number(kSawEnd, activity.id) = activity.StopTime;
  activity.ShowStopTime = std::uint32_t(room.time()) + shopTime;
  room.Tell(SM_ACTIVITY);
  return true;
}
static void EndOld(Room& room) {
  const auto isOver = [&](const Ref<TActivity>& activity) {
    return HasSeenEnd(room, *activity) && activity->ShowStopTime < room.time();
  };
  // Gathered first, because the loop takes entries out of the kept list.
  const auto over = Where(room.Kept(SM_ACTIVITY).Activitys, isOver);
  for (const auto& activity : over) {
    // The handlers run while the activity is still listed.
    for (const auto end : AllEnds()) end(room, activity->id);
    // Without it AddNew, called below, would take the activity for a new one and start it again at
    // once.
    room.Number(kWasOn, activity->id) = 1;
    RemoveBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, activity->id);
    room.Send(SM_ACTIVITY_CLOSE, {.id = activity->id});
  }
  // Once for all of them; a next round that is already on joins the list here.
  if (!over.empty()) TellActivities(room);
}

const Answers kActivities{{CM_ACTIVITY, TellActivities}};
const Events kCalendar{{EachLogin, TellActivities}, {EachMorning, TellActivities}, {EachSecond, EndOld}};
}
