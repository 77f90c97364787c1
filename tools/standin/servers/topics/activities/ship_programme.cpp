// What single ships have to do, the merit that it earns them, boxes for merit, and how captains compare theirs.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "tables/StdTaskManage.h"
#include "tables/StdTaskWarshipMeritReward.h"
#include "tables/StdTaskWarshipRankReward.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lasting.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::ship_programme {
using namespace PROTO_WARSHIPTASK;

// Count turns Running into Done and Reward turns Done into Rewarded. The successor in a chain
// waits for Rewarded, so a finished task whose reward wasn't collected still holds it back.
enum : std::uint32_t { Running, Done, Rewarded };
constexpr int kTwoGoals = 1000, kAll = 1;   // completeCondition, relation

static void RefuseTask(Room& room, std::uint32_t error) { room.Send(SM_WARSHIPTASK_ERROR, {.error = error}); }
static Row<StdTaskManage> RulesOf(const Task& task) { return GetMetaData<StdTaskManage>(int(task.taskstdid)); }

// Adds the tasks of ships that have none yet and returns the kept list itself, so a change to a
// task stays. Ships of Rank 0 are passed over until their rank rises.
static auto& TasksOf(Room& room) {   // of all his ships; the successor of a task may stand before it
  auto& tasks = room.Kept(SM_WARSHIPTASK_TASKLIST).tasklist;
  const auto rows = RowsWhere(&StdTaskManage::src, PROTO_TASKMANAGE::Src_WarshipTask);
  for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships) {
    if (ship->Rank == 0 || FindBy(tasks, &Task::warshipid, ship->StdWarshipID)) continue;
    // A row without a predecessor joins if it names this ship, any other if its predecessor has
    // already joined. So the table must list a predecessor before its successor. Rows 11, 12
    // (needs 11) and 13 (needs 12) give the chain 11, 12, 13, which the loop below stores as 13,
    // 12, 11.
    List<int> chain;
    for (const auto& row : rows)   // rows of a chain name the one before
      if (row->needTesk ? chain.Contains(row->needTesk) : row->WarShipID == int(ship->StdWarshipID))
        chain.push_back(row->protoID);
    for (auto id = chain.rbegin(); id != chain.rend(); ++id)
      tasks.push_back(
          Task{.taskid = Format("ship-{0}", *id), .taskstdid = std::uint32_t(*id), .warshipid = ship->StdWarshipID});
  }
  return tasks;
}
static void TellTasks(Room& room) {
  // Fills in the tasks of new ships before the list is told between its begin and end messages.
  TasksOf(room);
  room.Send(SM_WARSHIPTASK_BEGIN);
  room.Tell(SM_WARSHIPTASK_TASKLIST);
  room.Send(SM_WARSHIPTASK_END);
}
static TSM_WARSHIPTASK_WARSHIPINFO& InfoOf(Room& room, std::uint32_t ship) {
  // Merit, boxes and care are kept by ship in a room named after the role: role "7" has them in "7
  // programme". TellInfo then sends them to the captain's own room.
  auto& info = room.To(room.role + " programme").Kept(SM_WARSHIPTASK_WARSHIPINFO, ship);
  info.warshipid = ship;
  return info;
}
static void TellInfo(Room& room, const TCM_WARSHIPTASK_REQUESTTASK& ask) {
  if (!WarshipOf(room, ask.warshipid)) return RefuseTask(room, PROTO_ERROR::eError_Task_CannotGetReward);
  room.Send(SM_WARSHIPTASK_WARSHIPINFO, InfoOf(room, ask.warshipid));
}
static void Tell(Room& room, const Task& task) {
  room.Send(PROTO_TASKMANAGE::SM_UPDATE, {.taskid = task.taskid,
                                          .taskstdid = task.taskstdid,
                                          .status = std::uint32_t(task.status),
                                          .progress = task.progress1,
                                          .src = PROTO_TASKMANAGE::Src_WarshipTask,
                                          .progress2 = task.progress2});
}

