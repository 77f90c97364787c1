// Shops.
#pragma once
#include "core/callback.h"
#include "engine/lang/any.h"

void OpenWebshopUIlogic(int entrance,
                        const Any& parameter = nullptr);   // WebShopEntranceEnum: the mall's screen for it

int WebShopGoodsLeft(int goodsId);   // that the player may still buy; -1: they aren't sold
void BuyWebShopGoods(int goodsId, int count);

// An activity's own offer of something that is missing, for money; `then` runs once it is his. False: it has none.
bool OfferExchange(int activity, int itemId, int missing, Callback then);

inline namespace NetDataReceiver_Depot {
void SendToServerShopAllItem(int item);   // what is in a box; Datas<Shops>().mEItemRequestType first
}
