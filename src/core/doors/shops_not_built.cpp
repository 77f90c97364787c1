/*
 * No goods are ever on sale here: the count stays -1.
 */
#include "core/doors/shops.h"
#include "engine/lang.h"

int WebShopGoodsLeft(int goodsId) { return NOT_BUILT_YET(Format("web shop goods {0}", goodsId)), -1; }
void BuyWebShopGoods(int goodsId, int) { NOT_BUILT_YET(Format("buying web shop goods {0}", goodsId)); }
