// The day's challenges: three for everybody, three for those of rank or with a card. Some may be changed for others,
// at first for free.
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/WARSHIP.h"
#include "tables/StdDayTask.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::special_tasks {
using namespace PROTO_SPECIALTASK;

// Draws the day's challenges from a table, counts the captain's deeds towards them and pays them
// out. Renew fills the places each morning, and Begin does so at a login that finds the list
// empty. From then on Count moves a task from Open to Done, and Reward moves it to Rewarded.
// Change puts another task in the place of an open one while the day's changes last. The list in
// the room's records is shared by all of these.
enum : std::uint32_t { Open, Done, Rewarded };
struct Place {
  int kind, limit;   // TaskType, and a row of StdDayRestrict
};
// A task remembers its index here as taskidx, and Change draws again by it, so the order must fit
// the tasks already in the list.
constexpr Place kPlaces[] = {{1, 1}, {1, 2}, {1, 3}, {3, 4}, {3, 5}, {3, 10}};

const NumberName kChallengesMade{"challenges"};
static stSpecialTask Drawn(Room& room, int place) {   // none that is there already; high levels are rare
  const auto& [kind, limit] = kPlaces[place];
  // Compares what has to be done, not the row: two tasks with the same condition never stand side
  // by side. The task being changed is still in the list, so its successor asks for something
  // else.
  const auto isThere = [&](const StdDayTask& row) {
    return std::ranges::any_of(room.Kept(SM_SPECIALTASK_LIST).list, [&](auto& task) {
      const auto known = GetMetaData<StdDayTask>(int(task->stdid));
      return known && known->completeCondition == row.completeCondition;
    });
  };
  constexpr std::uint32_t kSeasoned = 12;   // military rank: up to there a few battles must do
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const bool isNew = role && role->MilitaryRank < kSeasoned;
  const auto rows = RowsWhere<StdDayTask>(
      [&](const StdDayTask& row) { return row.TaskType == kind && !isThere(row) && (!isNew || row.level == 1); });
  std::vector<double> weights;
  // The chance falls with the level: rows of level 1, 2 and 4 weigh 1, 0.5 and 0.25, so the first
  // is drawn four times as often as the last.
  for (const auto& row : rows) weights.push_back(1.0 / row->level);
  // Without this, a distribution over no weights would yield 0, an index that an empty list
  // doesn't have. Callers know the empty result by its stdid of 0.
  if (rows.empty()) return {};
  const auto& row = rows[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(gChance)];
  // The running number makes the id new with each draw, such as challenge-2-17, so a changed task
  // can't be mistaken for the one before it.
  return {.id = Format("challenge-{0}-{1}", place, ++room.Number(kChallengesMade)),
          .stdid = std::uint32_t(row->protoID),
          .stdTaskRestrictId = std::uint32_t(limit),
          .taskidx = std::uint32_t(place)};
}

static void TellAll(Room& room) {
  room.Tell(SM_SPECIALTASK_REFRESH_INFO);
  room.Tell(SM_SPECIALTASK_LIST);
}
static void Renew(Room& room) {
  auto& tasks = room.Kept(SM_SPECIALTASK_LIST).list;
  // Tasks done but not claimed are paid now, since clearing the list forgets them.
  PlacePrizes left;
  for (const auto& task : tasks)
    if (const auto row = task->status == Done ? FindMetaData<StdDayTask>(int(task->stdid)) : Row<StdDayTask>())
      AddTo(left, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
  SendAfter(room, left);
  // Must come before the draws, or yesterday's conditions would be barred today. New tasks are
  // added one at a time so that each draw sees those before it.
  tasks.clear();
  for (int place = 0; place < int(std::size(kPlaces)); ++place)
    if (const stSpecialTask task = Drawn(room, place); task.stdid) tasks.push_back(task);
  // Five changes a day, of which the first two are free: the other three cost 20 diamonds each, 60
  // in all.
  room.Kept(SM_SPECIALTASK_REFRESH_INFO) = {.freerefreshtotalnum = 2,
                                            .freerefreshsurplusnum = 2,
                                            .paymentrefreshtype = WARSHIP::ECurrencyType_Diamond,
                                            .paymentrefresh = 20,
                                            .refreshtotalnummax = 5,
                                            .refreshsurplusnum = 5};
  TellAll(room);
}
static void Begin(Room& room) {   // a new captain needn't wait for the morning; nobody asks for the list
  room.Kept(SM_SPECIALTASK_LIST).list.empty() ? Renew(room) : TellAll(room);
}

static Ref<stSpecialTask> Find(Room& room, const Text& id) {
  for (const auto& task : room.Kept(SM_SPECIALTASK_LIST).list)
    if (task->id == id) return task;
  return nullptr;
}
static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& task : room.Kept(SM_SPECIALTASK_LIST).list) {
    const auto row = GetMetaData<StdDayTask>(int(task->stdid));
    if (!row || row->completeCondition != int(goal) || task->status != Open) continue;
    const auto needed = std::uint32_t(row->ConditionP1);
    task->param1 = CountOn(goal, task->param1, count, needed);
    // The test for equality relies on CountOn stopping at needed. Once Done, a task is passed over
    // by later deeds.
    if (task->param1 == needed) task->status = Done;
    room.Send(SM_SPECIALTASK_UPDATE, {.oldid = task->id, .newtask = task});
  }
}
const Deeds kChallenges{Count};

static void Refuse(Room& room) { room.Send(SM_SPECIALTASK_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward}); }

static void Change(Room& room, const TCM_SPECIALTASK_REFRESH& ask) {
  auto& info = room.Kept(SM_SPECIALTASK_REFRESH_INFO);
  const auto task = Find(room, ask.id);
  if (!task || task->status != Open || !info.refreshsurplusnum) return Refuse(room);
  // Drawn before anything is paid, so he isn't charged when no other task fits the place.
  const stSpecialTask next = Drawn(room, int(task->taskidx));
  if (!next.stdid) return Refuse(room);
  if (info.freerefreshsurplusnum)
    --info.freerefreshsurplusnum;
  else if (!Pay(room, info.paymentrefreshtype, info.paymentrefresh))
    return;
  // Free and paid changes both use up the day's total; only the free ones lower the other counter,
  // too.
  --info.refreshsurplusnum;
  *task = next;
  // The task now has its new id, so the old one must come from the request for the client to find
  // what to replace.
  room.Send(SM_SPECIALTASK_UPDATE, {.oldid = ask.id, .newtask = task});
  room.Send(SM_SPECIALTASK_REFRESH_INFO, info);
}
static void Reward(Room& room, const TCM_SPECIALTASK_GETAWARD& ask) {
  const auto task = Find(room, ask.id);
  if (!task || task->status != Done) return Refuse(room);
  // Set before the prize is given: a second request is refused, and Renew no longer counts the
  // task as unclaimed.
  task->status = Rewarded;
  room.Send(SM_SPECIALTASK_UPDATE, {.oldid = task->id, .newtask = task});
  GiveAll(room, GetMetaData<StdDayTask>(int(task->stdid)), "unLvReward", "unLvRewardNum");
  Did(room, Goal::CHALLENGES);
}

const Answers kSpecialTasks{{CM_SPECIALTASK_REFRESH, Change}, {CM_SPECIALTASK_GETAWARD, Reward}};
const Events kMornings{{EachMorning, Renew}, {EachLogin, Begin}};
}
