// Funds that the player buys, and their tasks: Datas<Funds>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveFundList, OnDelegateReceiveFundUpdate, OnDelegateReceiveFundTaskList,
    OnDelegateReceiveFundBuyNumUpdate, OnDelegateReceiveFundBuyNumActiveUpdate;
}