static bool HasBegun(Room& room, const StdTaskManage& row) {
  const auto before = row.needTesk ? FindBy(TasksOf(room), &Task::taskstdid, std::uint32_t(row.needTesk)) : nullptr;
  // A task without a predecessor has begun at once. If one is named but isn't in the list, the
  // task hasn't begun.
  return !row.needTesk || (before && before->status == Rewarded);
}
static void Count(Room& room, Goal goal, std::uint32_t count) {   // for the ship that he sails
  const auto ship =
      FindBy(room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships, &PROTO_WARSHIP::TWarshipData::Equiped, 1u);
  if (!ship) return;
  // HasBegun calls TasksOf again inside this loop. That adds nothing, since this call has just
  // filled the list; growing it halfway could upset the iteration.
  for (const auto& task : TasksOf(room)) {
    if (task->warshipid != ship->StdWarshipID || task->status != Running) continue;
    const auto row = RulesOf(*task);
    if (!HasBegun(room, *row)) continue;
    const auto before = std::pair(task->progress1, task->progress2);
    const bool isTwo = row->completeCondition == kTwoGoals;
    // With two goals the first is in ConditionP3 and needs ConditionP2, the second is in
    // ConditionP6 and needs ConditionP5. A single goal is completeCondition itself and needs
    // ConditionP1.
    const int first = isTwo ? row->ConditionP3 : row->completeCondition,
              needed1 = isTwo ? row->ConditionP2 : row->ConditionP1;
    if (first == int(goal)) task->progress1 = CountOn(goal, task->progress1, count, std::uint32_t(needed1));
    if (isTwo && row->ConditionP6 == int(goal))
      task->progress2 = CountOn(goal, task->progress2, count, std::uint32_t(row->ConditionP5));
    const bool isFirst = int(task->progress1) >= needed1, isSecond = int(task->progress2) >= row->ConditionP5;
    // With one goal only the first counts. With two, kAll asks for both and any other relation for
    // either: at 3 of 3 and 2 of 5 the task stays Running under kAll and is Done otherwise. The
    // status is set before Tell, so the update carries it.
    if (!isTwo ? isFirst : row->relation == kAll ? isFirst && isSecond : isFirst || isSecond) task->status = Done;
    if (before != std::pair(task->progress1, task->progress2)) Tell(room, *task);
  }
}
const Deeds kShipDeeds{Count};

// Rankings of each ship: by what she has earned this week, which pays, and by all of it.
constexpr std::uint32_t kOfWeek = 100'000, kOfAll = 200'000;   // and her number: the type of the ranking
// Filled when a ship's weekly contest is over and read by TellRanking, which shows the name beside
// the current ranking.
struct LastWeek {
  std::map<std::uint32_t, std::string> first;   // by ship
};
KEPT_FIELDS(LastWeek, first)
const Lasting<LastWeek> kLastWeek{"ship-programme"};
// Each row makes two contests for its ship: ship 37 gets types 100037 and 200037. Ship numbers
// must stay below 100,000, or a weekly type would run into the types of the other ranking.
const Contests kMerit{[] {
  List<Contest> all;
  for (const auto& row : EveryRow<StdTaskWarshipRankReward>()) {
    const auto ship = std::uint32_t(row->WarshipID);
    // Searches ten numbered columns for the place, so a place named in several of them gets
    // several items, and one named in none gets nothing. If an item repeats for a place, the later
    // number replaces the earlier.
    const auto prizes = [=](std::uint32_t place) {
      PlacePrizes items;
      for (int n = 1; n <= 10; ++n)
        if (NumberedColumn(row, "Rank", n) == int(place))
          items[std::uint32_t(NumberedColumn(row, "ItemId", n))] = std::uint32_t(NumberedColumn(row, "ItemNum", n));
      return items;
    };
    // Captures the ship by value, because it is called when a week ends, long after this loop has
    // gone.
    const auto remember = [=](Room& room) {
      room.State<LastWeek>().first[ship] = RowAt(room, kOfWeek + ship, 1).role_name;
    };
    all.push_back(
        {.type = kOfWeek + ship, .best = 600, .end = EndOfWeek, .prizes = prizes, .letter = 46, .whenOver = remember});
    // The value is the ship's whole merit as kept by InfoOf, not a sum of points. The weekly
    // contest instead gets its points from AddMerit.
    all.push_back({.type = kOfAll + ship,
                   .deed = [=](Room& room, std::uint32_t) { return std::uint64_t(InfoOf(room, ship).merit); },
                   .best = 2400});
  }
  return all;
}};
static void AddMerit(Room& room, std::uint32_t ship, std::uint32_t merit) {
  InfoOf(room, ship).merit += merit;
  // Merit counts for the ship even if she has no ranking; the weekly points need a contest to go
  // to.
  if (FindContest(kOfWeek + ship)) AddPoints(room, kOfWeek + ship, merit);
  TellInfo(room, {ship});
}

