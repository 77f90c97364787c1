// Cards that the player subscribes to, and whether the reward for the first purchase waits: Datas<Cards>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> DelegateOnReceiveCardList, DelegateOnReceiveCardUpdate, DelegateOnReceiveFirstRechargeUpdate;
}
