// Shops.
#pragma once
#include "engine/lang/any.h"

void OpenWebshopUIlogic(int entrance, const Any& parameter = nullptr);   // WebShopEntranceEnum: the mall's screen for it

int WebShopGoodsLeft(int goodsId);   // that the player may still buy; -1: they aren't sold
void BuyWebShopGoods(int goodsId, int count);

inline namespace NetDataReceiver_Depot {
void SendToServerShopAllItem(int item);   // what is in a box; Datas<Shops>().mEItemRequestType first
}
