// Tasks that belong to one ship each.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct WarShipTaskData;

struct ShipTasks : Facet {
  Dict<std::uint32_t, Ref<WarShipTaskData>> WarShipTaskDatas;   // by id in StdTaskManage
  bool StartReceive = false;                                    // the server is listing them
};
}
