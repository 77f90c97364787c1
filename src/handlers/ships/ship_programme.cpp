// Tasks come as a batch: what was known before it is forgotten.
#include "handlers/ships/ship_programme.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "handlers/screen_on_answer.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_WARSHIPTASK;

// Takes in a ship's tasks between a begin and an end message, and her merit, rankings and elite
// mark in messages of their own. The begin empties the tasks and sets StartReceive, the lists fill
// them, and the end clears the flag and tells the listeners, who so hear of the batch once it is
// whole. OpenShipProgramme makes gProgramme await the ship's info; an error makes it forget.
static ScreenOnAnswer<TSM_WARSHIPTASK_WARSHIPINFO> gProgramme{"WarShipMainUILogic"};

inline namespace NetDataReceiver_Depot {
static ShipTasks& All() { return Datas<ShipTasks>(); }

static void OnReceiveStartReceiveData() {
  All().WarShipTaskDatas.Clear();
  All().StartReceive = true;
}
static void OnReceiveTaskList(const TSM_WARSHIPTASK_TASKLIST& msg) {
  // Lists outside a begin and an end are ignored, or they would mix with a batch that is already
  // finished.
  if (!All().StartReceive) return;
  for (const auto& task : msg.tasklist) {
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    // A task without a row in the table or without a ship is skipped; the rest of the list still
    // goes in.
    if (!row || !task->warshipid) continue;
    // The task is rewritten as the update message of PROTO_TASKMANAGE, marked with its source.
    // Here progress1 becomes plain progress.
    const PROTO_TASKMANAGE::TSM_UPDATE state{.taskid = task->taskid,
                                             .taskstdid = task->taskstdid,
                                             .status = std::uint32_t(task->status),
                                             .progress = task->progress1,
                                             .src = PROTO_TASKMANAGE::Src_WarshipTask,
                                             .progress2 = task->progress2};
    // The key is taskstdid, not taskid, so a later task with the same taskstdid takes the place of
    // the earlier one.
    All().WarShipTaskDatas[task->taskstdid] =
        WarShipTaskData{.TaskMessage = state, .TaskData = row, .WarShipID = task->warshipid};
  }
}
static void OnReceiveEndReceiveData() {
  All().StartReceive = false;
  OnReceiveWarShipTaskInfo();
}
static void OnReceiveWarShipInfo(const TSM_WARSHIPTASK_WARSHIPINFO& msg) {
  All().WarShipInfo = msg;
  OnReceiveWarShipTaskInfo();
  // Comes last, so that whatever this event opens finds WarShipInfo already stored.
  TypeEvent<TSM_WARSHIPTASK_WARSHIPINFO>()(msg);
}
static void OnReceiveRankList(const TSM_WARSHIPTASK_RANKLIST& msg) { OnReceiveWarShipRankList(msg); }
static void OnReceiveWarShipTaskElite(const TSM_WARSHIPTASK_ELITEWARSHIP& msg) {
  // The mark is set only if the player's ships include her, but the notification goes out either
  // way.
  if (const auto ship = Datas<Warships>().GetWarship(int(msg.warshipid))) ship->Warship->Elitewarship = msg.elite;
  OnReceiveWarShipElite();
}
static void OnReceiveWarShipTaskError(const TSM_SM_WARSHIPTASK_ERROR& msg) {
  // Without this, a later message about a ship could still open the screen for a request that
  // failed.
  gProgramme.Forget();
  ForceErrorMsg(msg.error);
}

void OpenShipProgramme(std::uint32_t ship) {
  // Set before the request goes out, so the answer can't come before anything awaits it.
  gProgramme.Await();
  SendAndWait(CM_WARSHIPTASK_REQUESTTASK, {.warshipid = ship});
}
void SendToServerReceiveTaskReward(std::uint32_t ship, const std::string& task) {
  Send(CM_WARSHIPTASK_REWARD, {.warshipid = ship, .taskid = task});
}
void SendToServerReceiveBox(std::uint32_t ship, std::uint32_t box) {
  Send(CM_WARSHIPTASK_TREASUREBOX, {.warshipid = ship, .boxid = box});
}
void SendToServerWarShipMaintenance(std::uint32_t ship) { Send(CM_WARSHIPTASK_MAINTENANCE, {.warshipid = ship}); }
void SendToServerRequesteRank(std::uint32_t ship, MeritRanking ranking) {
  // The enum's value goes out as it is: Total as 1, New as 2. Its numbers are therefore part of
  // the protocol.
  SendAndWait(CM_WARSHIPTASK_REQUESTRANK, {.warshipid = ship, .ranktype = std::uint32_t(ranking)});
}

// The waiting ends with the ship's info, a ranking or an error. The messages of the task batch
// don't end it.
const Handlers kShipProgramme{{SM_WARSHIPTASK_BEGIN, OnReceiveStartReceiveData},
                              {SM_WARSHIPTASK_TASKLIST, OnReceiveTaskList},
                              {SM_WARSHIPTASK_END, OnReceiveEndReceiveData},
                              {SM_WARSHIPTASK_WARSHIPINFO, OnReceiveWarShipInfo, HideWaiting},
                              {SM_WARSHIPTASK_RANKLIST, OnReceiveRankList, HideWaiting},
                              {SM_WARSHIPTASK_ELITEWARSHIP, OnReceiveWarShipTaskElite},
                              {SM_WARSHIPTASK_ERROR, OnReceiveWarShipTaskError, HideWaiting}};
}
