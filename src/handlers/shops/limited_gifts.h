// Gifts that are on offer for a short time: Datas<LimitTimeGifts>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveGIFT_LISTSuccess;
inline Notification<int> OnDelegateReceiveGIFT_BUYSuccess;   // the gift
}

void OnSendToServerMYSTERY_GIFT_LIST();
void ForgetPopUp(int gift);      // its pop-up was seen
void BuyLimitedGift(int gift);   // asks for it; when it is for real money, the answer pays
