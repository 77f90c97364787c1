// Sorts the player's tasks by their types.
#include "data/global/player/tasks.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdDayTask.h"
using PROTO_SPECIALTASK::stSpecialTask;

List<Ref<PROTO_TASK::TTaskInfo>> Tasks::GetMTaskInfos(int type) const { return ValueAt(MTaskInfos, type); }

static int TypeOf(const Ref<stSpecialTask>& task) {   // 0: the rules lack it
  const auto row = GetMetaData<StdDayTask>(task->stdid);
  return row ? row->TaskType : 0;
}
Dict<int, List<std::string>> Tasks::GetDicSpecialTask() const {
  Dict<int, List<std::string>> ids;
  for (const Ref<stSpecialTask>& task : ListSpecialTask)
    if (const int type = TypeOf(task)) ids[type].push_back(task->id);
  return ids;
}
List<Ref<stSpecialTask>> Tasks::GetSpecialTaskByType(int type) const {
  return Where(ListSpecialTask, [=](const Ref<stSpecialTask>& task) { return type && TypeOf(task) == type; });
}
