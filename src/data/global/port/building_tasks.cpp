// Where the port's tasks stand.
#include "data/global/port/building_tasks.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_TASKMANAGE;

// Joins each task to its row in the rules, weighs it for sorting, and derives from the groups
// which red points are lit and where the main line stands. SetTTaskData has to come before
// UpdateTTaskData, which writes into the task that was set. AutoSetNowZhuXianTask has to come
// before UpdateRedPointState, which reads the group it chose.
void BuildingTaskTTask::SetTTaskData(const Ref<PROTO_NAVALPORT_TASK::TTask>& task) {
  mTTaskData = task;
  mStdTaskData = GetMetaData<StdTaskManage>(task->taskstdid);
}
void BuildingTaskTTask::UpdateTTaskData(const TSM_UPDATE& data) {
  mTTaskData->status = data.status;
  mTTaskData->progress1 = data.progress;
  mTTaskData->progress2 = data.progress2;
}
// Shifting by a million makes three bands: a Weight of 50 gives -999950 when progress is full, 50
// while under way and 1000050 once the reward is taken. That status is tested first, because full
// progress alone would put the task in the front band.
int BuildingTaskTTask::GetWeight() const {
  constexpr int kAllOthers = 1000000;
  if (!mStdTaskData || !mTTaskData) return 0;
  if (mTTaskData->status == ETaskStatus_getaward) return mStdTaskData->Weight + kAllOthers;
  const bool isDone = int(mTTaskData->progress1) >= mStdTaskData->ConditionP1;
  return mStdTaskData->Weight - (isDone ? kAllOthers : 0);
}

static bool HasStatus(const Ref<BuildingTaskDataJH>& group, std::uint32_t status) {
  return group && group->MianTasks->TTaskData() && group->MianTasks->TTaskData()->status == status;
}
static bool AnyRewardWaits(const BuildingTaskData::Groups& groups) {
  for (const auto& [id, group] : groups)
    if (HasStatus(group, ETaskStatus_complete)) return true;
  return false;
}
void BuildingTaskData::UpdateRedPointState() {
  ZhiXianRedPoint = AnyRewardWaits(ZhiXianTaskList);
  MeiRiRedPoint = AnyRewardWaits(MeiRiTaskList);
  ZhuXianRedPoint = HasStatus(NowZhuXianTask, ETaskStatus_complete);
}
void BuildingTaskData::AutoSetNowZhuXianTask() {   // the first that isn't over, else the last
  NowZhuXianTask = nullptr;
  for (const auto& [id, group] : ZhuXianTaskList) {
    // Set before the test, so the last group remains if none matches; an empty list leaves null.
    NowZhuXianTask = group;
    if (HasStatus(group, ETaskStatus_complete) || HasStatus(group, ETaskStatus_runing)) return;
  }
}
int BuildingTaskData::GetBuildingLimitedLevelByID(int type) const {
  const auto limit =
      LevelLimited ? FindBy(LevelLimited->buildLevel, &PROTO_NAVALPORT_TASK::TBuildLevel::buildType, type) : nullptr;
  return limit ? limit->buildLevel : 1;
}

Dict<int, List<int>> GlobalDatas::DicBuildZuHe() {
  Dict<int, List<int>> groups;
  // Rows with a group below 1 belong to no group and are left out.
  for (const auto& row : EveryRow<StdNPBuildingFunction>())
    if (row->FunctionGroup >= 1) groups[row->FunctionGroup].push_back(row->FunctionID);
  return groups;
}
