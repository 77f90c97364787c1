// Walks along the chain.
#include "data/global/activities/main_tasks.h"

#include "data/global/activities/beginners.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_TASKMANAGE;

// Looks up the server's record for a task of the main line and derives the player's place on the
// chain from such records. Chain sorts the stops by order, and WhereIs and NextPrize rely on that
// order. A task without a record is Unknown, which stops the walk unless it can be stepped over or
// is a chapter that is due.
static Ref<TaskInfo> InfoOf(int id) { return ValueAt(Datas<NoviceGuidance>().MainlineGuidance, std::uint32_t(id)); }

auto MainTasks::Chain() -> List<Stop> { return SortedBy(&StdTaskMainLine::order, EveryRow<StdTaskMainLine>()); }

auto MainTasks::StateOf(const StdTaskMainLine& node) -> State {
  const auto info = InfoOf(node.taskId);
  if (!info) return State::Unknown;
  if (info->status == ETaskStatus_runing) return info->isskip ? State::Skipped : State::Running;
  // Whatever is neither running nor complete counts as Rewarded.
  return info->status == ETaskStatus_complete ? State::Complete : State::Rewarded;
}
std::uint32_t MainTasks::ProgressOf(const StdTaskMainLine& node) {
  const auto info = InfoOf(node.taskId);
  const auto task = GetMetaData<StdTaskManage>(node.taskId);
  // Once the task is no longer running, its target stands in for the last progress reported.
  if (info && task && info->status != ETaskStatus_runing) return std::uint32_t(task->ConditionP1);
  return info ? info->progress : 0;
}
bool MainTasks::IsSkipped(const StdTaskMainLine& node) {
  const auto info = InfoOf(node.taskId);
  return info && info->isskip;
}

// A chapter becomes due when the last task before it was rewarded.
static bool IsDue(const StdTaskMainLine& node, const StdTaskManage& task) {
  // Taskgroup is read as the id of the task before the chapter.
  const auto before = InfoOf(task.Taskgroup);
  return node.missionsType == MainTasks::Chapter && before && before->status == ETaskStatus_getaward;
}

auto MainTasks::WhereIs(const List<Stop>& chain) -> Place {
  Place place;
  for (const Stop& node : chain) {
    const State state = StateOf(*node);
    if (state == State::Unknown) {
      const auto task = FindMetaData<StdTaskManage>(node->taskId);
      if (!task || task->Taskgroup < 1) continue;
      if (!IsDue(*node, *task)) break;
      place.missing.push_back(std::uint32_t(node->taskId));
      continue;
    }
    place.current = node;
    // Comes before the reward, so a chapter ready to open becomes the current stop and not a
    // waiting prize. For Rewarded, Complete, Skipped, Running the current stop is the fourth and
    // the reward the second.
    if (state == State::Running || (state == State::Complete && node->missionsType == Chapter)) break;
    if (state == State::Complete && !place.reward) place.reward = node;
  }
  return place;
}

auto MainTasks::NextPrize(const List<Stop>& chain, int order) -> Stop {
  for (const Stop& node : chain)
    if (node->stress == 1 && node->order > order) return node;
  return Stop();
}
