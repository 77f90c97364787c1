// The programme of a ship: her tasks, the merit that they earn, and how she ranks. Datas<ShipTasks>() has them.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIPTASK {
struct TSM_WARSHIPTASK_RANKLIST;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveWarShipTaskInfo;   // her merit, boxes, care, or her tasks
inline Notification<> OnReceiveWarShipElite;      // she has finished all
inline Notification<const PROTO_WARSHIPTASK::TSM_WARSHIPTASK_RANKLIST&> OnReceiveWarShipRankList;

enum class MeritRanking { Total = 1, New };
void OpenShipProgramme(std::uint32_t ship);   // once the servers have told about her
void SendToServerReceiveTaskReward(std::uint32_t ship, const std::string& task);
void SendToServerReceiveBox(std::uint32_t ship, std::uint32_t box);   // from 1 on
void SendToServerWarShipMaintenance(std::uint32_t ship);
void SendToServerRequesteRank(std::uint32_t ship, MeritRanking ranking);
}
