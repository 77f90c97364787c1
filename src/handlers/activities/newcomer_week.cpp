// Keeps the tasks and prizes of a player's first week.
#include "handlers/activities/newcomer_week.h"

#include "core/doors/toasts.h"
#include "data/global/activities/newcomer_week.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_THE7DAYACTIVITY;

inline namespace NetDataReceiver_Depot {
// The same message also has a handler in newcomer_tasks.cpp, which fills Datas<SevenDays>(). A
// change to how the list is read may be needed in both.
static void OnGUIDE_TASK_PROGRESS(const TSM_GUIDE_TASK_INFO& msg) {
  Datas<NewcomerWeek>().TaskList = msg.list;
  OnNewcomerWeekUpdate();
}
static void OnGUIDE_REWARD(const TSM_GUIDE_REWARD& msg) {
  // Kept whole, so each message replaces all that was known of the prizes.
  Datas<NewcomerWeek>().Rewards = msg;
  OnNewcomerWeekUpdate();
}

// Of any week of tasks
static void OnReceive7DayError(const PROTO_THE7DAYACTIVITY::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

void OnSendToServerGuideTaskInfo() { Send(CM_GUIDE_TASK_INFO); }
// One request serves three kinds of prize, and the type tells how the number is to be read: a
// task's protoID, a stage's ID or a day. The same number 3 can thus mean three different prizes,
// so type and number must be chosen together, as the callers below do.
static void TakePrize(EmRewardType type, int id) {
  Send(CM_GUIDE_TASK_REWARD, {.Type = type, .ID = std::uint32_t(id)});
}
void OnSendToServerGuideTaskReward(const StdTaskManage& task) { TakePrize(EmRewardType_Task, task.protoID); }
void OnSendToServerGuideTaskReward(const StdNew7DayStage& stage) { TakePrize(EmRewardType_Stage, stage.ID); }
// A day has no table row to pass, so the caller gives the bare number and it is sent unchanged.
void SendToServerGuideDayReward(int day) { TakePrize(EmRewardType_Daily, day); }

const Handlers kNewcomerWeek{{SM_GUIDE_TASK_INFO, OnGUIDE_TASK_PROGRESS},
                             {SM_GUIDE_REWARD, OnGUIDE_REWARD},
                             {PROTO_THE7DAYACTIVITY::SM_ERROR, OnReceive7DayError, HideWaiting}};
}
