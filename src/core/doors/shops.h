// Shops.
#pragma once

bool IsStraightUpWelfareOpen();      // the offer that pops up once for each role
int WebShopGoodsLeft(int goodsId);   // that the player may still buy; -1: they aren't sold
void BuyWebShopGoods(int goodsId, int count);

inline namespace NetDataReceiver_Depot {
void SendToServerShopAllItem(int item);   // what is in a box; Datas<Shops>().mEItemRequestType first
}
