// What was taken is filed by activity, so the offers have to be there first.
#include "handlers/shops/exchange.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/exchange.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_EXCHANGE.h"
using namespace PROTO_EXCHANGE;

inline namespace NetDataReceiver_Depot {
static Exchange& All() { return Datas<Exchange>(); }

static void OnReceiveHandleExChangeStdData(const TSM_LIST_DATA& msg) {
  for (const auto& offer : msg.ExchangeDatas) All().StdTExchangeDatas[offer->ExchangeID] = offer;
  DelegateOnReceiveExChange();   // prices may be others
}
static void OnReceiveHandleExChangeList(const PROTO_EXCHANGE::TSM_LIST& msg) {
  All().ListTExchange.Clear();
  for (const auto& taken : msg.Exchanges)
    if (const auto offer = All().GetTExchangeData(taken->ExchangeID))
      All().ListTExchange[int(offer->ActivityID)].push_back(taken);
  DelegateOnReceiveExChange();
}
static void OnReceiveHandleExChangeCount(const TSM_COUNT& msg) {
  bool isListed = false;
  for (auto& [activity, all] : All().ListTExchange)
    if (const auto taken = FindBy(all, &TExchange::ExchangeID, msg.ExchangeID)) {
      taken->Count = msg.Count;
      isListed = true;
    }
  const auto offer = All().GetTExchangeData(msg.ExchangeID);
  if (!isListed && offer)   // some servers list only what was taken before
    All().ListTExchange[int(offer->ActivityID)].push_back(
        TExchange{.ExchangeID = msg.ExchangeID, .Count = msg.Count, .CountSettime = msg.CountSettime});
  DelegateOnReceiveExChangeCount(msg.ExchangeID);
  DelegateOnReceiveExChange();
}
static void OnReceiveHandleExChangeError(const PROTO_EXCHANGE::TSM_ERROR& msg) {
  ShowErrorMsg(msg.error);
  OnExchangeRefused();
}

void AskForExchanges() {
  Send(CM_LIST_DATA);
  Send(PROTO_EXCHANGE::CM_LIST);
}
void SendToServerExChangeListData() { Send(CM_LIST_DATA); }
void SendToServerGetExChangeList() { SendAndWait(PROTO_EXCHANGE::CM_LIST); }
void SendToServerExChange(std::uint32_t exchangeID, std::uint32_t count) {
  SendAndWait(PROTO_EXCHANGE::CM_EXCHANGE, {.ExchangeID = exchangeID, .Count = count});
}

const Handlers kExchange{{SM_LIST_DATA, OnReceiveHandleExChangeStdData},
                         {PROTO_EXCHANGE::SM_LIST, OnReceiveHandleExChangeList, HideWaiting},
                         {SM_COUNT, OnReceiveHandleExChangeCount, HideWaiting},
                         {PROTO_EXCHANGE::SM_ERROR, OnReceiveHandleExChangeError, HideWaiting}};
}
