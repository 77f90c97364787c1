// Reads the timetable.
#include "data/global/activities/cycle_activities.h"

#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
using namespace PROTO_ACTIVITY_CYCLE;

// Keeps the current status of cycle activities and the times of their nodes up to date, and
// answers questions about both. Updates change the stored objects in place: an activity is found
// by its id, a node by its Key. The queries go from an activity to its nodes by ACID, and
// GetActivityIdByTimeNodeId goes the other way.
void CycleActivities::UpdateRycleActivityInfo(const TSCM_AC_UPDATE& info) {
  if (const auto activity = ValueAt(CycleActivityDic, info.id))
    activity->Status = info.Status;
  else
    LogWarn(Data, "no cycle activity {0}", info.id);
}
void CycleActivities::UpdateRycleActivityTimeNode(const TSCM_AC_TIME_NODE_UPDATE& info) {
  for (const auto& node : AllBy(CycleActivityTimeNodes, &TACTimeNode::Key, info.Key)) {
    node->PreExeTime = info.PreExeTime;
    node->NextExeTime = info.NextExeTime;
    node->CurWeekExeTime = info.CurWeekExeTime;
    node->NextWeekExeTime = info.NextWeekExeTime;
  }
}

int CycleActivities::GetRycleActivityCurStatus(std::uint32_t id) const {
  const auto activity = ValueAt(CycleActivityDic, id);
  // -1 keeps an unknown activity apart from a closed one, whose status is 0.
  return activity ? int(activity->Status) : -1;
}
List<Ref<TACTimeNode>> CycleActivities::RycleActivityTimeNodes(std::uint32_t id) const {
  List<Ref<TACTimeNode>> nodes = AllBy(CycleActivityTimeNodes, &TACTimeNode::ACID, id);
  // Sorts the list that is handed out; the stored one keeps its order.
  Sort(nodes, [](auto& a, auto& b) { return a->NextExeTime < b->NextExeTime; });
  return nodes;
}
List<Ref<TACTimeNode>> CycleActivities::GetRycleActivityTimeNodeByStatus(std::uint32_t id, std::uint32_t status) const {
  return AllBy(AllBy(CycleActivityTimeNodes, &TACTimeNode::ACID, id), &TACTimeNode::NodeStatus, status);
}
List<std::uint32_t> CycleActivities::GetRycleActivityStatus(std::uint32_t id) const {
  List<std::uint32_t> statuses;
  // Duplicates stay: two nodes with status 100 give 100 twice.
  for (const auto& node : AllBy(CycleActivityTimeNodes, &TACTimeNode::ACID, id)) statuses.push_back(node->NodeStatus);
  std::sort(statuses.begin(), statuses.end());
  return statuses;
}
std::uint32_t CycleActivities::GetActivityIdByTimeNodeId(std::uint32_t key) const {
  const auto node = FindBy(CycleActivityTimeNodes, &TACTimeNode::Key, key);
  return node ? node->ACID : 0;
}
