// Reads goods of the mall, and tells whether they can be bought.
#include "data/global/shops/mall_goods.h"

#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/shops/mall_json.h"
#include "data/tables/item_ids.h"
#include "engine/lang/json.h"
using nlohmann::ordered_json;

// Prices

void MallPrice::SetPrice(const ordered_json& pays) {
  // No entry leaves the price as it was. SetData relies on this, since a record without "pays"
  // arrives here as an empty list.
  if (pays.empty()) return;
  const MallRecord pay(pays[0]);
  coinDiscount = Localise(pay.Words("coinDiscount"));
  coinDiscountShowSwitch = pay.Number("coinDiscountShowSwitch");
  // A stated payMethod wins. Otherwise the way to pay follows from the fields that are there,
  // money before items before coins, and with none of them the former payType stays.
  if (pay.Has("payMethod"))
    payType = pay.Number("payMethod");
  else
    payType = pay.Has("legalTenderRelate") ? Money
              : pay.Has("relateType")      ? Items
              : pay.Has("coinType")        ? Coins
                                           : payType;
  if (payType == Coins) {
    coinType = pay.Number("coinType", 1);
    // Whole-number division: 60000 becomes 600 coins, and 1250 becomes 12, as the remainder is
    // dropped.
    coinPriceFen = pay.Number("coinPriceFen") / 100;
    coinScribePriceFen = pay.Number("coinScribePriceFen") / 100;
  } else if (payType == Items) {
    items.clear();
    for (const auto& one : pay.All("items")) {
      const MallRecord item(one);
      items.push_back({ParseOrZero(item.Words("itemId")), item.Number("itemAmount"), item.Number("scribedAmount")});
    }
  } else if (pay.Has("legalTenderTypeData")) {
    // Reached for every way but coins and items. The old prices go only when new ones are told.
    legalTenderTypeData.clear();
    for (const auto& one : pay.All("legalTenderTypeData")) {
      const MallRecord money(one);
      legalTenderTypeData.push_back({money.Words("legalTenderCode"), money.Words("legalTenderLevelCode"),
                                     money.Words("legalTenderPriceFen", "0"),
                                     money.Words("legalTenderScribePriceFen", "0")});
    }
  }
}

int MallPrice::GetCoinOrItemID() const {
  // Only the first item counts as the price, here and in GetCoinOrItemAmount, so id and amount
  // belong together.
  return payType == Coins ? coinType : payType == Items && !items.empty() ? items[0].itemId : 0;
}
int MallPrice::GetCoinOrItemAmount(bool isOld) const {
  // With an empty item list this falls through to the next line, which gives 0 because the goods
  // don't cost coins.
  if (payType == Items && !items.empty()) return isOld ? items[0].scribedAmount : items[0].itemAmount;
  return payType != Coins ? 0 : isOld ? coinScribePriceFen : coinPriceFen;
}
std::string MallPrice::GetPayMoney(bool isNewPrice) const {
  if (legalTenderTypeData.empty()) return "";
  const MoneyPayvo& price = legalTenderTypeData[0];
  // The price is a text in cents: "648" gives 6.48. Dividing as double keeps the cents.
  const double amount =
      ParseOrZero<double>(isNewPrice ? price.legalTenderPriceFen : price.legalTenderScribePriceFen) / 100;
  if (price.legalTenderCode == "sys_1697189850332") return Format("{0}USD", amount);
  // The code of the currency picks the form of the text; a code other than these two gives an
  // empty text even though there is a price.
  return price.legalTenderCode == "sys_1697189799848" ? Format("¥{0}", amount) : "";
}
bool MallPrice::IsSetlegalTenderScribePriceFen() const {
  return !legalTenderTypeData.empty() && ParseOrZero<double>(legalTenderTypeData[0].legalTenderScribePriceFen) > 0;
}
int MallPrice::GetGoodsType_ID(int type) const {
  if (legalTenderTypeData.empty()) return 0;
  const List<std::string> levels = Split(legalTenderTypeData[0].legalTenderLevelCode, ",");
  int level = 0;
  // The level code holds two numbers with a comma between them. From "3,12", type 0 takes 3 and
  // any other type takes 12; a different count of parts, or a part that is no number, gives 0.
  return levels.size() == 2 && TryParse(levels[type ? 1 : 0], level) ? level : 0;
}

// Goods

