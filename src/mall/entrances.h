// From an entrance of the mall, or from goods, to the screen that sells them. Other features open one by
// OpenWebshopUIlogic (core/doors/shops.h).
#pragma once

inline namespace GlobalDatas {
struct webShopGoodsUnit;
}

void PushBuyPanel(const webShopGoodsUnit& goods);
