// What the mall sells, as its service tells it: price, limits, times, and what is in it.
#pragma once
#include <nlohmann/json_fwd.hpp>

#include "engine/lang.h"
#include "engine/lang/localise.h"

inline namespace GlobalDatas {
struct ItemPayvo {   // an item that is the price
  int itemId = 0, itemAmount = 0, scribedAmount = 0;
};
struct MoneyPayvo {   // real money
  std::string legalTenderCode, legalTenderLevelCode;
  std::string legalTenderPriceFen, legalTenderScribePriceFen;   // in cents
};
struct itemVo {   // in a package
  int itemId = 0, itemAmount = 0;
  std::uint32_t itemBizId = 0;   // as purchases name it
};

// Of goods, or of one stage of them
struct MallPrice {
  enum Way { Coins = 1, Items, Money, Free };
  int payType = 0;
  int coinType = 0, coinPriceFen = 0, coinScribePriceFen = 0;   // whole coins, despite their names
  List<ItemPayvo> items;
  List<MoneyPayvo> legalTenderTypeData;
  int coinDiscountShowSwitch = 0;
  std::string coinDiscount;

  void SetPrice(const nlohmann::ordered_json& pays);   // only its first entry counts
  bool IsShowDisCount() const { return coinDiscountShowSwitch == 1; }
  std::string GetDisCoutStr() const { return IsShowDisCount() ? coinDiscount : ""; }
  int GetCoinOrItemID() const;                      // 0: it costs money, or nothing
  int GetCoinOrItemAmount(bool isOld) const;        // isOld: what it cost before; 0: nothing else
  std::string GetPayMoney(bool isNewPrice) const;   // "¥6.48", "6.48USD"; empty: it has no such price
  bool IsSetlegalTenderScribePriceFen() const;      // it was dearer
  int GetGoodsType_ID(int type) const;   // 1: Type_ID of the product that pays for it. 0: the price is damaged
};

struct ItemPkgvo : MallPrice {   // a package: a choice, or a stage of a link
  enum Step { Past = 1, Now, Later };
  int pkgSortNo = 0, stepState = 0;
  bool boughtState = false;   // it can be bought now
  List<itemVo> innerItems;
};

struct webShopGoodsUnit : MallPrice {
  int id = 0, version = 0;   // the version goes with a purchase: the server refuses an old one
  int mallType = 0;          // of the mall that sells it: Type of TShopInfo
  LocalText title, subTitle, node, showLabel, caption;
  std::string goodData;                       // all that the service told, as JSON
  List<std::pair<int, std::string>> images;   // type and address
  List<int> storeIds;
  enum Template { Plain = 1, PutTogether, Linked };
  int templateCode = Plain, goodsItemType = 1;   // plain goods are one thing (1) or a bundle (2)
  List<ItemPkgvo> itemPkgList, itemPkgs;         // for lists, only the things in them; in full
  bool isNew = false;

  // Limits
  bool canBuy = true, limitSellEnable = false;
  std::string limitUnit;                    // "SUM": several at once
  int storageType = 0, storageAmount = 0;   // 1: there are only so many
  bool storageShow = false;
  int cycleBuyTotalCount = -1, cycleBuyCount = -1, cycleRemainBuyCount = -1;
  int limitSellType = 0, sellCycleType = 0, sellCycleDay = 0, sellCycleWeekNo = 0, sellCycleMonthDay = 0;
  int sellCycleTimeHour = 0, sellCycleTimeMinute = 0;
  std::int64_t cycleStartTime = 0, cycleEndTime = 0;

  // Times, in Unix seconds by the servers' clock
  int sellTimeType = 2;                                                      // 3: it is sold from a moment on
  int scheduleSellBeforeShowSwitch = 0, scheduleSellBeforeShowTimeLen = 0;   // shown so many hours before
  int scheduleOffSwitch = 0;                                                 // 1: it ends
  std::int64_t scheduleSellTimeStamp = 0, scheduleOffTimeStamp = 0, limitSellTimeStamp = 0;

  void SetData(const nlohmann::ordered_json& goods);   // a refill keeps what isn't told again
  std::string GetGoodJson() const { return goodData; }
  std::string GetImage(int type) const;   // its address; empty: it has none
  int GetBelongShopID() const { return storeIds.empty() ? -1 : storeIds[0]; }
  bool IsNormalShopGood() const { return templateCode == Plain && goodsItemType == 1; }
  List<itemVo> GetInnerItem(std::size_t package = 0) const;   // without what only counts for VIP levels

  int GetLastBuyCount() const;   // that the player may still buy
  bool IsSoldOut() const { return limitSellEnable && templateCode != Linked && cycleRemainBuyCount < 1; }
  bool IsOfOneSpan() const;      // its limit holds from one day to another, and not anew each week or month
  bool ComesBack() const;        // in the next cycle there are more
  bool IsOnShow() const;         // its shelf has it by now
  bool IsPreTimeState() const;   // it is shown before it can be bought
  bool IsCanBuy(bool showTips) const;

  // Texts, empty when there is nothing to say
  std::string GetLimitSellStr() const;
  std::string GetStartTimeStr() const, GetNextTimeStr() const, GetEndTimeStr() const;   // what is left until then
  std::string GetActiveTimeStr() const;
  bool IsUnNeedShowTime() const;
};
std::string DatesOf(std::int64_t start, std::int64_t end);   // "2023/11/15-2023/12/08"
}
