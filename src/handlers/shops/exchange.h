// Offers of an activity: some items for others. Datas<Exchange>() has them, and how often each was taken.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> DelegateOnReceiveExChange;                     // a list or a count
inline Notification<std::uint32_t> DelegateOnReceiveExChangeCount;   // of that offer
inline Notification<> OnExchangeRefused;

void AskForExchanges();   // what is offered, then what was taken
void SendToServerExChangeListData();
void SendToServerGetExChangeList();
void SendToServerExChange(std::uint32_t exchangeID, std::uint32_t count);
}
