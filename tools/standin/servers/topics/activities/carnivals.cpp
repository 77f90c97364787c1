// Events of seven days: the first two weeks of a captain, his homecoming, and the carnival that is on. Tasks of days to
// come count already; each prize that he takes moves the common track. The days of his first weeks begin at midnight,
// as in all that counts them; others last 24 hours from the moment in which the event began for him.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::carnivals {
using namespace PROTO_THE7DAYACTIVITY;
using PROTO_THE7DAYACTIVITY::SM_ERROR;

// Runs events that unfold day by day; these numbers tell them apart in the tables and in what is
// kept for him. StartOf finds when an event began for him and DayOf makes that a day from 1 on, or
// 0 when it isn't on. Deeds fill tasks through Count, RewardTask pays them and adds points, and
// RewardChest opens chests once there are enough points. When an event ends or comes round again,
// TakeLeft gathers what he hasn't fetched for a letter. Purchases and opened chests of all events
// share one list each, so their records carry the source.
enum Source : std::uint32_t { FirstWeeks = 1, Homecoming = 7, NewYear = 22 };
// A task goes through these in order. A new one is Open without being told so, since that is 0.
enum : std::uint32_t { Open, Done, Rewarded };
constexpr std::uint32_t kPointsForPrize = 5;

// Rows of other events suit everybody. Both ends of the rank belong to the range: with unVip1 at 3
// and unVip2 at 5, a returnvip of 5 gets the row and 6 doesn't.
static bool IsFor(Room& room, const auto& row) {   // who comes back gets what fits his rank as a customer
  const auto& back = room.Kept(SM_OLDPLAYERSRETURN_INFO);
  return row.src != Homecoming || (row.promotionID == int(back.returnactivityid) && row.unVip1 <= int(back.returnvip) &&
                                   int(back.returnvip) <= row.unVip2);
}

