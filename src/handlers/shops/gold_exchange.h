// War funds: Datas<GoldExchangeRecords>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveExchangeGoldInfo, OnDelegateReceiveExchangeGoldShootUpdate;
inline Notification<int> OnDelegateReceiveExchangeGoldTypeInfo;   // so many came just now
inline Notification<> OnGoldPartyResults;                         // all that were so far
inline Notification<std::uint32_t> OnGoldPartyResult;             // of StdGoldRaiseMeeting: just now
}

void SendServerExchangeGold();   // asks how often the player may still do it
void SendServerExchangeGoldType(int times);
void AskGoldParty();
void SpinAtGoldParty();
