// Activities that open and close by a timetable.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY_CYCLE {
struct TAC;
struct TACTimeNode;
struct TSCM_AC_TIME_NODE_UPDATE;
struct TSCM_AC_UPDATE;
}

enum EActivityCycleStatus {
  EACStatus_Close = 0,
  EACStatus_Countdown = 9,
  EACStatus_Foreshow = 10,
  EACStatus_Open = 100,
  EACStatus_Reward = 200,
  EACStatus_Aftershow = 300
};

inline namespace GlobalDatas {
struct CycleActivities : Facet {
  using Node = PROTO_ACTIVITY_CYCLE::TACTimeNode;

  Dict<std::uint32_t, Ref<PROTO_ACTIVITY_CYCLE::TAC>> CycleActivityDic;   // by id
  List<Ref<Node>> CycleActivityTimeNodes;                                 // when which gets which status
  bool cycleListHasRequest = false;                                       // the list has come

  void UpdateRycleActivityInfo(const PROTO_ACTIVITY_CYCLE::TSCM_AC_UPDATE& info);
  void UpdateRycleActivityTimeNode(const PROTO_ACTIVITY_CYCLE::TSCM_AC_TIME_NODE_UPDATE& info);

  int GetRycleActivityCurStatus(std::uint32_t activityId) const;            // EActivityCycleStatus; -1: unknown
  List<Ref<Node>> RycleActivityTimeNodes(std::uint32_t activityId) const;   // what comes next comes first
  List<Ref<Node>> GetRycleActivityTimeNodeByStatus(std::uint32_t activityId, std::uint32_t status) const;
  List<std::uint32_t> GetRycleActivityStatus(std::uint32_t activityId) const;   // that it will have, ascending
  std::uint32_t GetActivityIdByTimeNodeId(std::uint32_t timeNode) const;        // 0: none
};
}
