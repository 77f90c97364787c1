// The mall, which sells outside the game servers: which malls there are, which buttons lead into them, and what stands
// in the shop that is open. The shelves come from a service of its own (handlers/shops/mall.h).
#pragma once
#include <nlohmann/json_fwd.hpp>

#include "data/global/store.h"
#include "engine/lang/localise.h"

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

struct webShopGoodsUnit;

struct webShopUnit {                        // a shop of a mall, perhaps with shops in it
  enum { Refreshes = 2, ForCardHolders };   // storeTemplateType
  struct goodsSortRules {
    int goodsSortRuleCode;
    std::string goodsSortRuleCodeDesc;
    bool defaultBool;
  };
  int id = 0, parentStoreId = 0, storeTemplateType = 0, operateTimeType = 0;
  LocalText name, remark;
  bool isNew = false;
  List<int> coins;   // that it takes
  List<Ref<webShopUnit>> subShop;
  List<goodsSortRules> sortParam;
  std::int64_t currentOperateTimeStartTimeStamp = 0, currentOperateTimeEndTimeStamp = 0;   // Unix seconds; 0: always

  // When it gets new goods, and what it costs to have them now
  std::int64_t nextGoodsStatusRefreshTime = 0;
  int coinType = 0, price = 0, remainFreeRefreshCount = 0, remainPayRefreshCount = 0;

  void initShop(const nlohmann::ordered_json& shop);
  void UpdateData(const nlohmann::ordered_json& refreshGoodsConfig);
  int GetFirstShopID() const { return subShop.empty() ? id : subShop[0]->id; }
  int GetDefaultSort() const;
  bool IsMyOrChildShop(int shop) const;
  std::string GetNextFreshTimeStr() const;    // what is left; empty: it is due
  std::string GetShopActiveTimeStr() const;   // its dates; empty: always
};

// The goods of the open shop, as far as they have come.
struct MallShelves {
  int shop = 0, sort = 0, pageSize = 0;           // every page is asked for as the first one was
  Dict<int, List<Ref<webShopGoodsUnit>>> pages;   // by their number, from 1 on
  int pageNo = 0, totalPages = 0;                 // the last one that came
  int FirstPage() const, LastPage() const;        // 0: there is none yet
};

struct WebShop : Facet {
  enum { Gifts = 1, Goods };   // Type of TShopInfo

  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TShopInfo>> tWebShopInfo;
  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TShopToken>> tShopTokens;   // they open the gateway: never log them
  List<Ref<WebShopEntrance>> WebShopEntranceList;
  int curMallType = Gifts;   // the mall on screen

  List<Ref<webShopUnit>> webShopList;   // its shops
  int curSelectShopID = -1;             // the open one; -1: none
  int curSelectIndex = 0;               // where the goods stood that the player touched last
  MallShelves mShelves;
  Dict<int, Ref<webShopGoodsUnit>> mOtherGoods;   // of other screens, such as passes, by id

  Ref<webShopUnit> GetWebShopUnit(int shopId) const;              // none: it isn't in this mall
  List<Ref<webShopGoodsUnit>> webShopGoodsList() const;           // all pages
  List<Ref<webShopGoodsUnit>> GetShopGoodsList() const;           // those that are on show by now
  Ref<webShopGoodsUnit> GetWebShopGoodsUnit(int goodsId) const;   // none: nobody has asked for it yet
  bool IsHaveTimeGoods(int entrance) const;                       // something is left to buy there
  void SetShopNew(webShopUnit& shop, bool isNew);                 // and its entrances with it
  void UpdateNewFlage(const nlohmann::ordered_json& shop);        // and those in it

  std::string GetWebShopToken(const std::string& appId) const;                           // empty: there is none
  Ref<PROTO_SOCIAL_GMDP_SHOP::TShopInfo> GetWebShopInfo(std::uint32_t type = 0) const;   // 0: of the shop on screen
  Ref<WebShopEntrance> GetWebShopEnterance(int funcType) const;
  int GetCurEnteranceAppType(int entrance, int defaultType) const;
  bool IsOpenWebshopFunc(int funcType) const;
};
}

// For the lobby's button, and whoever else asks
bool IsWebShopDue();
