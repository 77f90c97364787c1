// Keeps the tasks of a player's first days.
#include "core/type_events.h"
#include "data/global/activities/seven_days.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
using namespace PROTO_THE7DAYACTIVITY;

inline namespace NetDataReceiver_Depot {
// It must stay static: newcomer_week.cpp has a function of the same name and argument in the same
// namespace, which puts this message's list into another store.
static void OnGUIDE_TASK_PROGRESS(const TSM_GUIDE_TASK_INFO& msg) {
  Datas<SevenDays>().NewcomerTasks = msg.list;
  TypeEvent<TSM_GUIDE_TASK_INFO>()(msg);
}

const Handlers kNewcomerTasks{{SM_GUIDE_TASK_INFO, OnGUIDE_TASK_PROGRESS}};
}