static void AddPrizes(const auto& row, PlacePrizes& prizes) {
  AddTo(prizes, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
}
// Marks the tasks as rewarded and adds their points at once, so the caller must deliver the prizes
// that it gets back; they can't be fetched a second time.
static PlacePrizes TakeTasks(Room& room, std::uint32_t source, int lastDay) {   // what is done
  PlacePrizes left;
  for (const auto& task : room.Kept(SM_TASKLIST, source).list) {
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    if (!row || task->status != Done || row->daytime > lastDay) continue;
    task->status = Rewarded;
    room.Kept(SM_ACTIVITYPROGRESS, source).progress += kPointsForPrize;
    AddPrizes(row, left);
  }
  return left;
}
static PlacePrizes TakeLeft(Room& room, std::uint32_t source) {   // of tasks, and the chests that they lead to
  constexpr int kAnyDay = 99;
  // Tasks come first because their points may open further chests: 35 points and two done tasks
  // make 45, enough for a chest at 40.
  PlacePrizes left = TakeTasks(room, source, kAnyDay);
  const auto points = int(room.Kept(SM_ACTIVITYPROGRESS, source).progress);
  auto& taken = room.Kept(SM_PROGRESSREWARDRECORD).records;
  for (const auto& chest : RowsWhere(&StdThe7dayProgressReward::src, int(source)))
    if (IsFor(room, *chest) && points >= chest->progress && !FindBy(taken, &RewardRecord::boxid, chest->protoID)) {
      // Noted as opened, so that RewardChest won't pay it again.
      taken.push_back(RewardRecord{.src = source, .boxid = std::uint32_t(chest->protoID)});
      AddPrizes(chest, left);
    }
  return left;
}

const NumberName kBeforeEvent{"event {0} before {1}"};
static void BeginAnew(Room& room, std::uint32_t source) {   // its days, tasks and prizes
  // Has to come first: what he is owed is worked out from the very lists and points that are
  // cleared below.
  SendAfter(room, TakeLeft(room, source));
  // A 0 makes DoneSince note a new starting count for each of these goals.
  for (const auto& row : RowsWhere(&StdTaskManage::src, int(source)))
    room.Number(kBeforeEvent, source, row->completeCondition) = 0;
  // TasksOf builds the list anew when it finds it empty.
  room.Kept(SM_TASKLIST, source).list.clear();
  room.Kept(SM_ACTIVITYPROGRESS, source).progress = 0;
  // His client takes an empty list for no news, so a record of no day and no chest stays in it.
  auto& purchases = room.Kept(SM_BUYED_INFO).records;
  auto& chests = room.Kept(SM_PROGRESSREWARDRECORD).records;
  std::erase_if(purchases, [&](auto& record) { return record->src == source; });
  std::erase_if(chests, [&](auto& record) { return record->src == source; });
  purchases.push_back(BuyRecord{.src = source});
  chests.push_back(RewardRecord{.src = source});
  room.Tell(SM_BUYED_INFO);
  room.Tell(SM_PROGRESSREWARDRECORD);
}

const NumberName kCarnivalSince{"carnival since"}, kCarnivalIs{"carnival is"};
static std::int64_t StartOfCarnival(Room& room) {   // one follows the other
  using namespace PROTO_ACTIVITY;
  const auto& all = room.Kept(SM_ACTIVITY).Activitys;
  const auto now = std::ranges::find_if(
      all, [&](auto& activity) { return activity->type == ID_Carnival && activity->StartTime <= room.time(); });
  if (now == all.end()) return 0;
  std::int64_t &since = room.Number(kCarnivalSince), &is = room.Number(kCarnivalIs);
  // Stores the id of the present carnival and compares it with the one before. A different one
  // starts everything afresh; the first he ever sees has 0 before it and needs no reset.
  const std::int64_t before = std::exchange(is, (*now)->id);
  if (before && before != is) {
    since = 0;
    BeginAnew(room, NewYear);
  }
  // Set once for each carnival and then kept, so that the days count on from the same morning.
  if (!since) since = MorningOf(room.time());
  return since;
}

// Needed beside the comparison in StartOfCarnival, which can't notice a carnival that returns
// under the same id. The start of 0 is filled in when the day is next asked for.
static void BeginCarnival(Room& room, std::uint32_t activity) {
  using namespace PROTO_ACTIVITY;
  const auto known = FindBy(room.Kept(SM_ACTIVITY).Activitys, &TActivity::id, activity);
  if (known && known->type == ID_Carnival) {
    room.Number(kCarnivalSince) = 0;
    BeginAnew(room, NewYear);
  }
}
const Rounds kCarnivalRounds{BeginCarnival};

// Whoever was away for a week is welcomed back. Prizes can be taken for a day more than tasks run.
constexpr int kWelcomeLasts = 8;
const NumberName kLastThere{"last in the lobby"};
static void Welcome(Room& room) {
  constexpr std::int64_t kAway = 7 * 24 * 3600;
  constexpr std::uint32_t kHomecoming = 2022;   // the activity
  // Reads the old time and stores the present one in one step. 0 means that he was never seen
  // before, so there is nothing to welcome him back from.
  const std::int64_t last = std::exchange(room.Number(kLastThere), room.time());
  if (!last || room.time() - last < kAway) return;
  // Must come before the new record: IsFor picks the chests still owed by the rank and activity of
  // his last homecoming, which are overwritten next. The rank noted then stays fixed for the whole
  // event.
  BeginAnew(room, Homecoming);
  room.Kept(SM_OLDPLAYERSRETURN_INFO) = {.isreturn = 1,
                                         .daytime = 1,
                                         .returnactivityid = kHomecoming,
                                         .returnvip = room.Kept(PROTO_VIP::SM_VIP_LEVEL).level,
                                         .returntime = std::uint32_t(room.time())};
}
static void NoteThere(Room& room) {
  // Refreshed every second while he is there, so an absence counts from when he left, not from
  // when he logged in.
  if (room.isThere()) room.Number(kLastThere) = room.time();
}

static std::int64_t StartOf(Room& room, std::uint32_t source) {   // 0: it isn't on
  if (source == FirstWeeks) {
    const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    return role ? role->CreateTime : 0;
  }
  if (source == Homecoming) {
    const auto& back = room.Kept(SM_OLDPLAYERSRETURN_INFO);
    // Up to 7 whole days after his return it is on, which makes days 1 to 8.
    return back.isreturn && DaysBetween(back.returntime, room.time()) < kWelcomeLasts ? back.returntime : 0;
  }
  return StartOfCarnival(room);
}
static int DayOf(Room& room, std::uint32_t source) {
  const std::int64_t start = StartOf(room, source);
  // The start itself lies in day 1. A captain created at 23:00 is in his second day at 01:00, as
  // midnights count for him; one who came home at 23:00 is still in his first, as 24 hours haven't
  // passed.
  return start ? (source == FirstWeeks ? NightsBetween : DaysBetween)(start, room.time()) + 1 : 0;
}

static TSM_ACTIVITYPROGRESS& PointsOf(Room& room, std::uint32_t source) {
  auto& points = room.Kept(SM_ACTIVITYPROGRESS, source);
  points.src = source;
  return points;
}
static TSM_TASKLIST& TasksOf(Room& room, std::uint32_t source) {
  auto& tasks = room.Kept(SM_TASKLIST, source);
  if (!tasks.list.empty()) return tasks;
  tasks.src = source;
  // IsFor reads the homecoming record, so Welcome must have written it before this list is built.
  for (const auto& row : RowsWhere(&StdTaskManage::src, int(source)))
    if (IsFor(room, *row))
      tasks.list.push_back(Task{.taskid = Format("day-{0}", row->protoID), .taskstdid = std::uint32_t(row->protoID)});
  return tasks;
}

// What he did before an event doesn't count for it, unless he is new; what he has reached does.
static std::uint32_t DoneSince(Room& room, std::uint32_t source, Goal goal) {
  // For a goal that has a reached value, the whole count holds, whenever he got there.
  if (source == FirstWeeks || ReachedSoFar(room, goal)) return DoneSoFar(room, goal);
  std::int64_t& before = room.Number(kBeforeEvent, source, int(goal));
  // Kept one higher, so that 0 can mean not noted yet. With 10 done before, it stores 11; after
  // two more the result is 12 + 1 - 11 = 2. For logins one less is stored, so the present one
  // counts: 5 logins store 5 and give 1. The max keeps a count of 0 from going below zero.
  if (!before) before = 1 + std::max<std::int64_t>(0, std::int64_t(DoneSoFar(room, goal)) - (goal == Goal::LOGIN));
  return std::uint32_t(DoneSoFar(room, goal) + 1 - before);
}
static bool CountUp(Room& room, std::uint32_t source, Task& task) {   // true: it has moved
  const auto row = FindMetaData<StdTaskManage>(int(task.taskstdid));
  if (!row || task.status != Open) return false;
  const auto needed = std::uint32_t(row->ConditionP1);
  const std::uint32_t before = task.progress;
  // Cut off at what is needed, so the client never sees more than the full number.
  task.progress = std::min(DoneSince(room, source, Goal(row->completeCondition)), needed);
  if (task.progress >= needed) task.status = Done;
  // The task was Open on entry, so Done here is news even if the progress stands still, as when
  // nothing is needed.
  return task.progress != before || task.status == Done;
}
static void Tell(Room& room, std::uint32_t source, const Task& task) {
  room.Send(PROTO_TASKMANAGE::SM_UPDATE, {.taskid = task.taskid,
                                          .taskstdid = task.taskstdid,
                                          .status = task.status,
                                          .progress = task.progress,
                                          .src = source});
}
static void Count(Room& room, Goal goal, std::uint32_t) {
  // Homecoming tasks follow deeds through day 7, one day less than their prizes can be fetched;
  // the others do so through day 15.
  for (const std::uint32_t source : {FirstWeeks, Homecoming, NewYear})
    if (const int day = DayOf(room, source); day >= 1 && day <= (source == Homecoming ? kWelcomeLasts - 1 : 15))
      for (const auto& task : TasksOf(room, source).list)
        if (const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
            row && row->completeCondition == int(goal) && CountUp(room, source, *task))
          Tell(room, source, *task);
}
const Deeds kDays{Count};

static void TellTasks(Room& room) {
  for (const std::uint32_t source : {FirstWeeks, Homecoming, NewYear})
    if (DayOf(room, source)) {
      // Catches up first, so the list that goes out holds what he did before it was built.
      for (const auto& task : TasksOf(room, source).list) CountUp(room, source, *task);
      room.Tell(SM_TASKLIST, source);
    }
}
static void TellRecords(Room& room) {   // empty ones say nothing
  if (!room.Kept(SM_BUYED_INFO).records.empty()) room.Tell(SM_BUYED_INFO);
  if (!room.Kept(SM_PROGRESSREWARDRECORD).records.empty()) room.Tell(SM_PROGRESSREWARDRECORD);
}
// The second week takes the first one's page. A day after it that is gone, too.
const NumberName kWeeksOver{"first weeks that are over"};
static void EndWeeks(Room& room) {
  constexpr int kFirst = 7, kBoth = 15;
  std::int64_t& over = room.Number(kWeeksOver);
  // Stage 1 begins on day 8, stage 2 on day 16.
  const int day = DayOf(room, FirstWeeks), now = day > kBoth ? 2 : day > kFirst ? 1 : 0;
  // Each stage is settled once. Whoever was away from day 5 to day 20 goes straight to stage 2,
  // where TakeLeft covers all days.
  if (over >= now) return;
  over = now;
  // After the first week only its done tasks are sent; chests stay open to him, since the points
  // go on growing through the second.
  SendAfter(room, now == 1 ? TakeTasks(room, FirstWeeks, kFirst) : TakeLeft(room, FirstWeeks));
}
static void TellDays(Room& room) {
  // Comes before the points are sent, because settling the tasks may raise them.
  EndWeeks(room);
  room.Kept(SM_CREATE_ROLE_DAYTIME).daytime = std::uint32_t(DayOf(room, FirstWeeks));
  room.Tell(SM_CREATE_ROLE_DAYTIME);
  if (auto& back = room.Kept(SM_OLDPLAYERSRETURN_INFO); back.returntime) {
    // Worked out while isreturn still holds its old value, on which StartOf depends.
    back.daytime = std::uint32_t(DayOf(room, Homecoming));
    // True only at the change from on to over, so what is left goes out in one letter and not
    // again at the next call.
    if (std::exchange(back.isreturn, back.daytime > 0) && !back.isreturn) SendAfter(room, TakeLeft(room, Homecoming));
    room.Tell(SM_OLDPLAYERSRETURN_INFO);
  }
  if (const int day = DayOf(room, NewYear))
    room.Send(SM_ACTIVITY_INFO, {.src = NewYear, .daytime = std::uint32_t(day)});
  for (const std::uint32_t source : {FirstWeeks, Homecoming, NewYear})
    if (DayOf(room, source)) room.Send(SM_ACTIVITYPROGRESS, PointsOf(room, source));
  TellRecords(room);
}

static void TurnDay(Room& room) {   // his own ones begin at any hour
  const int day = DayOf(room, FirstWeeks), ofWelcome = DayOf(room, Homecoming);
  const auto& back = room.Kept(SM_OLDPLAYERSRETURN_INFO);
  // Compares the days last told with those of now. A homecoming day can turn at any time of day,
  // which the morning event would miss. While he is away the difference stays, and his login tells
  // it.
  const bool isSame = int(room.Kept(SM_CREATE_ROLE_DAYTIME).daytime) == day && int(back.daytime) == ofWelcome;
  if (!isSame && room.isThere()) TellDays(room);
}

static void RefuseDay(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }
static void Buy(Room& room, const TCM_SHOP_BUY& ask) {
  const auto bargain = FindMetaData<StdThe7dayActivityShop>(int(ask.id));
  auto& records = room.Kept(SM_BUYED_INFO).records;
  // Looks into the bargain without a check, so it may only run after the test for a missing row,
  // as the order of the conditions below ensures.
  const auto isSame = [&](auto& old) { return int(old->src) == bargain->src && int(old->daytime) == bargain->daytime; };
  // Bargains of past days can still be bought, those of days to come can't, and each day of an
  // event sells once.
  if (!bargain || !IsFor(room, *bargain) || bargain->daytime > DayOf(room, std::uint32_t(bargain->src)) ||
      AnyOf(records, isSame))
    return RefuseDay(room, PROTO_ERROR::eError_Task_CannotGetReward);
  if (!Pay(room, std::uint32_t(bargain->currency_type), std::uint32_t(bargain->discounts))) return;
  records.push_back(BuyRecord{.src = std::uint32_t(bargain->src), .daytime = std::uint32_t(bargain->daytime)});
  GiveAll(room, bargain, "item", "num");
  room.Tell(SM_BUYED_INFO);
}

static bool RewardTask(Room& room, int id) {
  const auto row = FindMetaData<StdTaskManage>(id);
  const auto source = row ? std::uint32_t(row->src) : 0;
  // A task of a later day may be done already, but its prize waits until that day. An event that
  // isn't on has day 0, which refuses its tasks from day 1 on.
  if (!row || row->daytime > DayOf(room, source)) return false;
  const auto task = FindBy(TasksOf(room, source).list, &Task::taskstdid, id);
  if (!task || task->status != Done) return false;
  task->status = Rewarded;
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  Tell(room, source, *task);
  auto& points = PointsOf(room, source);
  points.progress += kPointsForPrize;
  room.Send(SM_ACTIVITYPROGRESS, points);
  return true;
}
static bool RewardChest(Room& room, int id) {
  const auto chest = FindMetaData<StdThe7dayProgressReward>(id);
  auto& records = room.Kept(SM_PROGRESSREWARDRECORD).records;
  // A chest opens once; its record blocks it until BeginAnew removes the records of that event.
  if (!chest || !IsFor(room, *chest) || int(PointsOf(room, std::uint32_t(chest->src)).progress) < chest->progress ||
      FindBy(records, &RewardRecord::boxid, chest->protoID))
    return false;
  records.push_back(RewardRecord{.src = std::uint32_t(chest->src), .boxid = std::uint32_t(chest->protoID)});
  GiveAll(room, chest, "unLvReward", "unLvRewardNum");
  room.Tell(SM_PROGRESSREWARDRECORD);
  return true;
}
static void Reward(Room& room, const TCM_TASK_REWARD& ask) {
  constexpr std::uint32_t kOfTask = 1;
  // Picks the function by the kind of request: 1 is a task, any other value a chest. Both only
  // return false when they refuse, and the answer is sent here.
  if (!(ask.opt == kOfTask ? RewardTask : RewardChest)(room, int(ask.id)))
    RefuseDay(room, PROTO_ERROR::eError_Task_CannotGetReward);
}

const Answers kCarnivals{{CM_SHOP_BUY, Buy}, {CM_TASK_REWARD, Reward}, {CM_TASKLIST, TellTasks}};
// Welcome is listed before TellDays, which tells the homecoming that Welcome has just begun.
const Events kCarnivalClock{{EachLogin, Welcome},
                            {EachLogin, TellDays},
                            {EachMorning, TellDays},
                            {EachSecond, NoteThere},
                            {EachSecond, TurnDay}};
}
