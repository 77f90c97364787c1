// What the shop's screens show at the moment: each of them asks.
#pragma once
#include "engine/lang.h"

class UIBase;

enum EShopShowDataType { EShowPanel_Shop, EShowPanel_Sports };
enum EShopShowPanel {
  EShopShowPanel_Shop,
  EShopShowPanel_Activity,
  EShopShowPanel_Guild,
  EShopShowPanel_3,
  EShopShowPanel_4,
  EShopShowPanel_Sports,
  EShopShowPanel_WsrShipTaskShop,
};

namespace GameUtil {
inline EShopShowDataType ShopShowDataType = EShowPanel_Shop;
inline int ShopOldShowType = 0;                // the one before
int GetShopShowPanelID(Weak<UIBase> uibase);   // EShopShowPanel; -1: no shop
}
