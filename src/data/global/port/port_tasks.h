// Which tasks of the home port are open, and what its main screen shows of them.
#pragma once
#include "data/global/port/building_tasks.h"

inline namespace GlobalDatas {
enum BuildingTaskButtonEnum { e_LQ_Button, e_WWC_Button, e_QW_Button };   // take the reward, not complete, go there

void SortAndScreenAllTaskList(BuildingTaskData::BuildingTaskType type);          // after each change of that line
bool GetNeedTaskFinish(const BuildingTaskDataJH& taskData);                      // the task before it is over
Ref<BuildingTaskDataJH> GetMomTaskDataByID(const BuildingTaskTTask& taskData);   // the group that it belongs to
int GetBuildingZDLevel(int type);                                                // of a group of buildings

BuildingTaskButtonEnum GetTaskButtonState(const BuildingTaskTTask& task);
BuildingTaskButtonEnum GetTaskButtonState(const List<Ref<BuildingTaskTTask>>& tasks);
int GetGuidID(const BuildingTaskTTask& data);   // where it leads; 0: nowhere
int GetGuidID(const BuildingTaskDataJH& data);
}
