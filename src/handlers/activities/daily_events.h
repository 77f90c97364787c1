// Events of seven days: what the captain did, bought and took in each.
#pragma once
#include "engine/lang.h"

struct StdTaskManage;
struct StdThe7dayActivityShop;
struct StdThe7dayProgressReward;

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDailyEventUpdate;   // of any of them

void SendToServer7DayShopBuy(const StdThe7dayActivityShop& bargain);
void SendToServer7DayTaskReward(const StdTaskManage& task);
void SendToServer7DayProgressReward(const StdThe7dayProgressReward& chest);
}
