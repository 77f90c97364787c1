// The captain's everyday tasks, achievements and hints, and the chests that activity opens.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdCommanderPromotion.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLiveness.h"
#include "tables/StdTask.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::tasks {
using namespace PROTO_TASK;
using PROTO_TASK::CM_LIST;
using PROTO_TASK::ETaskStatus_expire;
using PROTO_TASK::ETaskStatus_finish;
using PROTO_TASK::ETaskStatus_runing;
using PROTO_TASK::ETaskStatus_wait;
using PROTO_TASK::ETaskStatus_waitReward;
using PROTO_TASK::SM_ERROR;
using PROTO_TASK::SM_LIST;
using PROTO_TASK::TTaskInfo;

// Runs the captain's tasks from one list in the room's records, and his activity points and chests
// from another. A deed enters at Count, goes through Advance to either a progress message or
// Complete, and then CompleteParents looks at tasks made of other tasks. Prizes are paid by Pay,
// at once for parts and hints, otherwise when Reward is asked. Since a prize can itself be a deed,
// Count may run again inside Pay; statuses are therefore set before prizes are given, and loops
// that may pay go over a copy of the list.
constexpr int kDaily = 1, kAchievement = 2, kTraining = 3, kActivity = 4, kHint = 5;   // resetCycle; taskType
constexpr int kPart = 0;                                                               // taskType: of another task
constexpr int kActivityPoints = 28;                                                    // item_type
constexpr int kAllSubtasks = 1000;   // completeCondition: of the tasks in ConditionP2 and 3

// All that he ever did counts for an achievement, as his profile says it, for others what he does from now on.
static std::uint32_t Progress(Room& room, const StdTask& row, std::uint32_t before, std::uint32_t count) {
  const Goal goal{row.completeCondition};
  const auto needed = std::uint32_t(row.ConditionP1);
  // For achievements the earlier progress and the count are ignored: with 25 in the profile and 10
  // needed this gives 10. The cap lets callers test for completion by equality.
  return row.taskType == kAchievement ? std::min(InProfile(room, goal), needed) : CountOn(goal, before, count, needed);
}
static TTaskInfo Begun(Room& room, const StdTask& row) {
  const auto status = row.taskType == kHint ? ETaskStatus_wait : ETaskStatus_runing;
  TTaskInfo task{.taskid = std::uint32_t(row.protoID), .status = status};
  task.progress = Progress(room, row, 0, ReachedSoFar(room, Goal(row.completeCondition)));
  // The first test keeps a row with 0 in ConditionP1 from being done at birth. A hint fulfilled
  // beforehand ends up here as well, and PayHints pays it.
  if (task.progress && int(task.progress) == row.ConditionP1) task.status = ETaskStatus_waitReward;
  return task;
}
// A maximum of 0 means every rank, whatever the minimum says. With 3 and 5, ranks 3, 4 and 5 fit.
static bool IsForRank(const StdTask& row, std::uint32_t rank) {
  return !row.need_MilitaryRankMax || (int(rank) >= row.need_MilitaryRankMin && int(rank) <= row.need_MilitaryRankMax);
}
static bool IsForCommander(int id) {   // he takes it himself
  for (const auto [commander, row] : GetMetaDataMap<StdCommanderPromotion>())
    if (row->task == id) return true;
  return false;
}
// Only returns the tasks; callers add them. It reads the record directly because TasksOf calls it
// when the list is empty, and going through TasksOf would never end.
static List<TTaskInfo> NewTasks(Room& room) {   // the first of each chain; some begin with a rank
  const auto& known = room.Kept(SM_LIST).tasks;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  List<TTaskInfo> tasks;
  for (const auto [id, row] : GetMetaDataMap<StdTask>())
    if (!row->needTesk && IsForRank(*row, role ? role->MilitaryRank : 1) && !IsForCommander(id) &&
        !FindBy(known, &TTaskInfo::taskid, id))
      tasks.push_back(Begun(room, *row));
  return tasks;
}
// Other code should reach the list through here, so that it is filled before its first use.
static auto& TasksOf(Room& room) {
  auto& tasks = room.Kept(SM_LIST).tasks;
  if (tasks.empty())
    for (const TTaskInfo& task : NewTasks(room)) tasks.push_back(task);
  return tasks;
}
// A prize may lift him to a rank with new ones.
static List<Ref<TTaskInfo>> Copied(Room& room) { return TasksOf(room); }
static Ref<TTaskInfo> Find(Room& room, int id) {
  for (const auto& task : TasksOf(room))
    if (int(task->taskid) == id) return task;
  return nullptr;
}
static void Tell(Room& room, const TTaskInfo& task) {
  room.Send(SM_STATUS, {.taskid = task.taskid, .status = task.status, .progress = task.progress});
}

