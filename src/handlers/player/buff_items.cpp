// Keeps which items help the player now, and for how many seconds.
#include "data/global/player/buff_items.h"
#include "messages/PROTO_RATEMANAGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_RATEMANAGE;

// The full list and the single update both pass through Keep into Datas<BuffItems>(), and
// listeners are then told once per message, however many items it carried.
inline namespace NetDataReceiver_Depot {
static void Keep(const stRateUnit& item) {
  // A unit with stdid 0 is skipped, though listeners are still told afterwards.
  if (item.stdid) Datas<BuffItems>().AddRageManagerItem(item.stdid, item.time, {});
}
static void OnReceiveRateManageList(const TSM_RATEMANAGE_LIST& msg) {
  for (const auto& item : msg.list) Keep(*item);
  OnReceiveRateManageItem();
}
static void OnReceiveRateManageUpdate(const TSM_RATEMANAGE_UPDATE& msg) {
  Keep(*msg.unit);
  OnReceiveRateManageItem();
}

const Handlers kBuffItems{{SM_RATEMANAGE_LIST, OnReceiveRateManageList},
                          {SM_RATEMANAGE_UPDATE, OnReceiveRateManageUpdate}};
}
