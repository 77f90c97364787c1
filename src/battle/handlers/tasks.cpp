// A task that all players of a battle have, and how far they are.
#include "battle/handlers/units.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/match_records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "net/codec/handlers.h"
#include "tables/StdRandomWarshipTaskTask.h"
using namespace PROTO_CLIENT_ARENA_RANDOM_TASK;

inline namespace NetDataReceiver_Arena {
// Known means that the client's own table has a row for the task.
static bool IsKnown(std::uint32_t task) { return bool(FindMetaData<StdRandomWarshipTaskTask>(int(task))); }

// Looks through the conditions of the present task by their number. Null means that it has no such
// condition.
static Ref<RandomTaskConditionData> ConditionOf(std::uint32_t id) {
  for (const auto& condition : Datas<RandomTask>().BattleRandomTaskProgress)
    if (condition->TaskInfo->id == id) return condition;
  return nullptr;
}
// Replaces the old task entirely. An unknown id is still stored, but with no conditions.
static void SetTask(std::uint32_t id, const List<Ref<RANDOM_TASK_INFO>>& conditions) {
  RandomTask& task = Datas<RandomTask>();
  task.ClearBattleRandomTask();
  task.BattleRandomTaskId = id;
  for (const auto& info : conditions) {
    // ConditionOf also sees the conditions added in this loop, so if an id comes twice the first
    // one stays.
    if (!IsKnown(id) || ConditionOf(info->id)) continue;
    const auto condition = New<RandomTaskConditionData>();
    condition->TaskInfo = info;
    task.BattleRandomTaskProgress.push_back(condition);
  }
}
// Progress for a condition that isn't in the list is dropped.
static void SetProgress(const TSM_RANDOM_TASK_UPDATE& update) {
  if (const auto condition = ConditionOf(update.condition_id)) condition->ProgressValue = update.condition_value;
}

static void OnReceiveHandleRandomTaskInit(const TSM_RANDOM_TASK_INIT& msg) {
  SetTask(msg.task_id, msg.task_info);
  // The listeners get a copy of their own, as the message belongs to the caller.
  if (IsKnown(msg.task_id)) Tell(MsgCmd_BattleRandomTaskInit, New<TSM_RANDOM_TASK_INIT>(msg));
}
static void OnReceiveHandleRandomTaskUpdate(const TSM_RANDOM_TASK_UPDATE& msg) {
  SetProgress(msg);
  // Told even if no condition matched.
  Tell(MsgCmd_BattleRandomTaskUpdate, New<TSM_RANDOM_TASK_UPDATE>(msg));
}
static void OnReceiveHandleRandomTaskReLogion(const TSM_RANDOM_TASK_RELOGION& msg) {   // he was away for a moment
  // Leaves before SetTask, so an unknown task doesn't wipe the present one, as it would at the
  // start.
  if (!IsKnown(msg.task_id)) return;
  SetTask(msg.task_id, msg.task_info);
  // The conditions must be in place by now: SetProgress only fills those that SetTask has made.
  for (const auto& condition : msg.condition_info) SetProgress(*condition);
  Tell(MsgCmd_BattleRandomTaskReLogin, New<TSM_RANDOM_TASK_RELOGION>(msg));
}

const Handlers kRandomTasks{{SM_RANDOM_TASK_INIT, OnReceiveHandleRandomTaskInit},
                            {SM_RANDOM_TASK_UPDATE, OnReceiveHandleRandomTaskUpdate},
                            {SM_RANDOM_TASK_RELOGION, OnReceiveHandleRandomTaskReLogion}};
}
