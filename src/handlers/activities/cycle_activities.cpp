// Keeps the timetable, and what each activity is at.
#include "handlers/activities/cycle_activities.h"

#include "core/doors/toasts.h"
#include "data/global/activities/cycle_activities.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "net/codec/handlers.h"
using namespace PROTO_ACTIVITY_CYCLE;

// The list of activities and the list of their times arrive as separate messages and are kept side
// by side in Datas<CycleActivities>(). Listeners are told when times arrive or change; the
// handlers for the activities themselves store without raising a notification.
inline namespace NetDataReceiver_Depot {
static void OnReceiveActivityListInfo(const TSCM_AC_LIST& msg) {
  auto& cycle = Datas<CycleActivities>();
  // Built aside and then put in place of the old one, so activities missing from the new list
  // disappear. If an id comes twice, the later entry wins.
  Dict<std::uint32_t, Ref<TAC>> activities;
  for (const auto& activity : msg.ac_list) activities[activity->id] = activity;
  cycle.CycleActivityDic = activities;
  // Set for an empty list too: it says that an answer came, not that there are activities.
  cycle.cycleListHasRequest = true;
}
static void OnReceiveActivityInfoUpdate(const TSCM_AC_UPDATE& msg) {
  Datas<CycleActivities>().UpdateRycleActivityInfo(msg);
}
static void OnReceiveActivityListTimeNodeInfo(const TSCM_AC_TIME_NODE_LIST& msg) {
  Datas<CycleActivities>().CycleActivityTimeNodes = msg.TimeNode_List;
  OnReceiveRycleActivityListInfoCall();
}
static void OnReceiveActivityTimeNodeUpdate(const TSCM_AC_TIME_NODE_UPDATE& msg) {
  Datas<CycleActivities>().UpdateRycleActivityTimeNode(msg);
  OnReceiveRycleActivityInfoUpdateCall();
}
static void OnReceiveActivityError(const TSCM_AC_ERROR& msg) { ShowErrorMsg(msg.error); }

const Handlers kCycleActivities{
    {SCM_AC_LIST, OnReceiveActivityListInfo},
    {SCM_AC_UPDATE, OnReceiveActivityInfoUpdate},
    {SCM_AC_TIME_NODE_LIST, OnReceiveActivityListTimeNodeInfo},
    {SCM_AC_TIME_NODE_UPDATE, OnReceiveActivityTimeNodeUpdate},
    {SCM_AC_ERROR, OnReceiveActivityError},
};
}
