// Cards that the player subscribes to, and whether the reward for the first purchase waits: Datas<Cards>().
#pragma once
#include "engine/lang.h"

namespace PROTO_DIAMOND {
enum ECardId : std::int32_t;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> DelegateOnReceiveCardList, DelegateOnReceiveCardUpdate, DelegateOnReceiveFirstRechargeUpdate;
}

void OnSendToServerGetCardDiamond(PROTO_DIAMOND::ECardId card);   // what it pays today
void OnSendToServerBuyCardDiamond(PROTO_DIAMOND::ECardId card);   // for super diamonds
void SendToServerFirstRechargeReward();