// Of the hints for his rank one runs at a time, each morning another; what he does counts for those that wait, too.
static bool IsOpen(const StdTask& row, const TTaskInfo& task) {
  return task.status == ETaskStatus_runing || (row.taskType == kHint && task.status == ETaskStatus_wait);
}
static auto TurnOf(const TTaskInfo& hint) {   // the one that ran longest ago comes first
  // A hint that has never run has time 0 and so comes first; promptorder decides between equal
  // times.
  return std::tuple(hint.status_time, GetMetaData<StdTask>(int(hint.taskid))->promptorder);
}
static void ChooseHint(Room& room) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The moment just before today's morning belongs to the day before, so its morning is
  // yesterday's.
  const std::int64_t today = MorningOf(room.time()), yesterday = MorningOf(today - 1);
  Ref<TTaskInfo> next;
  for (const auto& hint : TasksOf(room)) {
    const auto row = GetMetaData<StdTask>(int(hint->taskid));
    if (!row || row->taskType != kHint || !IsOpen(*row, *hint)) continue;
    const bool isForHim = IsForRank(*row, role ? role->MilitaryRank : 1);
    if (hint->status == ETaskStatus_runing) {
      // Today's hint keeps its turn as long as it fits his rank, and whatever was picked in the
      // loop so far is dropped. A hint from an earlier day, or for another rank, goes back to
      // waiting.
      if (isForHim && hint->status_time >= today) return;
      hint->status = ETaskStatus_wait;
      Tell(room, *hint);
    }
    // A hint that began on Monday rests on Tuesday, and can come back on Wednesday. If all the
    // others are done or resting, no hint runs.
    const bool rests = hint->status_time >= yesterday;
    if (isForHim && !rests && (!next || TurnOf(*hint) < TurnOf(*next))) next = hint;
  }
  if (!next) return;
  next->status = ETaskStatus_runing;
  next->status_time = std::uint32_t(room.time());
  Tell(room, *next);
}

static std::string PrizeForHisLevel(Room& room) {   // a column
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Level 7 gives Stage7Reward, and callers add Num for the column with the amounts.
  return Format("Stage{0}Reward", role ? role->Level : 0);
}
static void Pay(Room& room, TTaskInfo& task) {
  // Must be set before the prizes: activity points lead back into Count, which could otherwise
  // complete or pay this task again.
  task.status = ETaskStatus_finish;
  task.status_time = std::uint32_t(room.time());
  Tell(room, task);
  const auto row = GetMetaData<StdTask>(int(task.taskid));
  // Read before the first prizes are given, so they can't change which column the second call
  // uses.
  const std::string forHisLevel = PrizeForHisLevel(room);
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  GiveAll(room, row, forHisLevel, forHisLevel + "Num");
}
// Expects a task whose row exists; callers have checked that. Parts and hints are paid here, while
// a part that belongs to a commander's promotion waits to be claimed like the rest.
static void Complete(Room& room, TTaskInfo& task) {
  const auto row = GetMetaData<StdTask>(int(task.taskid));
  const bool isPart = row->taskType == kPart && !IsForCommander(row->protoID);
  if (isPart || row->taskType == kHint) {   // no page hands it out
    Pay(room, task);
    // The finished hint has left its turn free, so another may begin on the same day.
    return ChooseHint(room);
  }
  task.status = ETaskStatus_waitReward;
  task.status_time = std::uint32_t(room.time());
  Tell(room, task);
}

// The first week's training has a task for each day of the role, from the hour in which it was made.
static int DayOfRole(Room& room) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // The first day is 1, not 0: if DaysBetween gives 2, it is his third day.
  return role ? DaysBetween(role->CreateTime, room.time()) + 1 : 1;
}
// For training, ConditionP1 is the day: a running task of day 2 expires on day 3. One that waits
// for its reward isn't running and is left alone.
static void EndTraining(Room& room) {   // what wasn't done on its day; earned prizes stay
  const int today = DayOfRole(room);
  for (const auto& task : TasksOf(room))
    if (const auto row = GetMetaData<StdTask>(int(task->taskid));
        row && row->taskType == kTraining && row->ConditionP1 < today && task->status == ETaskStatus_runing) {
      task->status = ETaskStatus_expire;
      Tell(room, *task);
    }
}

