// The shop of the nations' war: Datas<WarShop>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_SLG {
inline Notification<> OnReceiveSLGWarShopInfo;   // what the player has bought

void SendSLGWarShopInfo();
void SendSLGWarShopBuy(std::uint32_t stdShopBuyID, std::uint32_t count);
}