static List<itemVo> InnerItems(const MallRecord& package) {
  List<itemVo> things;
  for (const auto& one : package.All("innerItems")) {
    const MallRecord item(one);
    things.push_back({ParseOrZero(item.Words("itemId")), item.Number("itemAmount"),
                      ParseOrZero<std::uint32_t>(item.Words("itemBizId"))});
  }
  return things;
}
static ItemPkgvo PackageOf(const ordered_json& record) {
  const MallRecord package(record);
  ItemPkgvo read;
  read.pkgSortNo = package.Number("pkgSortNo");
  read.stepState = package.Number("stepState");
  read.boughtState = package.IsTrue("boughtState");
  read.innerItems = InnerItems(package);
  // The package inherits SetPrice, so each stage carries its own price, apart from that of the
  // goods.
  read.SetPrice(package.All("pays"));
  return read;
}

static void ReadLimits(webShopGoodsUnit& goods, const MallRecord& record) {
  goods.limitSellEnable = record.IsTrue("limitSellEnable");
  // If the object is missing, In hands back an empty list, on which Has is false for every key;
  // the counts then become -1, which stands for not told.
  const MallRecord counts = record.In("limitSell");
  goods.cycleBuyTotalCount = counts.Number("cycleBuyTotalCount", -1);
  goods.cycleBuyCount = counts.Number("cycleBuyCount", -1);
  goods.cycleRemainBuyCount = counts.Number("cycleRemainBuyCount", -1);
  // A told total means there is a limit, even where the flag is missing or false. IsSoldOut
  // depends on this flag.
  if (goods.cycleBuyTotalCount != -1) goods.limitSellEnable = true;
  const MallRecord all = record.In("limitSellRule");
  // Without a rule for each player the cycle fields keep their former values.
  if (!all.Has("limitPerPlaySellRule")) return;
  const MallRecord rule = all.In("limitPerPlaySellRule");
  goods.limitSellType = rule.Number("limitSellType");
  goods.sellCycleType = rule.Number("sellCycleType");
  goods.sellCycleDay = rule.Number("sellCycleDay");
  goods.sellCycleWeekNo = rule.Number("sellCycleWeekNo");
  goods.sellCycleMonthDay = rule.Number("sellCycleMonthDay");
  goods.sellCycleTimeHour = rule.Number("sellCycleTimeHour");
  goods.sellCycleTimeMinute = rule.Number("sellCycleTimeMinute");
  goods.cycleStartTime = rule.Seconds("cycleStartTime");
  goods.cycleEndTime = rule.Seconds("cycleEndTime");
}
static void ReadTimes(webShopGoodsUnit& goods, const MallRecord& record) {
  // 2 when nothing is told; IsOnShow holds back only goods of type 3.
  goods.sellTimeType = record.Number("sellTimeType", 2);
  goods.scheduleSellBeforeShowSwitch = record.Number("scheduleSellBeforeShowSwitch");
  goods.scheduleSellBeforeShowTimeLen = record.Number("scheduleSellBeforeShowTimeLen");
  goods.scheduleSellTimeStamp = record.Seconds("scheduleSellTimeStamp");
  goods.scheduleOffSwitch = record.Number("scheduleOffSwitch");
  goods.scheduleOffTimeStamp = record.Seconds("scheduleOffTimeStamp");
  goods.limitSellTimeStamp = record.Seconds("limitSellTimeStamp");
}
static void ReadPackages(webShopGoodsUnit& goods, const MallRecord& record) {
  goods.templateCode = record.Number("templateCode", 1);
  goods.goodsItemType = record.Number("goodsItemType", 1);
  if (record.Has("itemPkgList")) {
    goods.itemPkgList.clear();
    for (const auto& package : record.All("itemPkgList")) {
      // Only the things are read here, as GetInnerItem needs no more of this list; price and stage
      // come with itemPkgs.
      goods.itemPkgList.push_back({});
      goods.itemPkgList.back().innerItems = InnerItems(MallRecord(package));
    }
  }
  // A record for a list has no goodsPkg, so packages that were read in full earlier survive it.
  if (!record.Has("goodsPkg")) return;
  const MallRecord whole = record.In("goodsPkg");
  // The values inside goodsPkg replace those read from the record itself a few lines above.
  goods.templateCode = whole.Number("templateCode", 1);
  goods.goodsItemType = whole.Number("goodsItemType", 1);
  goods.itemPkgs.clear();
  for (const auto& package : whole.All("itemPkgs")) goods.itemPkgs.push_back(PackageOf(package));
}

