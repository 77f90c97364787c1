// Keeps the groups.
#include "handlers/shops/new_player_gifts.h"

#include "data/global/shops/gifts.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "net/codec/handlers.h"
using namespace PROTO_NEW_PLAYER_GIFT;

inline namespace NetDataReceiver_Depot {
static void OnReciveNewPlayerGiftInfo(const TSM_GIFTSHOP_INFO& msg) {
  Datas<Gifts>().InitGiftGroupMap(msg.GiftGroupList);
  OnRefresh(msg.GiftGroupList);
}
static void OnReciveRefreshNewPlayerGiftInfo(const TSM_UPDATE_GIFTGROUP& msg) {
  Datas<Gifts>().RefreshGiftGroup(msg.GiftGroupINFO);
  OnRefreshGiftInfo(msg.GiftGroupINFO);
}

void SendNewGifInfo() { Send(CM_GIFTSHOP_INFO); }

const Handlers kNewPlayerGifts{
    {SM_GIFTSHOP_INFO, OnReciveNewPlayerGiftInfo},
    {SM_UPDATE_GIFTGROUP, OnReciveRefreshNewPlayerGiftInfo},
};
}
