// Keeps the special tasks, in the order of their kinds.
#include "handlers/player/special_tasks.h"

#include "core/doors/toasts.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "net/codec/handlers.h"
using namespace PROTO_SPECIALTASK;

// Keeps Datas<Tasks>().ListSpecialTask in step with the server. A list message replaces and sorts
// everything, while an update exchanges a single task in its place. Each of these changes the
// store first and notifies afterwards. Asking for a refresh or a reward changes nothing here.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSpecialTaskList(const TSM_SPECIALTASK_LIST& msg) {
  auto& tasks = Datas<Tasks>().ListSpecialTask;
  tasks = msg.list;
  // stdTaskRestrictId decides, and taskidx breaks ties: (1, 5) comes before (2, 0).
  std::sort(tasks.begin(), tasks.end(), [](const Ref<stSpecialTask>& a, const Ref<stSpecialTask>& b) {
    return std::pair(a->stdTaskRestrictId, a->taskidx) < std::pair(b->stdTaskRestrictId, b->taskidx);
  });
  OnReceiveServerSpecialTaskListUpdate();
}
static void OnReceiveHandleSpecialTaskUpdate(const TSM_SPECIALTASK_UPDATE& msg) {
  auto& tasks = Datas<Tasks>().ListSpecialTask;
  // FindBy gives the task itself, and std::find turns it into a position that can be overwritten.
  // The search goes by oldid because the new task may have another id.
  const auto old = std::find(tasks.begin(), tasks.end(), FindBy(tasks, &stSpecialTask::id, msg.oldid));
  // No sorting follows, so the new task has to fit the old one's place. Listeners are told even
  // when nothing was exchanged.
  if (old != tasks.end() && msg.newtask) *old = msg.newtask;
  OnReceiveServerSpecialTaskUpdate(msg);
}
static void OnReceiveHandleSpecialFreshInfoUpdate(const TSM_SPECIALTASK_REFRESH_INFO& msg) {
  Datas<Tasks>().SpecialTaskFreshInfo = msg;
  OnReceiveServerSpecialFreshInfoUpdate();
}
static void OnReceiveHandleSpecialTeskError(const TSM_SPECIALTASK_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerSpecoalTaskReFresh(const std::string& task) { Send(CM_SPECIALTASK_REFRESH, {.id = task}); }
void SendToServerSpecialGetReward(const std::string& task) { Send(CM_SPECIALTASK_GETAWARD, {.id = task}); }

const Handlers kSpecialTasks{
    {SM_SPECIALTASK_LIST, OnReceiveHandleSpecialTaskList},
    {SM_SPECIALTASK_UPDATE, OnReceiveHandleSpecialTaskUpdate},
    {SM_SPECIALTASK_REFRESH_INFO, OnReceiveHandleSpecialFreshInfoUpdate},
    {SM_SPECIALTASK_ERROR, OnReceiveHandleSpecialTeskError, HideWaiting},
};
}
