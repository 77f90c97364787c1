// Keeps the packs, and pays for those that the server allows.
#include "handlers/shops/daily_recharge.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
#include "tables/StdDailyconfiguration.h"
using namespace PROTO_DAILY_RECHARGE;

static Ref<PROTO_RECHARGE::TItemInfo> ProductOfDay(std::uint32_t pack) {
  const auto row = GetMetaData<StdDailyconfiguration>(int(pack));
  return row ? Datas<Recharge>().GetRechargeById(row->recharge) : nullptr;
}

void SendToServerDailyRechargeList() { Send(CM_RECHARGE_LIST); }
void BuyDailyPack(std::uint32_t pack) {
  const auto product = ProductOfDay(pack);
  if (product && MayAskToBuy(product)) Send(CM_RECHARGE_BUY, {.StdID = pack, .ShopID = product->ItemID});
}
void SendToServerDailyRechargeGet(std::uint32_t chest) { Send(CM_RECHARGE_GETGIFT, {.StdID = chest}); }
void SendToServerDailyGetpackTask(std::uint32_t offer) { Send(CM_RECHARGE_GETPACK_TASK, {.StdID = offer}); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveDailyRechargeList(const TSM_RECHARGE_LISTINFO& msg) {
  Datas<DailyRecharge>().DailyRechargeInfo = msg;
  OnDelegateDailyRechargeListInfo();
}
static void OnReceiveDailyRechargeGet(const TSM_RECHARGE_GET& msg) {
  if (const auto info = Datas<DailyRecharge>().DailyRechargeInfo)
    for (const auto& chest : msg.Accumulative) ReplaceBy(info->Accumulative, chest, &AccumulativeData::DailyRecID);
  OnDelegateDailyRechargeListInfo();
}
static void OnReceiveDailyRechargeBuy(const TSM_RECHARGE_BUY& msg) {
  PayAllowed(msg.IsCanBuy, ProductOfDay(msg.StdID));
}
static void OnReceiveDailyRechargeError(const PROTO_DAILY_RECHARGE::TSM_ERROR& msg) {
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}

const Handlers kDailyRecharge{{SM_RECHARGE_LISTINFO, OnReceiveDailyRechargeList},
                              {SM_RECHARGE_GET, OnReceiveDailyRechargeGet},
                              {SM_RECHARGE_BUY, OnReceiveDailyRechargeBuy},
                              {PROTO_DAILY_RECHARGE::SM_ERROR, OnReceiveDailyRechargeError}};
}
