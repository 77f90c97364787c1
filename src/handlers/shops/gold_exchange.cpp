// Keeps what the server says of them.
#include "handlers/shops/gold_exchange.h"

#include "core/doors/toasts.h"
#include "data/global/shops/gold_exchange.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "net/codec/handlers.h"
using namespace PROTO_EXCHANGE_GOLD;

void SendServerExchangeGold() { Send(CM_INFO); }
void SendServerExchangeGoldType(int times) { Send(CM_EXCHANGE_TYPE, {.times = std::uint32_t(times)}); }
void AskGoldParty() { Send(CM_SHOOT_INFO); }
void SpinAtGoldParty() { Send(CM_SHOOT_START); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveExchangeGoldInfo(const TSM_INFO& msg) {
  Datas<GoldExchangeRecords>().Info = msg;
  OnDelegateReceiveExchangeGoldInfo();
}
static void OnReceiveExchangeGoldType(const TSM_EXCHANGE_TYPE& msg) {
  auto& records = Datas<GoldExchangeRecords>().TExchangeDataItems;
  records.insert(records.end(), msg.exchangedata.begin(), msg.exchangedata.end());
  OnDelegateReceiveExchangeGoldTypeInfo(int(msg.exchangedata.size()));
}
static void OnReceiveExchangeGoldShoot(const TSM_SHOOT_UPDATA& msg) {
  Datas<GoldExchangeRecords>().Party = msg;
  OnDelegateReceiveExchangeGoldShootUpdate();
}
static void OnReceiveExchangeGoldShootResult(const TSM_SHOOT_RESULT& msg) {
  OnGoldPartyResult(msg.StdGoldRaiseMeeting);
}
static void OnReceiveExchangeGoldShootGetList(const TSM_SHOOT_GETLIST& msg) {
  Datas<GoldExchangeRecords>().PartyResults = msg.shoot_list;
  OnGoldPartyResults();
}
static void OnReceiveExchangeGoldError(const PROTO_EXCHANGE_GOLD::TSM_ERROR& msg) { ForceErrorMsg(msg.error); }

const Handlers kGoldExchange{{SM_INFO, OnReceiveExchangeGoldInfo},
                             {SM_EXCHANGE_TYPE, OnReceiveExchangeGoldType},
                             {SM_SHOOT_UPDATA, OnReceiveExchangeGoldShoot},
                             {SM_SHOOT_RESULT, OnReceiveExchangeGoldShootResult},
                             {SM_SHOOT_GETLIST, OnReceiveExchangeGoldShootGetList},
                             {PROTO_EXCHANGE_GOLD::SM_ERROR, OnReceiveExchangeGoldError}};
}
