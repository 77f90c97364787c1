// The lobby's shops: goods, draws and what they cost.
#pragma once
#include "engine/lang.h"

namespace PROTO_SHOP {
struct TCM_SHOP_BUY;
struct TSM_SHOP_LOTTERY;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Shops>(); these say what has changed.
inline Notification<> OnReceiveShopRefresh;         // a shop's goods, once its status is there too
inline Notification<> OnReceiveShopStatusRefresh;   // what opens, and when
inline Notification<> OnReceiveShopGuildRed;        // draws in the guild's shop
inline Notification<> DelegateOnReceiveHandleShopAllItem;
// What a draw gave: in a shop, in the guild, in the lobby
inline Notification<const PROTO_SHOP::TSM_SHOP_LOTTERY&> OnReceiveShopLotteryReward, OnReceiveShopFleetLotteryReward,
    OnReceiveDepotLotteryReward;

void OfferDiamonds(int missing);   // made of super diamonds, or bought: the player lacks so many
void SendToServerShopBuy(const PROTO_SHOP::TCM_SHOP_BUY& goods);
void SendToServerShopGetItemList(std::uint32_t shop);       // its goods and its status
void SendToServerShopRefreshItemList(std::uint32_t shop);   // other goods, which may cost
}
