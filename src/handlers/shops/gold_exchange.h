// War funds: Datas<GoldExchangeRecords>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveExchangeGoldInfo, OnDelegateReceiveExchangeGoldShootUpdate;
inline Notification<int> OnDelegateReceiveExchangeGoldTypeInfo;   // so many came just now
inline Notification<> OnExchangeGoldRefusal;
}

void SendServerExchangeGold();   // asks how often the player may still do it
void SendServerExchangeGoldType(int times);
