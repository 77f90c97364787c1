// The player's tasks: the usual ones by their type, the special ones of the day, and those that guide a new player.
#pragma once
#include "data/global/store.h"

namespace PROTO_SPECIALTASK {
struct TSM_SPECIALTASK_REFRESH_INFO;
struct stSpecialTask;
}
namespace PROTO_TASK {
struct TSM_LIVENESS;
struct TTaskInfo;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}
struct StdLiveness;

inline namespace GlobalDatas {
enum ETaskType {
  ETaskType_Other,
  ETaskType_Everyday,
  ETaskType_Achievement,
  ETaskType_SevenDays,
  ETaskType_Activity,
  ETaskType_Guide
};

enum class Chest { Filling, Full, Taken };

struct Tasks : Facet {
  Dict<int, List<Ref<PROTO_TASK::TTaskInfo>>> MTaskInfos;   // by ETaskType; those of an activity by its promotionID
  Ref<PROTO_TASK::TSM_LIVENESS> MLiveness;                  // points for what was done today
  int TaskPromptingJumpId = 0;                              // where the offered task leads
  std::uint32_t LoginShowCount = 0;                         // how often a task was offered since the login

  List<Ref<PROTO_SPECIALTASK::stSpecialTask>> ListSpecialTask;
  Ref<PROTO_SPECIALTASK::TSM_SPECIALTASK_REFRESH_INFO> SpecialTaskFreshInfo;

  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> NewGuideShipTaskDic;   // by taskstdid
  Dict<std::uint32_t, Ref<PROTO_TASKMANAGE::TaskInfo>> TaskStdIdDic;          // that a screen asked for, by taskstdid

  List<Ref<PROTO_TASK::TTaskInfo>> GetMTaskInfos(int type) const;
  bool SetRedPointShow(int type) const;   // there is a prize to take, or a chest for what was done today
  List<Row<StdLiveness>> GetEveryDayLivenessData() const;   // the chests for the player's rank, in their order
  Chest StateOf(const StdLiveness& chest) const;
  Dict<int, List<std::string>> GetDicSpecialTask() const;   // their ids, by type of task
  List<Ref<PROTO_SPECIALTASK::stSpecialTask>> GetSpecialTaskByType(int type) const;
};
}

// For the lobby's button, and whoever else asks
bool HasTaskNews();
bool HasDayTaskNews();
bool IsTrainingDue();   // a day of the first week is to come, to do or to claim
bool HasTrainingNews();
