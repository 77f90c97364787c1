// What bound friends do together: tasks whose rewards bring them closer, levels, and intimacy that partners give each
// other and spend in their shop.
#include "data/global/records.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/WARSHIP.h"
#include "tables/StdFriendshipTask.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_COMPANION;
using namespace PROTO_COMPANION_TASK;

namespace standin {
// Tasks
void PayTasksWith(Room& room, const Text& friendId) {
  // Gathers the rewards of all finished but unclaimed tasks with this friend and sends them
  // together. NewTasks needs this before it replaces the tasks.
  PlacePrizes left;
  const auto all = FindBy(room.Kept(SM_TASK_LIST).tasks, &TTaskInfo::friendid, friendId);
  // Without tasks for this friend the loop runs over an empty list. Otherwise it runs over a copy,
  // whose Refs still lead to the kept tasks, so the new status is stored.
  for (const auto& task : all ? all->tasks : List<Ref<TTaskUint>>()) {
    const auto row = FindMetaData<StdFriendshipTask>(int(task->taskid));
    if (!row || task->status != ETaskStatus_waitReward) continue;
    // Marked as finished, the task can't be paid again, neither here nor by RewardPartners.
    task->status = ETaskStatus_finish;
    AddTo(left, ItemsIn(row, "RewardID{0}", "RewardNum{0}"));
  }
  SendAfter(room, left);
}
void NewTasks(Room& room, const Bond& bond) {
  // The old tasks are replaced below, and rewards that still wait in them would be lost.
  PayTasksWith(room, bond.friendid);
  Ref<TTaskInfo> all = TTaskInfo{.friendid = bond.friendid};
  // A level without a row leaves the friend with an empty list of tasks. An id of 0 in the row
  // stands for no task and is skipped.
  if (const auto level = LevelOf(int(bond.unRelationType), int(bond.unLevel)))
    for (int id : GetPropertyList<std::int32_t>(level, "task"))
      if (const auto task = id ? FindMetaData<StdFriendshipTask>(id) : Row<StdFriendshipTask>())
        all->tasks.push_back(TTaskUint{.taskid = std::uint32_t(id),
                                       .status = ETaskStatus_running,
                                       .totalprogress = std::uint32_t(task->TaskCondition)});
  PutBy(room.Kept(SM_TASK_LIST).tasks, all, &TTaskInfo::friendid);
  room.Send(SM_TASK_UPDATE, {.tasks = all});
}
static void Tasks(Room& room) {
  // Tasks are made when the client first asks for them. Plain friends get none, and a bond that
  // already has an entry keeps its progress.
  for (const auto& bond : room.Kept(SM_COMPANION_LIST).companion_list)
    if (bond->unRelationType != ERelationShip_Friend &&
        !FindBy(room.Kept(SM_TASK_LIST).tasks, &TTaskInfo::friendid, bond->friendid))
      NewTasks(room, *bond);
  room.Send(SM_TASK_LIST, room.Kept(SM_TASK_LIST));
}
static int KindOf(Goal goal) {   // StdFriendshipTask.TaskType
  switch (goal) {
    case Goal::WINS: return 1;
    case Goal::TEAM_BATTLES: return 2;
    case Goal::GIFTS: return 3;
    case Goal::SINK: return 4;
    case Goal::ASSISTS: return 5;
    case Goal::LOGIN: return 6;
    case Goal::LADDER: return 7;
    case Goal::PORT_COLLECT: return 8;
    case Goal::DAMAGE: return 9;
    case Goal::MVP: return 10;
    default: return 0;
  }
}
// Adds a deed to the running tasks of its kind, with every bound friend at once. The client hears
// of each changed task separately.
static void CountTogether(Room& room, Goal goal, std::uint32_t count) {
  const int kind = KindOf(goal);
  for (const auto& all : room.Kept(SM_TASK_LIST).tasks)
    for (const auto& task : all->tasks) {
      const auto row = FindMetaData<StdFriendshipTask>(int(task->taskid));
      // KindOf gives 0 for goals that no task counts. Without the first test these would match a
      // row whose TaskType is 0.
      if (!kind || !row || row->TaskType != kind || task->status != ETaskStatus_running) continue;
      task->progress = CountOn(goal, task->progress, count, task->totalprogress);
      // A full task only waits here; the reward is paid when it is claimed or when new tasks
      // replace it.
      if (task->progress >= task->totalprogress) task->status = ETaskStatus_waitReward;
      room.Send(SM_TASK_STATUS, {.task = TTaskInfo{.friendid = all->friendid, .tasks = {task}}});
    }
}

// The purse holds the intimacy that can be spent, and unIntimacy repeats its amount.
// unTotalIntimacy isn't lowered by spending, so levels that were earned by it don't depend on what
// is left.
static void Gain(Room& room, Bond& bond, std::uint32_t intimacy) {
  Earn(room, WARSHIP::ECurrencyType_Intimacy, intimacy);
  bond.unIntimacy = AmountOf(room, WARSHIP::ECurrencyType_Intimacy);
  bond.unTotalIntimacy += intimacy;
}
// Raises the bond by at most one level per call, and tells the client how it stands in either
// case. At the highest level there is no next row, so nothing is raised.
void Grow(Room& room, Bond& bond) {
  const auto next = LevelOf(int(bond.unRelationType), int(bond.unLevel) + 1);
  const auto tasks = FindBy(room.Kept(SM_TASK_LIST).tasks, &TTaskInfo::friendid, bond.friendid);
  const auto he =
      FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, bond.friendid);
  // Comrades are measured by the friend list's unValue and must also have finished all their
  // tasks. Other bonds need only enough total intimacy.
  const bool isComrade = bond.unRelationType == ERelationShip_Battle;
  // No entry at all counts as not done, but an entry with an empty list counts as done.
  const bool isDone = tasks && !AnyOf(tasks->tasks, [](auto& task) { return task->status != ETaskStatus_finish; });
  const bool isClose = next && he &&
                       std::int64_t(isComrade ? he->unValue : bond.unTotalIntimacy) >=
                           (isComrade ? next->NeedFriendDegree : next->NeedIntimacy);
  if (!isClose || (isComrade && !isDone)) return room.Send(SM_COMPANION_UPDATE, {.companion = bond});
  ++bond.unLevel;
  room.Send(SM_COMPANION_UPDATE, {.companion = bond});
  // The level must be raised first, since NewTasks picks the tasks by it.
  NewTasks(room, bond);
}
static void RewardPartners(Room& room, const TCM_TASK_REWARDS& ask) {
  constexpr std::uint32_t kCloser = 70;
  const auto bond = BondWith(room, ask.roleid);
  const auto tasks = FindBy(room.Kept(SM_TASK_LIST).tasks, &TTaskInfo::friendid, ask.roleid);
  const auto task = tasks ? FindBy(tasks->tasks, &TTaskUint::taskid, ask.taskid) : nullptr;
  if (!bond || !task || task->status != ETaskStatus_waitReward)
    return room.Send(SM_TASK_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  // Set before anything is given, so that a repeated request is refused above.
  task->status = ETaskStatus_finish;
  GiveAll(room, GetMetaData<StdFriendshipTask>(int(ask.taskid)), "RewardID", "RewardNum");
  room.Send(SM_TASK_STATUS, {.task = TTaskInfo{.friendid = ask.roleid, .tasks = {task}}});
  room.Send(SM_TASK_REWARDS);
  // The gain grows with the level: at level 3 it is 210. Comrades get none, as their levels don't
  // depend on it.
  if (bond->unRelationType != ERelationShip_Battle) Gain(room, *bond, kCloser * bond->unLevel);
  // This comes last because it looks at both the finished task and the new total.
  Grow(room, *bond);
}

// Intimacy
void Log(Room& room, const LogUnit& entry) {
  // The entry goes into the captain's own log, and into the partner's if somebody plays him.
  const auto partner = PartnerOf(room);
  room.Kept(SM_COMPANION_LOG).logs.push_back(entry);
  if (partner && IsPlayed(room, partner->friendid))
    room.To(partner->friendid).Kept(SM_COMPANION_LOG).logs.push_back(entry);
}
static void GiveIntimacy(Room& room, const TCM_COMPANION_SEND_INTIMACY& ask) {
  const auto bond = PartnerOf(room);
  // Only the partner can receive, and no more than the bond shows. This also keeps the unsigned
  // subtraction below from wrapping.
  if (!bond || bond->friendid.Get() != ask.roleid.Get() || bond->unIntimacy < ask.value)
    return room.Send(SM_COMPANION_ERROR, {.error = PROTO_ERROR::eError_Companion_IntimacyNotDec});
  if (!Pay(room, WARSHIP::ECurrencyType_Intimacy, ask.value)) return;
  // Lowered along with the purse, so that CountMoney finds both equal and has nothing to report.
  bond->unIntimacy -= ask.value;
  Log(room, {.fromname = NameOf(room),
             .toname = bond->rolename,
             .record_time = std::uint64_t(room.time()),
             .unLogType = ELogType_SendIntimacy,
             .unParam1 = ask.value,
             .unParam2 = ask.szContent});
  room.Send(SM_COMPANION_SEND_INTIMACY, {.companion = bond});
  if (!IsPlayed(room, ask.roleid)) {   // half of it comes back
    // Of 101 that were given, 50 come back. They wait in unTempIntimacy until TakeIntimacy
    // collects them; only the message about them is delayed.
    bond->unTempIntimacy += ask.value / 2;
    return room.after(3, [=]() mutable { room.Send(SM_COMPANION_SEND_INTIMACY2, {.companion = bond}); });
  }
  Room other = room.To(ask.roleid);
  if (const auto same = BondWith(other, room.role)) {
    // The whole amount waits in the partner's own bond and enters his purse only when he takes it.
    same->unTempIntimacy += ask.value;
    other.Send(SM_COMPANION_SEND_INTIMACY2, {.companion = same});
  }
}
static void TakeIntimacy(Room& room, const TCM_COMPANION_RECV_INTIMACY& ask) {
  const auto bond = BondWith(room, ask.roleid);
  if (!bond || !bond->unTempIntimacy)
    return room.Send(SM_COMPANION_ERROR, {.error = PROTO_ERROR::eError_Companion_IntimacyNotAdd});
  // The exchange empties what waits while reading it, so a second request finds nothing and is
  // refused.
  Gain(room, *bond, std::exchange(bond->unTempIntimacy, 0));
  room.Send(SM_COMPANION_RECV_INTIMACY, {.companion = bond});
  Grow(room, *bond);
}
static void Logs(Room& room) { room.Send(SM_COMPANION_LOG, room.Kept(SM_COMPANION_LOG)); }

// What they spend in their shop is money like any other.
static void KeepIntimacy(Room& room) {
  // Brings the bond's first amount into the purse. Without it, CountMoney would overwrite the bond
  // with what the purse held before.
  if (const auto partner = PartnerOf(room)) Earn(room, WARSHIP::ECurrencyType_Intimacy, partner->unIntimacy);
}
static void CountMoney(Room& room) {
  if (!room.isThere()) return;
  const auto partner = PartnerOf(room);
  const std::uint32_t amount = AmountOf(room, WARSHIP::ECurrencyType_Intimacy);
  // This runs every second, so the client hears only when the amount has changed, for instance
  // after a purchase.
  if (!partner || partner->unIntimacy == amount) return;
  partner->unIntimacy = amount;
  room.Send(SM_COMPANION_UPDATE, {.companion = partner});
}

const Deeds kTogether{CountTogether};
const Events kIntimacy{{FirstLogin, KeepIntimacy}, {EachSecond, CountMoney}};
const Answers kPartners{{CM_TASK_LIST, Tasks},
                        {CM_TASK_REWARDS, RewardPartners},
                        {CM_COMPANION_SEND_INTIMACY, GiveIntimacy},
                        {CM_COMPANION_RECV_INTIMACY, TakeIntimacy},
                        {CM_COMPANION_LOG, Logs}};
}
