// A task that belongs to a ship.
#pragma once
#include "data/global/store.h"

struct StdTaskManage;
namespace PROTO_TASKMANAGE {
struct TSM_UPDATE;
}

inline namespace GlobalDatas {
struct WarShipTaskData {
  Ref<PROTO_TASKMANAGE::TSM_UPDATE> TaskMessage;
  Row<StdTaskManage> TaskData;
  std::uint32_t WarShipID = 0;
};
}