void webShopGoodsUnit::SetData(const ordered_json& goods) {
  const MallRecord record(goods);
  goodData = JsonText(goods);
  id = record.Number("id");
  version = record.Number("version");
  title.key = record.Words("title");
  subTitle.key = record.Words("subTitle");
  node.key = record.Words("node");
  showLabel.key = record.Words("showLabel");
  caption.key = record.Words("caption");
  images.clear();
  // Emptied only when new ones are told, so that GetBelongShopID still knows the shop after a
  // refill without them.
  if (record.Has("storeIds")) storeIds.clear();
  for (const auto& image : record.All("images"))
    images.push_back({MallRecord(image).Number("type"), MallRecord(image).Words("fullPath")});
  for (const auto& store : record.All("storeIds")) storeIds.push_back(ParseOrZero(PlainText(store)));
  // A record that doesn't mention canBuy counts as not to be bought, although the field starts out
  // as true.
  canBuy = record.Number("canBuy") == 1;
  isNew = record.Words("isNew") == "1";
  storageType = record.Number("storageType");
  storageAmount = record.Number("storageAmount");
  storageShow = record.IsTrue("storageShow");
  limitUnit = record.Words("limitUnit");
  ReadTimes(*this, record);
  SetPrice(record.All("pays"));
  ReadLimits(*this, record);
  ReadPackages(*this, record);
}

std::string webShopGoodsUnit::GetImage(int type) const {
  for (const auto& [kind, address] : images)
    if (kind == type) return address;
  return "";
}
List<itemVo> webShopGoodsUnit::GetInnerItem(std::size_t package) const {
  // The full package is preferred, and the one from the list steps in when the full one is missing
  // or has nothing in it. Both lists are read by the same index.
  const auto& packages = package < itemPkgs.size() && !itemPkgs[package].innerItems.empty() ? itemPkgs : itemPkgList;
  // An index past the end gives an empty list. What is found is copied, so the erasing below
  // leaves the goods themselves untouched.
  List<itemVo> things = package < packages.size() ? packages[package].innerItems : List<itemVo>();
  std::erase_if(things, [](const itemVo& one) {   // what comes along isn't what a pack is bought for
    return one.itemId == ItemId::VipExperience || one.itemId == ItemId::MallPoints || one.itemId == ItemId::MallGrowth;
  });
  return things;
}

int webShopGoodsUnit::GetLastBuyCount() const {
  constexpr int kNoLimit = 9999;
  // Storage type 0 means stock sets no bound, and only the player's own limit counts. Otherwise
  // the smaller number wins: with 3 in stock and 5 still allowed, the answer is 3.
  if (storageType == 0) return cycleRemainBuyCount == -1 ? kNoLimit : cycleRemainBuyCount;
  return cycleRemainBuyCount == -1 ? storageAmount : std::min(storageAmount, cycleRemainBuyCount);
}
bool webShopGoodsUnit::IsPreTimeState() const {
  return scheduleSellBeforeShowSwitch != 0 && CurServerTime() < scheduleSellTimeStamp;
}
bool webShopGoodsUnit::IsOnShow() const {
  if (sellTimeType != 3) return true;
  // Seconds until the sale starts, negative once it has begun.
  const std::int64_t wait = scheduleSellTimeStamp - CurServerTime();
  // Switch 0 shows the goods from the start of the sale. Switch 1 shows them some hours earlier:
  // with a length of 24 they appear once 86400 seconds or fewer are left. Any other value keeps
  // them hidden until the end of time for type 3. The product is taken in 64 bits so that a long
  // lead can't overflow an int.
  return scheduleSellBeforeShowSwitch == 0   ? wait <= 0
         : scheduleSellBeforeShowSwitch == 1 ? wait <= scheduleSellBeforeShowTimeLen * std::int64_t(3600)
                                             : false;
}

// The key of the text that says why not; none: it can be bought.
static const char* ObstacleOf(const webShopGoodsUnit& goods) {
  // The order decides which text the player sees when several reasons hold: stock first, then his
  // limit, then the time, and the purse last.
  if (goods.storageType == 1 && goods.storageAmount < 1) return "ID_WebShopStorageAmountLimt";
  if (goods.IsSoldOut()) return "ID_WebShopCycleRemainBuyCountLimt";
  if (goods.IsPreTimeState()) return "ID_webShopPreShowNotice";
  // Only coins are compared with what the player owns; goods priced in items or real money pass
  // this check.
  const bool isPoor =
      goods.payType == MallPrice::Coins && GameUtil::GetCurrencyNum(goods.coinType) < goods.coinPriceFen;
  return isPoor ? "ID_eError_Fleet_MoneyLack" : nullptr;
}
bool webShopGoodsUnit::IsCanBuy(bool showTips) const {
  // The answer is the same with or without tips; showTips only decides whether the reason appears
  // as a toast.
  const char* obstacle = ObstacleOf(*this);
  if (obstacle && showTips) ShowToast(Localise(obstacle));
  return !obstacle;
}
