// Every third battle each captain has a task of his own. The report pays it.
#include "core/lookups/report_fields.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_CLIENT_ARENA_RANDOM_TASK;

namespace standin {
const NumberName kTaskTurns{"battles for a random task"};

namespace {
// One kind of task and a captain's progress in it. The table below fills only the first three
// fields; the rest start afresh with each copy.
struct RandomTask {
  int id = 0, line = 0, needed = 0;   // StdRandomWarshipTaskTask; EReportFieldID
  int done = 0;
  bool isKnown = false;   // to its captain: he is back
};
constexpr RandomTask kAll[] = {
    {1, EReportField_AtkKill, 1},   {2, EReportField_GetFlag, 1},  {3, EReportField_ArtilleryHit, 30},
    {4, EReportField_Assist, 2},    {5, EReportField_AddHP, 5000}, {6, EReportField_Lighting, 3},
    {7, EReportField_AtkKill, 2},   {8, EReportField_GetFlag, 2},  {9, EReportField_AtkOut, 30000},
    {12, EReportField_BuffFire, 3}, {14, EReportField_AtkKill, 3}, {15, EReportField_AtkOut, 80000},
    {20, EReportField_Assist, 5},
};

// Prepare deals out the tasks, EachSecond compares them with the ship's deeds, and TellState shows
// them to a captain who joins or comes back. Only captains with a task have an entry in mTasks.
class RandomTasks : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  std::map<std::uint32_t, RandomTask> mTasks;   // by captain's ship
};
const Joins<RandomTasks> kRandomTasks;
}

void RandomTasks::Prepare() {
  using namespace PROTO_BATTLE_MANAGER;
  // These checks come before the counting, so battles of other kinds don't bring the next task
  // nearer.
  const std::uint32_t kind = mBattle.wishes.kind;   // others' reports, such as of rooms, pay nothing
  if (kind != EMatch_Type_Common_Match && kind != EMatch_Type_Ladder_Match) return;
  if (mBattle.IsMission() || mBattle.wishes.mode != WARSHIP::emBattleType_Die) return;
  // A captain without a home is passed over before anything is counted. For the others the 3rd,
  // 6th and 9th battle bring a task.
  for (const SeaCaptain& captain : mBattle.Captains())
    if (captain.home && ++Room(*captain.home).Number(kTaskTurns) % 3 == 0) {
      const RandomTask& task = mTasks[captain.index] = kAll[mSea.random() % std::size(kAll)];
      mBattle.CaptainOf(captain.index)->task = task.id;
    }
}
void RandomTasks::TellState(const SeaCaptain& captain) {
  const auto found = mTasks.find(captain.index);
  if (found == mTasks.end()) return;
  RandomTask& task = found->second;
  const auto id = std::uint32_t(task.id);
  const List<Ref<RANDOM_TASK_INFO>> info{RANDOM_TASK_INFO{.id = 1, .value = std::uint32_t(task.needed), .show = 1}};
  // The first call marks the task as known and sends it fresh. Later calls find the mark and go on
  // to send the progress as well.
  if (!std::exchange(task.isKnown, true))
    return mBattle.TellOne(captain, SM_RANDOM_TASK_INIT, {.task_id = id, .task_info = info});
  const TSM_RANDOM_TASK_UPDATE done{.condition_id = 1, .condition_value = std::uint32_t(task.done)};
  mBattle.TellOne(captain, SM_RANDOM_TASK_RELOGION, {.task_id = id, .condition_info = {done}, .task_info = info});
}
void RandomTasks::EachSecond() {
  for (auto& [index, task] : mTasks) {
    Ship& ship = *mSea.Find(index);
    // Capped, so that 34 hits of 30 needed show as 30 and the test for completion can be an
    // equality.
    const int done = std::min(ship.deeds[task.line], task.needed);
    // Stores the new count and compares the old one in one step, so a captain hears only of
    // changes.
    if (std::exchange(task.done, done) == done) continue;
    SeaCaptain& captain = *mBattle.CaptainOf(index);
    // Once true it stays true for the battle.
    captain.hasDoneTask |= done == task.needed;
    mBattle.TellOne(captain, SM_RANDOM_TASK_UPDATE, {.condition_id = 1, .condition_value = std::uint32_t(done)});
  }
}
}
