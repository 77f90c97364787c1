// Keeps the player's tasks.
#include "handlers/player/tasks.h"

#include <cmath>
#include <ctime>

#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/lookups/items.h"
#include "core/text/enumeration.h"
#include "data/global/items/cost.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_TASK.h"
#include "net/codec/handlers.h"
#include "tables/StdTask.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_TASK;

// Where a task is listed; none for one that the rules don't know. Each activity has a list of its own.
static std::optional<int> ListOf(const Row<StdTask>& row) {
  // The test for a missing row has to come first, as the others read from it.
  if (!row || row->taskType < ETaskType_Other || row->taskType > ETaskType_Guide) return std::nullopt;
  if (row->taskType != ETaskType_Activity) return row->taskType;
  // Tasks of an activity are listed under their promotionID instead of their type. One whose
  // promotionID is 0 has no list, and callers then drop it.
  return row->promotionID > 0 ? std::optional(row->promotionID) : std::nullopt;
}

// An achievement that is done takes the place of the one before it.
static void Update(List<Ref<TTaskInfo>>& tasks, const StdTask& row, const TSM_STATUS& msg) {
  // The Ref keeps the task alive while entries are removed from the list below. A task that isn't
  // listed is left alone, not added.
  const Ref<TTaskInfo> task = FindBy(tasks, &TTaskInfo::taskid, msg.taskid);
  if (!task) return;
  task->status = msg.status;
  // Only guides take over the progress from a status message; for other types it is not copied.
  if (row.taskType == ETaskType_Guide) task->progress = msg.progress;
  if (row.taskType == ETaskType_Achievement && msg.status == ETaskStatus_finish) {
    task->status_time = std::uint32_t(std::time(nullptr));
    // needTesk is the taskid of the achievement before this one, and 0 means that there is none.
    // If it is 101, finishing this achievement removes 101 and leaves this one listed.
    if (row.needTesk) RemoveBy(tasks, &TTaskInfo::taskid, row.needTesk);
  } else if (msg.status == ETaskStatus_delete)
    RemoveBy(tasks, &TTaskInfo::taskid, msg.taskid);
}

// No page hands it out. Where a battle ends, the sign of victory would cover it.
static void TellPrize(const StdTask& row) {
  List<std::string> prizes;
  for (const CostItem& prize : ItemsIn(row, "unLvReward", "unLvRewardNum"))
    prizes.push_back(Format("{0} +{1}", GameUtil::GetItemName(prize.itemId), prize.mCount));
  const ToastData news{.mDesc = Localise("ID_Task_HintDone", ToText(row.taskName), Enumerate(prizes)),
                       .mMsgType = Positive,
                       .mTime = kToastToRead};
  // The toast is captured by value, since the callback may run after this function has returned.
  WhenAshore([news] { ForceToast(news); });
}

inline namespace NetDataReceiver_Depot {
// Screens ask for it once the lobby is there; what comes before is no answer.
static void OnReceiveHandleTaskList(const TSM_LIST& msg) {
  if (!Datas<Player>().HaveArriveDepotSence) return;
  // SM_LIST is the one entry of kTasks without HideWaiting, so the handler does it itself. As this
  // comes after the check above, a list that arrives too early leaves the waiting display up.
  HideWaitingUI();
  auto& lists = Datas<Tasks>().MTaskInfos;
  lists.Clear();
  for (const Ref<TTaskInfo>& task : msg.tasks) {
    const auto row = GetMetaData<StdTask>(task->taskid);
    // ListOf also guards against a missing row before its type is read. Tasks of activities are
    // passed over here; they come into MTaskInfos through OnReceiveHandleTaskAppend.
    if (ListOf(row) && row->taskType != ETaskType_Activity) lists[row->taskType].push_back(task);
  }
  OnReceiveTaskListCallback();
}

static void OnReceiveHandleTaskAppend(const TSM_APPEND& msg) {
  const auto row = GetMetaData<StdTask>(msg.Task->taskid);
  const auto list = ListOf(row);
  if (!list) return;
  PutBy(Datas<Tasks>().MTaskInfos[*list], msg.Task, &TTaskInfo::taskid);
  OnReceiveTaskListCallback();
}

static void OnReceiveHandleTaskUpdateStatus(const TSM_STATUS& msg) {
  const auto row = GetMetaData<StdTask>(msg.taskid);
  const auto list = ListOf(row);
  if (!list) return;
  // TryGet makes no new list when none exists for this type or activity; the steps below run all
  // the same.
  if (auto* tasks = Datas<Tasks>().MTaskInfos.TryGet(*list)) Update(*tasks, *row, msg);
  if (row->taskType == ETaskType_Guide && msg.status == ETaskStatus_finish) TellPrize(*row);
  // The pages are refreshed after the store has changed, so that they draw the new status.
  GameManager::UIManager().Reflesh();
  OnDelegateReceiveTaskUpdateStatus(msg);
}

static void OnReceiveHandleLiveness(const TSM_LIVENESS& msg) {
  const auto known = Datas<Tasks>().MLiveness;
  // The first message has nothing to compare with, so the change is 0 and no toast appears. From
  // 30 to 50 gives 20 and the text for a gain; from 50 to 30 gives -20, and the other text shows
  // 20.
  const int change = known ? int(msg.Liveness - known->Liveness) : 0;
  const char* text = change > 0 ? "ID_Info_EveryDayLiveness" : "ID_Info_Use_EveryDayLiveness";
  if (change != 0) ShowToast(Localise(text, std::abs(change)));
  Datas<Tasks>().MLiveness = msg;
  OnDelegateReceiveLiveness();
}
static void onReceiveHandleReceiveTaskError(const PROTO_TASK::TSM_ERROR& msg) { ForceErrorMsg(msg.error); }

void OnSendToServerGetTaskList(bool showsWaiting) {
  // OnReceiveHandleTaskList takes this display down again, provided that HaveArriveDepotSence is
  // set by then.
  if (showsWaiting) ShowWaitingUI();
  Send(CM_LIST);
}
void OnSendToServerNewPlayer() { Send(CM_NEW_PLAYER); }
void OnSendToServerTaskGetRewards(std::uint32_t task) { SendAndWait(CM_REWARDS, {.taskid = task}); }
void OnSendToServerTaskLivenessReward(std::uint32_t box) { SendAndWait(CM_LIVENESS_REWARD, {.id = box}); }

const Handlers kTasks{
    {SM_LIST, OnReceiveHandleTaskList},
    {SM_STATUS, OnReceiveHandleTaskUpdateStatus, HideWaiting},
    {PROTO_TASK::SM_ERROR, onReceiveHandleReceiveTaskError, HideWaiting},
    {SM_LIVENESS, OnReceiveHandleLiveness, HideWaiting},
    {SM_APPEND, OnReceiveHandleTaskAppend, HideWaiting},
};
}
