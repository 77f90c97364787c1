// What the lobby server says about the player's money, and what the client asks of it.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveUpdateCurrencyInfo;

void SendToServerGetCurrency(const List<std::uint32_t>& types);
void UpdateCurrencyTips();   // tells what was held back: the reveal is over
}
