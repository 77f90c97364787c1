// Keeps the tasks of activities, and the cards that reward each day.
#include "handlers/activities/activity_tasks.h"

#include "core/doors/toasts.h"
#include "core/type_events.h"
#include "data/global/activities/activity_tasks.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "net/codec/handlers.h"
using namespace PROTO_ACTIVITY_REWARD_CARD;
using namespace PROTO_ACTIVITY_TASK;

// Server messages about tasks are written into Datas<ActivityTasks>() first and announced
// afterwards, so that a listener reading the store finds the new state. Changes to a single task
// go out through OnReceiveServerActTaskHandle with the kind of change, while the two plain lists
// are stored without a notification from here. Messages about cards are passed on as a TypeEvent
// of their own type, after the store has taken the list or the info. The requests change nothing
// locally: the state moves when an answer arrives through kActivityTasks.
inline namespace NetDataReceiver_Depot {
static void OnReceiveActTaskListData(const TSM_LIST_DATA& msg) {
  for (const auto& data : msg.TaskDatas) Datas<ActivityTasks>().AddActTaskData(data);
}
static void OnReceiveActTaskList(const PROTO_ACTIVITY_TASK::TSM_LIST& msg) {
  for (const Ref<TTaskInfo>& task : msg.Tasks) Datas<ActivityTasks>().AddActTaskInfo(task);
}
static void OnReceiveActTask(const TSM_LIST_ACT& msg) {
  for (const Ref<TTaskInfo>& task : msg.Tasks) Datas<ActivityTasks>().AddActTaskInfo(task);
  OnReceiveServerActTask(msg);
}
static void OnReceiveActTaskAppend(const TSM_APPEND& msg) {
  Datas<ActivityTasks>().AddActTaskInfo(msg.Task);
  OnReceiveServerActTaskHandle(msg.Task, EActTaskHandle::Append);
}

// A task is found by activity and task number together. Being a template, this takes a TTaskInfo
// as well as the messages for delete, progress and status, since they share both fields. Callers
// must expect null for a task that the store doesn't hold.
template <class Message>
static Ref<TTaskInfo> Known(const Message& msg) {
  return Datas<ActivityTasks>().GetActTaskInfo(msg.ActivityID, msg.TaskID);
}

static void OnReceiveActTaskUpdate(const PROTO_ACTIVITY_TASK::TSM_UPDATE& msg) {
  // Has to be read before AddActTaskInfo, or the old status could no longer be compared.
  const Ref<TTaskInfo> before = Known(*msg.Task);
  // With status 1 stored, an incoming 2 gives UpdateStatus and an incoming 1 gives Update,
  // whatever else changed. A task that was not known before also counts as Update.
  const bool isStatus = before && before->Status != msg.Task->Status;
  Datas<ActivityTasks>().AddActTaskInfo(msg.Task);
  OnReceiveServerActTaskHandle(msg.Task, isStatus ? EActTaskHandle::UpdateStatus : EActTaskHandle::Update);
}
static void OnReceiveActTaskDelete(const TSM_DELETE& msg) {
  const Ref<TTaskInfo> task = Known(msg);
  if (task) Datas<ActivityTasks>().DelActTaskInfo(*task);
  // Told even if the task was unknown; the Ref is then null, so listeners must check it when the
  // kind is Delete.
  OnReceiveServerActTaskHandle(task, EActTaskHandle::Delete);
}
static void OnReceiveActTaskProgress(const TSM_PROGRESS& msg) {
  const Ref<TTaskInfo> task = Known(msg);
  // Progress and status messages carry just a few fields, not a whole task, so without a stored
  // record there is nothing to change or to tell.
  if (!task) return;
  task->Progress = msg.Progress;
  task->Progress_SetTime = msg.SetTime;
  OnReceiveServerActTaskHandle(task, EActTaskHandle::UpdateProgress);
}
static void OnReceiveActTaskStatus(const TSM_STATUS& msg) {
  const Ref<TTaskInfo> task = Known(msg);
  if (!task) return;
  task->Status = msg.Status;
  task->Status_SetTime = msg.SetTime;
  OnReceiveServerActTaskHandle(task, EActTaskHandle::UpdateStatus);
}
static void OnReceiveActTaskError(const PROTO_ACTIVITY_TASK::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

static void ReceiveCARD_LIST(const TSCM_ARC_CARD_LIST& msg) {
  Datas<ActivityTasks>().UpdateCARD_LISTCARD_LIST(msg);
  TypeEvent<TSCM_ARC_CARD_LIST>()(msg);
}
static void ReceiveCARD_INFO(const TSCM_ARC_INFO& msg) {
  Datas<ActivityTasks>().UpdateARC_INFO(msg);
  TypeEvent<TSCM_ARC_INFO>()(msg);
}
static void ReceiveBUY_CARD_RESPONSE(const TSCM_ARC_BUY_CARD_RESPONSE& msg) {
  TypeEvent<TSCM_ARC_BUY_CARD_RESPONSE>()(msg);
}
static void ReceiveARC_ERROR(const TSCM_ARC_ERROR& msg) { TypeEvent<TSCM_ARC_ERROR>()(msg); }

void SendToServerActTaskRewards(std::uint32_t task, const List<std::uint32_t>& indexes) {
  SendAndWait(CM_REWARDS, {.TaskID = task, .Index = indexes});
}
void SendToServerCARD_LIST() { Send(CSM_ARC_CARD_LIST); }
void SendToServerRECEIVE_REWARD_TRACK(std::uint32_t card) { Send(CSM_ARC_RECEIVE_REWARD_TRACK, {.CardId = card}); }

// Rows for tasks carry HideWaiting, the error included, because rewards are asked for with
// SendAndWait. Cards are asked for with plain Send, and their rows have none.
const Handlers kActivityTasks{
    {SM_LIST_DATA, OnReceiveActTaskListData, HideWaiting},
    {PROTO_ACTIVITY_TASK::SM_LIST, OnReceiveActTaskList, HideWaiting},
    {SM_LIST_ACT, OnReceiveActTask, HideWaiting},
    {SM_APPEND, OnReceiveActTaskAppend, HideWaiting},
    {PROTO_ACTIVITY_TASK::SM_UPDATE, OnReceiveActTaskUpdate, HideWaiting},
    {SM_DELETE, OnReceiveActTaskDelete, HideWaiting},
    {SM_PROGRESS, OnReceiveActTaskProgress, HideWaiting},
    {SM_STATUS, OnReceiveActTaskStatus, HideWaiting},
    {PROTO_ACTIVITY_TASK::SM_ERROR, OnReceiveActTaskError, HideWaiting},
    {SCM_ARC_CARD_LIST, ReceiveCARD_LIST},
    {SCM_ARC_CARD_INFO, ReceiveCARD_INFO},
    {SCM_ARC_BUY_CARD_RESPONSE, ReceiveBUY_CARD_RESPONSE},
    {SCM_ARC_ERROR, ReceiveARC_ERROR},
};
}
