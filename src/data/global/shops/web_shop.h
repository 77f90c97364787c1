// The web shop, which sells outside the game servers: which shops there are, and which buttons lead into them. Its
// shelves come from its own gateway.
#pragma once
#include "data/global/store.h"

namespace PROTO_SOCIAL_GMDP_SHOP {
struct TShopInfo;
struct TShopSwitch;
struct TShopToken;
}

inline namespace GlobalDatas {
enum WebShopEntranceEnum {
  WebShopMain = 1,
  webShopSDK,
  WebShopGift_LimitTime,
  WebShopGift_WebLockLimitGift,
  WebShopGift_SelectBySelectGift,
  WebShopGift_LinkGift,
  WebShopGift_0001,
  WebShopGift_0002,
  WebShopGift_0003,
  WebShopGift_0004,
  WebShopGift_0005,
  WebShopGift_CarnivalTask,
  webshopGift_DaySignin,
  webshopGift_CarnivalGifts,
  webshopGift_ThemeGifts,
  webshopGift_WeekCards,
  webshopGift_ActivityDraw,
  webshopGift_ActivityBP,
  webshopGood_CarnivalGoods = 51,
  webshopGood_DrawCardGoods,
  webshopGood_ActivityDrawGoods,
  webshopGood_ArenaItemGoods,
  webshopGood_MilitarySuppliesShipLottery
};

struct WebShopEntrance {
  int FuncType = 0;   // WebShopEntranceEnum
  int MallID = 0, ShopID = 0;
  int AppType = 0;   // of the shop
  std::string AppID;
  bool IsOpen = true, IsNew = false;

  WebShopEntrance() = default;
  explicit WebShopEntrance(const PROTO_SOCIAL_GMDP_SHOP::TShopSwitch& entrance);
};

struct WebShop : Facet {
  enum { Gifts = 1, Goods };   // Type of TShopInfo

  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TShopInfo>> tWebShopInfo;
  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TShopToken>> tShopTokens;   // they open the gateway: never log them
  List<Ref<WebShopEntrance>> WebShopEntranceList;
  int curMallType = Gifts;   // the shop on screen

  std::string GetWebShopToken(const std::string& appId) const;                           // empty: there is none
  Ref<PROTO_SOCIAL_GMDP_SHOP::TShopInfo> GetWebShopInfo(std::uint32_t type = 0) const;   // 0: of the shop on screen
  Ref<WebShopEntrance> GetWebShopEnterance(int funcType) const;
  int GetCurEnteranceAppType(int entrance, int defaultType) const;
  bool IsOpenWebshopFunc(int funcType) const;
};
}

// For the lobby's button, and whoever else asks
bool IsWebShopDue();
