// Tasks that belong to one ship each.
#pragma once
#include "data/global/store.h"

namespace PROTO_WARSHIPTASK {
struct TSM_WARSHIPTASK_WARSHIPINFO;
}

inline namespace GlobalDatas {
struct WarShipTaskData;

struct ShipTasks : Facet {
  Dict<std::uint32_t, Ref<WarShipTaskData>> WarShipTaskDatas;        // by id in StdTaskManage
  Ref<PROTO_WARSHIPTASK::TSM_WARSHIPTASK_WARSHIPINFO> WarShipInfo;   // of the ship that was asked for last
  bool StartReceive = false;                                         // the server is listing them
};
}
