// The player's VIP gifts: Datas<Recharge>().VipGifts.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveVipGifts;   // one was taken or bought
}

void SendToServerGetState(bool isShowUI, int showLevel);   // true: the answer opens the VIP screen, at that level
void SendToServerGetNocostGift(int level);                 // the free one
void SendToServerGetCostGift(int level);
void SendToServerGetGive();   // the gift of the day