static void CompleteParents(Room& room) {
  // Comes first so that a training task whose day has passed can't be completed below.
  EndTraining(room);
  // The copy is needed because Complete may pay, and the prizes may add tasks to the list. Its
  // entries still show the current status, so a task completed meanwhile is skipped.
  for (const auto& task : Copied(room)) {
    const auto row = GetMetaData<StdTask>(int(task->taskid));
    if (!row || row->completeCondition != kAllSubtasks || task->status != ETaskStatus_runing) continue;
    // A training task for a later day isn't completed early, even if its parts are done.
    if (row->taskType == kTraining && row->ConditionP1 > DayOfRole(room)) continue;
    const auto isDone = [&](int id) {
      const auto part = Find(room, id);
      // An id of 0 or less is an unused column. A part counts once it is no longer running,
      // whether or not its prize was claimed; a part that he doesn't have yet holds the parent
      // back.
      return id <= 0 || (part && part->status != ETaskStatus_runing);
    };
    bool areDone = true;
    // With parts 101 and 102 in columns 2 and 3 and 0 in the rest, the parent is done when both
    // have stopped running.
    for (int n = 2; n <= 10; ++n) areDone = areDone && isDone(NumberedColumn(row, "ConditionP", n));
    if (areDone) Complete(room, *task);
  }
}
static void PayHints(Room& room) {   // what he had done before he was told
  for (const auto& task : Copied(room))
    if (const auto row = GetMetaData<StdTask>(int(task->taskid));
        row && row->taskType == kHint && task->status == ETaskStatus_waitReward)
      Pay(room, *task);
}
// Completion is tested first, so the last step sends the new status instead of a mere progress
// message.
static void Advance(Room& room, const StdTask& row, TTaskInfo& task, std::uint32_t count) {
  const std::uint32_t before = task.progress;
  task.progress = Progress(room, row, before, count);
  if (task.progress == std::uint32_t(row.ConditionP1))
    Complete(room, task);
  else if (task.progress != before)
    Tell(room, task);
}
static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& task : Copied(room))
    if (const auto row = GetMetaData<StdTask>(int(task->taskid));
        row && row->completeCondition == int(goal) && IsOpen(*row, *task))
      Advance(room, *row, *task, count);
  // Follows the loop because the deed may have finished a part, and with it a parent that no deed
  // counts for directly.
  CompleteParents(room);
  if (goal != Goal::RANK) return;
  // A new rank opens new tasks. They are sent before PayHints and ChooseHint, which may change
  // their status, so the client knows them by then.
  for (const TTaskInfo& task : NewTasks(room)) {
    TasksOf(room).push_back(task);
    room.Send(SM_APPEND, {.Task = task});
  }
  PayHints(room);
  ChooseHint(room);
}
const Deeds kDeeds{Count};

// The next link of a chain may already be fulfilled: Begun credits what was reached, and it then
// waits for its reward at once. His rank isn't asked here.
static void BeginNext(Room& room, const TTaskInfo& done) {
  for (const auto [id, row] : GetMetaDataMap<StdTask>()) {
    if (row->needTesk != int(done.taskid) || Find(room, id)) continue;
    const TTaskInfo next = Begun(room, *row);
    TasksOf(room).push_back(next);
    room.Send(SM_APPEND, {.Task = next});
  }
}
static void Refuse(Room& room) { room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward}); }
static void Reward(Room& room, const TCM_REWARDS& ask) {
  const auto task = Find(room, int(ask.taskid));
  if (!task || task->status != ETaskStatus_waitReward) return Refuse(room);
  Pay(room, *task);
  BeginNext(room, *task);
}

static bool AddActivity(Room& room, const StdItem_Stuff&, std::uint32_t count) {
  auto& activity = room.Kept(SM_LIVENESS);
  activity.Liveness += count;
  room.Send(SM_LIVENESS, activity);
  // Passes the day's total, not the gain: with 30 points and 20 new ones it is 50. The total is
  // stored first because this call leads back into Count.
  Did(room, Goal::ACTIVITY, activity.Liveness);
  return true;
}
const Goods kActivityItems{kActivityPoints, AddActivity};

static void OpenChest(Room& room, const TCM_LIVENESS_REWARD& ask) {
  auto& activity = room.Kept(SM_LIVENESS);
  const auto chest = GetMetaData<StdLiveness>(int(ask.id));
  // RewardFlag has one bit for each chest. For index 2 it is shifted by two and its lowest bit
  // tested: 5, binary 101, means that this chest was opened.
  if (!chest || int(activity.Liveness) < chest->need_liveness || activity.RewardFlag >> chest->index & 1)
    return Refuse(room);
  // Marked before the prize is given, so a repeated request finds it open. Index 2 adds 4.
  activity.RewardFlag |= 1u << chest->index;
  room.Send(SM_LIVENESS, activity);
  GiveAll(room, chest, "rewardid", "rewardnum");
}

