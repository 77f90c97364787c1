/*
 * Sorts the port's news into likes and everything else, and keeps both lists in PortMessages. A
 * full list replaces both without notifying.
 */
#include "handlers/port/port_messages.h"

#include "data/global/port/port_messages.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_NAVALPORTMESSAGE;

inline namespace NetDataReceiver_Depot {
static void OnReceiveNavalPortMessageList(const TSM_NP_MESSAGE_LIST& msg) {
  PortMessages& news = Datas<PortMessages>();
  news.mNavalPortMessageList = msg.mes;
  news.mNavalPortMessageLikeList = msg.mes_like;
}
static void OnReceiveNavalPortMessageAdd(const TSM_NP_MESSAGE_ADD& msg) {
  PortMessages& news = Datas<PortMessages>();
  // An empty message neither raises HasNews nor notifies.
  if (!msg.mes) return;
  (msg.mes->messageid == kPortLiked ? news.mNavalPortMessageLikeList : news.mNavalPortMessageList).push_back(msg.mes);
  // Set before the notification, so listeners already see it. Nothing here resets it.
  news.HasNews = true;
  OnDelegateReceiveNavalPortMessageAdd();
}

const Handlers kPortMessages{{SM_NP_MESSAGE_LIST, OnReceiveNavalPortMessageList},
                             {SM_NP_MESSAGE_ADD, OnReceiveNavalPortMessageAdd}};
}
