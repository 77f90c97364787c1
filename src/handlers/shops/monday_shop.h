// The Monday shop: Datas<MondayShop>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReciveModayShopListCallBack;            // today's question, and what the player has bought
inline Notification<> OnReciveBuyMondayShopItemCallBack;        // he has bought more; he has been told
inline Notification<> OnReciveAnswerMondayShopItemIdCallBack;   // whether his answer was right

void SendRequestModayShopList();
void SendModayShopBuyRequest(int goods, int count);
void SendModayShopAnswer(int goods, int answer);   // right, it makes those goods cheaper
}
