// The home port's tasks: a main line, branch lines and daily ones. Each group has a head, which counts, and children.
#pragma once
#include "data/global/store.h"

struct StdTaskManage;
namespace PROTO_NAVALPORT_TASK {
struct TSM_UPDATE_TODAY_LEVEL;
struct TTask;
}
namespace PROTO_TASKMANAGE {
struct TSM_UPDATE;
}

inline namespace GlobalDatas {
struct BuildingTaskTTask {
  const Ref<PROTO_NAVALPORT_TASK::TTask>& TTaskData() const { return mTTaskData; }
  void SetTTaskData(const Ref<PROTO_NAVALPORT_TASK::TTask>& task);   // finds its row too
  Row<StdTaskManage> StdTaskData() const { return mStdTaskData; }
  void UpdateTTaskData(const PROTO_TASKMANAGE::TSM_UPDATE& data);
  int GetWeight() const;   // ascending: rewards that wait, what is under way, what is over

 private:
  Ref<PROTO_NAVALPORT_TASK::TTask> mTTaskData;
  Row<StdTaskManage> mStdTaskData;
};
struct BuildingTaskDataJH {
  Ref<BuildingTaskTTask> MianTasks = BuildingTaskTTask{};   // the head
  List<Ref<BuildingTaskTTask>> ChildTasks;
};

struct BuildingTaskData : Facet {
  enum BuildingTaskType { e_AllTask, e_ZhuXianTask, e_ZhiXianTask, e_MeiRiTask };
  using Groups = Dict<int, Ref<BuildingTaskDataJH>>;   // by the head's taskstdid

  Groups ZhuXianTaskList;                          // main
  Groups ZhiXianTaskList, UnOpenZhiXianTaskList;   // branches
  Groups MeiRiTaskList, UnOpenMeiRiTaskList;       // daily
  Ref<BuildingTaskDataJH> NowZhuXianTask;          // where the main line stands
  List<Ref<BuildingTaskTTask>> MainWinTaskList;    // on the port's main screen
  Ref<PROTO_NAVALPORT_TASK::TSM_UPDATE_TODAY_LEVEL> LevelLimited;
  bool ZhuXianRedPoint = false, ZhiXianRedPoint = false, MeiRiRedPoint = false;   // a reward waits

  bool GetTaskRedPoint() const { return ZhuXianRedPoint || ZhiXianRedPoint || MeiRiRedPoint; }
  void UpdateRedPointState();
  void AutoSetNowZhuXianTask();
  int GetBuildingLimitedLevelByID(int id) const;   // today's limit for a type of building
};
Dict<int, List<int>> DicBuildZuHe();   // functions of buildings by their group
}
