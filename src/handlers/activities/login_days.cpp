// The tasks themselves come with all others (task_manager.cpp).
#include "handlers/activities/login_days.h"

#include "data/global/activities/sign_in.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
using namespace PROTO_THE7DAYACTIVITY;

// The two requests are answered apart from each other. Only the first answer is handled in the
// table below, so OnReceiveServer8DayTaskInfo does not tell whether the tasks have come too.
void SendToServer8DayTaskInfo() {
  Send(CM_8DAY_TASK_INFO);
  Send(PROTO_TASKMANAGE::CM_LIST_SOURCE, {.source_id = PROTO_TASKMANAGE::Src_8DayOnTimeLogin});
}
void SendToServer8DayReward(std::uint32_t task) { Send(CM_8DAY_REWARD, {.id = task}); }

inline namespace NetDataReceiver_Depot {
static void OnReceive8DayTaskInfo(const TSM_8DAY_TASK_INFO& msg) {
  // The whole message is kept, replacing that of an earlier answer.
  Datas<SignIn>().SignIn8DayTaskInfo = msg;
  OnReceiveServer8DayTaskInfo();
}
const Handlers kLoginDays{{SM_8DAY_TASK_INFO, OnReceive8DayTaskInfo}};
}
