// Keeps how full the buildings are. Each speaks a module of its own, with the same words.
#include "handlers/port/port_earnings.h"

#include "core/doors/toasts.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "handlers/port/port_notices.h"
#include "messages/PROTO_NAVALPORT_MONEY_BUILDING.h"
#include "messages/PROTO_NAVALPORT_MONEY_CAPITAL.h"
#include "messages/PROTO_NAVALPORT_MONEY_GOLD.h"
#include "net/codec/handlers.h"
using namespace NavalPortHelper;
namespace Gold = PROTO_NAVALPORT_MONEY_GOLD;
namespace Capital = PROTO_NAVALPORT_MONEY_CAPITAL;
namespace Materials = PROTO_NAVALPORT_MONEY_BUILDING;

// Keeps the fill level of three earning buildings and plans a notice for the moment each store is
// full. The three modules share one set of templates, and the table at the end binds each message
// to its building. Asking to collect marks the building in Collecting until a collect or error
// answer clears it.
inline namespace NetDataReceiver_Depot {
// The moment in which the store will be full
static void TellLater(int building, const MoneyBuildings::Earned& earned) {
  const int kind = building == WU_ZI_ZHONG_XIN ? kSuppliesFull : kStoreFull;
  // The old notice goes first, so a store that is full or earns nothing keeps none.
  RemovePushMessage(building, kind);
  // Speed is per hour and the delay in seconds: with 500 of 2000 stored and a speed of 300, 1500 *
  // 3600 / 300 gives 18000 seconds, five hours. The checks prevent a division by zero and a
  // negative remainder; the cast widens before multiplying.
  if (earned.mSpeed > 0 && earned.mCurCollectCount < earned.mCollectLimit)
    PushMessage(building, kind, std::int64_t(earned.mCollectLimit - earned.mCurCollectCount) * 3600 / earned.mSpeed);
}

template <int building, class Info>
static void OnInfo(const Info& msg) {
  Datas<MoneyBuildings>().EarnedDic[building] = {msg.produce_count, msg.storage_limit, msg.produce_speed};
  TellLater(building, Datas<MoneyBuildings>().EarnedDic[building]);
  OnDelegateReceiveEarnings(building);
}
template <int building, class Collect>
static void OnCollect(const Collect& msg) {
  // The mark is lifted before listeners run, so they see the building as free to collect again.
  Datas<MoneyBuildings>().Collecting.Remove(building);
  Datas<MoneyBuildings>().EarnedDic[building].mCurCollectCount = 0;
  OnDelegateReceiveEarningsCollect(building, msg.collect_count);
}
template <int building, class Error>
static void OnError(const Error& msg) {
  Datas<MoneyBuildings>().Collecting.Remove(building);
  ShowErrorMsg(msg.Error);
}

void SendToServerGetEarnings(int building) {
  // Any building other than the first two is sent to the Materials module, so callers must pass
  // one of the three.
  Send(building == SHANG_HUI ? Gold::CM_INFO : building == HUA_GONG_CHANG ? Capital::CM_INFO : Materials::CM_INFO);
}
void SendToServerCollectEarnings(int building) {
  Datas<MoneyBuildings>().Collecting[building] = true;
  Send(building == SHANG_HUI        ? Gold::CM_COLLECT
       : building == HUA_GONG_CHANG ? Capital::CM_COLLECT
                                    : Materials::CM_COLLECT);
}

const Handlers kPortEarnings{
    {Gold::SM_INFO, OnInfo<SHANG_HUI>},
    {Gold::SM_COLLECT, OnCollect<SHANG_HUI>},
    {Gold::SM_ERROR, OnError<SHANG_HUI>},
    {Capital::SM_INFO, OnInfo<HUA_GONG_CHANG>},
    {Capital::SM_COLLECT, OnCollect<HUA_GONG_CHANG>},
    {Capital::SM_ERROR, OnError<HUA_GONG_CHANG>},
    {Materials::SM_INFO, OnInfo<WU_ZI_ZHONG_XIN>},
    {Materials::SM_COLLECT, OnCollect<WU_ZI_ZHONG_XIN>},
    {Materials::SM_ERROR, OnError<WU_ZI_ZHONG_XIN>},
};
}
