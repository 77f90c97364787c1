// Packs that are there anew each day, and chests for buying on many days: Datas<DailyRecharge>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateDailyRechargeListInfo;
}

void SendToServerDailyRechargeList();
void BuyDailyPack(std::uint32_t pack);                    // asks for it; the answer pays
void SendToServerDailyRechargeGet(std::uint32_t chest);   // for buying on so many days
void SendToServerDailyGetpackTask(std::uint32_t offer);   // the reward of a task among the packs