static void TellAll(Room& room) {
  auto& tasks = TasksOf(room);
  for (const TTaskInfo& task : NewTasks(room)) tasks.push_back(task);   // the rules may have more since
  // Parents and the hint are settled before the list goes out, so that it shows their final
  // status.
  CompleteParents(room);
  ChooseHint(room);
  room.Tell(SM_LIST);
  for (const auto& task : TasksOf(room))   // clients take them one by one only
    if (const auto row = GetMetaData<StdTask>(int(task->taskid)); row && row->taskType == kActivity)
      room.Send(SM_APPEND, {.Task = task});
  room.Tell(SM_LIVENESS);
  // Comes last, so the client has the list before it hears that hints in it are finished.
  PayHints(room);
}
// Of a day that is over: what his tasks pay, and the chests that they lead to.
static PlacePrizes Unclaimed(Room& room) {
  PlacePrizes left;
  const std::string forHisLevel = PrizeForHisLevel(room);
  for (const auto& task : TasksOf(room)) {
    const auto row = GetMetaData<StdTask>(int(task->taskid));
    if (!row || row->resetCycle != kDaily || task->status != ETaskStatus_waitReward) continue;
    AddTo(left, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
    AddTo(left, ItemsIn(row, (forHisLevel + "{0}").c_str(), (forHisLevel + "Num{0}").c_str()));
  }
  // A copy: the points added below only serve to find the chests and don't reach the kept record.
  auto activity = room.Kept(SM_LIVENESS);
  // Activity points aren't sent as items but counted for the chests. With 80 points and an
  // unclaimed task worth 20, a chest that needs 100 is paid, too.
  std::erase_if(left, [&](const auto& prize) {
    const bool isActivity = GetMetaData<StdItem_Stuff>(int(prize.first))->item_type == kActivityPoints;
    if (isActivity) activity.Liveness += prize.second;
    return isActivity;
  });
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const int rank = role ? int(role->MilitaryRank) : 1;
  // Needs the points from above, so it must follow them. Opened chests and those for other ranks
  // are left out.
  for (const auto& chest : EveryRow<StdLiveness>())
    if (chest->military_rank_min <= rank && rank <= chest->military_rank_max &&
        chest->need_liveness <= int(activity.Liveness) && !(activity.RewardFlag >> chest->index & 1))
      AddTo(left, ItemsIn(chest, "rewardid{0}", "rewardnum{0}"));
  return left;
}
static void Renew(Room& room) {
  // Must come first: the steps below wipe the statuses and points from which the unclaimed prizes
  // are found.
  SendAfter(room, Unclaimed(room));
  for (const auto& task : TasksOf(room))
    if (const auto row = GetMetaData<StdTask>(int(task->taskid)); row && row->resetCycle == kDaily)
      *task = Begun(room, *row);
  room.Kept(SM_LIVENESS) = {};
  TellAll(room);
}

static void BeginAnew(Room& room, std::uint32_t activity) {   // its trials, with all their parts
  const auto restart = [&](int id) {
    const auto task = id > 0 ? Find(room, id) : nullptr;
    const auto row = task ? GetMetaData<StdTask>(id) : Row<StdTask>();
    if (!row) return;
    // Only a prize that was earned but not claimed is sent; restarting the task would lose it.
    if (task->status == ETaskStatus_waitReward)
      SendAfter(room, Summed(ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}")));
    *task = Begun(room, *row);
  };
  for (const auto& trial : RowsWhere(&StdTask::promotionID, int(activity))) {
    // The parts restart along with their trial. If they stayed finished, CompleteParents in
    // TellAll would complete the new trial right away.
    for (int n = 2; n <= 10; ++n) restart(NumberedColumn(trial, "ConditionP", n));
    restart(trial->protoID);
  }
  TellAll(room);
}
const Rounds kTrialRounds{BeginAnew};

const Answers kTasks{
    {CM_LIST, TellAll}, {CM_NEW_PLAYER, TellAll}, {CM_REWARDS, Reward}, {CM_LIVENESS_REWARD, OpenChest}};
const Events kMornings{{EachMorning, Renew}};
}

void standin::CountAchievements(Room& room) {
  using namespace tasks;
  for (const auto& task : Copied(room))
    if (const auto row = GetMetaData<StdTask>(int(task->taskid));
        row && row->taskType == kAchievement && IsOpen(*row, *task))
      Advance(room, *row, *task, 0);
}
