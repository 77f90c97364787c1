// Asks for the tasks of the home port, and does what a click on one says.
#pragma once
#include "data/global/port/building_tasks.h"

namespace PROTO_NAVALPORT_TASK {
struct TTask;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<BuildingTaskData>(): all tasks came, or today's limits.
inline Notification<> OnDelegateReceiveBuildingTask_TaskList, OnReceiveServerBuildingLevelLimetedUpdate;

void SendToGetBuildingTaskReward(const std::string& task);         // by its taskid
void SendGetTaskList();                                            // unless some are known
void OnClickMainBuildingTaskCell(const BuildingTaskTTask& data);   // takes its reward, or goes where it can be done
void BuildingTaskGoWindow(int buildingGuide);
void BuildingTaskGoWindow(const PROTO_NAVALPORT_TASK::TTask& data);
}