static void Reward(Room& room, const TCM_WARSHIPTASK_REWARD& ask) {
  const auto task = FindBy(TasksOf(room), &Task::taskid, ask.taskid);
  if (!task || task->warshipid != ask.warshipid || task->status != Done)
    return RefuseTask(room, PROTO_ERROR::eError_Task_CannotGetReward);
  // Set before anything is given, so asking again is refused. It also opens the next task of the
  // chain to Count.
  task->status = Rewarded;
  const auto row = RulesOf(*task);
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  AddMerit(room, ask.warshipid, std::uint32_t(row->unWarshipMerit));
  Tell(room, *task);
  // The ship becomes elite with her last reward: one task of hers that isn't Rewarded ends the
  // method here.
  for (const auto& other : TasksOf(room))
    if (other->warshipid == ask.warshipid && other->status != Rewarded) return;
  WarshipOf(room, ask.warshipid)->Elitewarship = 1;   // she has done it all
  room.Send(SM_WARSHIPTASK_ELITEWARSHIP, {.warshipid = ask.warshipid, .elite = 1});
}
static void OpenBox(Room& room, const TCM_WARSHIPTASK_TREASUREBOX& ask) {
  auto& info = InfoOf(room, ask.warshipid);
  const auto row = FindMetaData<StdTaskWarshipMeritReward>(int(ask.warshipid));
  // A ship without a row needs 0, which the check below refuses, as it does a box whose column is
  // below 1.
  const int needed = row ? NumberedColumn(row, "unMeritValue", int(ask.boxid)) : 0;
  // Boxes open strictly in order: after box 2 only box 3 is accepted. Merit isn't spent on them,
  // so each threshold is compared with the ship's whole merit.
  if (needed < 1 || ask.boxid != info.meritboxindex + 1 || int(info.merit) < needed)
    return RefuseTask(room, PROTO_ERROR::eError_Task_CannotGetReward);
  ++info.meritboxindex;
  Give(room, std::uint32_t(NumberedColumn(row, "unReward", int(ask.boxid))), 1);
  TellInfo(room, {ask.warshipid});
}
static void Care(Room& room, const TCM_WARSHIPTASK_MAINTENANCE& ask) {
  auto& info = InfoOf(room, ask.warshipid);
  const auto row = FindMetaData<StdTaskWarshipMeritReward>(int(ask.warshipid));
  if (!row || !WarshipOf(room, ask.warshipid) || int(info.maintenancecount) >= row->Curing)
    return RefuseTask(room, PROTO_ERROR::eError_Task_CannotGetReward);
  // If the payment fails, neither the count nor the merit changes.
  if (!Pay(room, std::uint32_t(row->money_type), std::uint32_t(row->CuringSpend))) return;
  // Raised before AddMerit, which ends by sending the ship's info, so that the message shows the
  // new count.
  ++info.maintenancecount;
  AddMerit(room, ask.warshipid, std::uint32_t(row->AddMerit));
}

static Rank RankAt(Room& room, std::uint32_t ship, std::uint32_t type, std::uint32_t place) {
  const auto row = RowAt(room, type + ship, place);
  const auto merit = std::uint32_t(row.value1);
  const auto stranger = FindStranger(row.role_id);
  // The level comes from the stranger's own record if the role is one, otherwise from the profile
  // in that captain's room.
  return {.rank = place,
          .name = row.role_name,
          .merit = merit,
          .meritnewlyadded = merit,
          .svrname = row.values[1],
          .vip = stranger ? stranger->vip_level : ProfileOf(room.To(row.role_id)).VipLevel};
}
static void TellRanking(Room& room, const TCM_WARSHIPTASK_REQUESTRANK& ask) {
  constexpr std::uint32_t kRows = 12;
  // A ranktype of 1 asks for the ranking of all merit; any other value gets the weekly one.
  const std::uint32_t type = ask.ranktype == 1 ? kOfAll : kOfWeek;
  if (!FindContest(type + ask.warshipid)) return RefuseTask(room, PROTO_ERROR::eError_Task_CannotGetReward);
  TSM_WARSHIPTASK_RANKLIST answer{.ranktype = ask.ranktype,
                                  .own = RankAt(room, ask.warshipid, type, PlaceIn(room, type + ask.warshipid)),
                                  .lastweekfirstname = room.State<LastWeek>().first[ask.warshipid],
                                  .refreshremainingtime = std::uint32_t(EndOfWeek(room))};
  // Twelve places are asked for and sent, however many captains are ranked.
  for (std::uint32_t place = 1; place <= kRows; ++place)
    answer.ranklist.push_back(RankAt(room, ask.warshipid, type, place));
  room.Send(SM_WARSHIPTASK_RANKLIST, answer);
}

const Answers kShipProgramme{{CM_WARSHIPTASK_REQUESTTASK, TellInfo},    {CM_WARSHIPTASK_REWARD, Reward},
                             {CM_WARSHIPTASK_TREASUREBOX, OpenBox},     {CM_WARSHIPTASK_MAINTENANCE, Care},
                             {CM_WARSHIPTASK_REQUESTRANK, TellRanking}, {CM_WARSHIPTASK_TASKLIST, TellTasks}};
// Login goes through the same path as a request for the list, so ships gained since then get their
// tasks here too.
const Events kAtLogin{{EachLogin, TellTasks}};
}
