// Finds malls, their tokens and entrances, shops and goods.
#include "data/global/shops/web_shop.h"

#include "core/device/edition.h"
#include "core/switches.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/mall_json.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/json.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
using namespace PROTO_SOCIAL_GMDP_SHOP;
using nlohmann::ordered_json;

// Turns the mall's messages and JSON into entrances, shops and goods that screens can ask for. An
// entrance is found by its FuncType and names a shop by ShopID; the shop is then sought in
// webShopList and among the children there. Shops are built once by initShop, and later only their
// refresh data and their mark as new are changed. Goods come from the pages of the open shop or
// from mOtherGoods. The constructor here reads ids that arrive as text, and leaves a new entrance
// open and without a mark.
WebShopEntrance::WebShopEntrance(const TShopSwitch& entrance)
    : FuncType(ParseOrZero(entrance.ClientDisplayPosition.Get())),
      MallID(ParseOrZero(entrance.MallID.Get())),
      ShopID(ParseOrZero(entrance.StoreID.Get())),
      AppType(entrance.Type),
      AppID(entrance.AppID) {}

std::string WebShop::GetWebShopToken(const std::string& appId) const {
  const auto token = FindBy(tShopTokens, &TShopToken::AppID, appId);
  return token ? token->Token.Get() : "";
}
// Type 0 stands for the mall on screen, so the answer then changes with curMallType.
Ref<TShopInfo> WebShop::GetWebShopInfo(std::uint32_t type) const {
  return FindBy(tWebShopInfo, &TShopInfo::Type, type ? type : curMallType);
}
Ref<WebShopEntrance> WebShop::GetWebShopEnterance(int type) const {
  return FindBy(WebShopEntranceList, &WebShopEntrance::FuncType, type);
}
int WebShop::GetCurEnteranceAppType(int entranceType, int otherwise) const {
  const auto entrance = GetWebShopEnterance(entranceType);
  return entrance ? entrance->AppType : otherwise;
}
// The entrance must be known and open itself, and both the general switch and the unlocking of the
// mall must allow it. One refusal is enough.
bool WebShop::IsOpenWebshopFunc(int type) const {
  const auto entrance = GetWebShopEnterance(type);
  return entrance && entrance->IsOpen && gSwitches.WebShopPCOpenFlag &&
         FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::ItemShangCheng);
}

// Shops

void webShopUnit::initShop(const ordered_json& shop) {
  // Coins, children and sort rules are appended without clearing, so this belongs on a new unit; a
  // second call would double them.
  const MallRecord record(shop);
  id = record.Number("id");
  parentStoreId = record.Number("parentStoreId");
  name.key = record.Words("name");
  remark.key = record.Words("remark");
  storeTemplateType = record.Number("storeTemplateType");
  operateTimeType = record.Number("operateTimeType");
  // Both times arrive as text and are read in 64 bits. A time of 0 later makes
  // GetShopActiveTimeStr leave the dates out.
  currentOperateTimeStartTimeStamp = ParseOrZero<std::int64_t>(record.Words("currentOperateTimeStartTimeStamp"));
  currentOperateTimeEndTimeStamp = ParseOrZero<std::int64_t>(record.Words("currentOperateTimeEndTimeStamp"));
  isNew = record.Words("isNew") == "1";
  for (const auto& coin : record.All("coins")) coins.push_back(ParseStrict(PlainText(coin)));
  for (const auto& child : record.All("children")) {
    // The child is put in place first and then fills itself by the same method, so children of
    // children are read too.
    subShop.push_back(webShopUnit());
    subShop.back()->initShop(child);
  }
  for (const auto& one : record.All("goodsSortRules")) {
    const MallRecord rule(one);
    sortParam.push_back(
        {rule.Number("goodsSortRuleCode"), rule.Words("goodsSortRuleCodeDesc"), rule.IsTrue("defaultBool")});
  }
}
void webShopUnit::UpdateData(const ordered_json& config) {
  // Takes the refresh part of a shop, not the shop itself: name, children and sort rules stay as
  // initShop left them.
  const MallRecord record(config);
  nextGoodsStatusRefreshTime = ParseOrZero<std::int64_t>(record.Words("nextGoodsStatusRefreshTime"));
  coinType = record.Number("coinType");
  price = record.Number("price");
  remainFreeRefreshCount = record.Number("remainFreeRefreshCount");
  remainPayRefreshCount = record.Number("remainPayRefreshCount");
}
int webShopUnit::GetDefaultSort() const {
  constexpr int kUsual = 1001;
  // The first rule marked as default wins, then the first rule of all, then the usual code. Codes
  // 5 and 8 with 8 marked give 8, without a mark 5, and an empty list gives 1001.
  for (const auto& rule : sortParam)
    if (rule.defaultBool) return rule.goodsSortRuleCode;
  return sortParam.empty() ? kUsual : sortParam[0].goodsSortRuleCode;
}
// Looks one level down only, as GetWebShopUnit does.
bool webShopUnit::IsMyOrChildShop(int shop) const {
  return shop == id || AnyOf(subShop, [=](auto& child) { return child->id == shop; });
}
std::string webShopUnit::GetNextFreshTimeStr() const {
  // With a refresh at 1000, a time of 940 leaves 60 seconds to format, and 1000 leaves 0, which
  // gives the empty text. So does a refresh time that was never set, as it is still 0.
  const std::int64_t left = nextGoodsStatusRefreshTime - CurServerTime();
  return left < 1 ? "" : GameUtil::FormatTimerString(left);
}
std::string webShopUnit::GetShopActiveTimeStr() const {
  constexpr int kUntold = 3001;
  // Dates need both ends, so a single missing one is enough to show none.
  if (VeridaSDKTypeDefine::IsVerIdaSDK() || operateTimeType == kUntold || !currentOperateTimeStartTimeStamp ||
      !currentOperateTimeEndTimeStamp)
    return "";
  return DatesOf(currentOperateTimeStartTimeStamp, currentOperateTimeEndTimeStamp);
}

Ref<webShopUnit> WebShop::GetWebShopUnit(int shopId) const {
  // Each shop is tried before its children, and its children before the next shop.
  for (const auto& shop : webShopList) {
    if (shop->id == shopId) return shop;
    if (const auto child = FindBy(shop->subShop, &webShopUnit::id, shopId)) return child;
  }
  return nullptr;
}
void WebShop::SetShopNew(webShopUnit& shop, bool isNew) {
  shop.isNew = isNew;
  // An entrance without a shop has ShopID 0, and the check keeps it from matching a unit whose id
  // is 0 as well.
  for (const auto& entrance : WebShopEntranceList)
    if (entrance->ShopID > 0 && entrance->ShopID == shop.id) entrance->IsNew = isNew;
}
void WebShop::UpdateNewFlage(const ordered_json& shop) {
  const MallRecord record(shop);
  if (const auto known = GetWebShopUnit(record.Number("id"))) SetShopNew(*known, record.Words("isNew") == "1");
  // Children are visited even if the shop around them isn't known, so each is looked up for
  // itself.
  for (const auto& child : record.All("children")) UpdateNewFlage(child);
}

// Goods

int MallShelves::FirstPage() const {
  // Here 0 means that no page was seen yet, so the first number is taken as it is; a plain minimum
  // would stay at 0. Pages 3, 2, 5 give 3, 2, 2.
  int first = 0;
  for (const auto& [number, goods] : pages) first = first ? std::min(first, number) : number;
  return first;
}
int MallShelves::LastPage() const {
  // Page numbers start at 1, so 0 can serve as the start and remains only if there are no pages.
  int last = 0;
  for (const auto& [number, goods] : pages) last = std::max(last, number);
  return last;
}
List<Ref<webShopGoodsUnit>> WebShop::webShopGoodsList() const {
  List<Ref<webShopGoodsUnit>> all;
  // Goes by page number, so the goods stand in order whatever order the pages came in. With pages
  // 2 and 4 it tries 2, 3 and 4 and skips 3. Without pages the first number is 0, which ends the
  // loop at once.
  for (int page = mShelves.FirstPage(); page && page <= mShelves.LastPage(); ++page)
    if (const auto* goods = mShelves.pages.TryGet(page)) all.insert(all.end(), goods->begin(), goods->end());
  return all;
}
List<Ref<webShopGoodsUnit>> WebShop::GetShopGoodsList() const {
  return Where(webShopGoodsList(), [](auto& goods) { return goods->IsOnShow(); });
}
Ref<webShopGoodsUnit> WebShop::GetWebShopGoodsUnit(int goodsId) const {
  // The open shop comes first: goods that are also in mOtherGoods are taken from its pages.
  const auto here = FindBy(webShopGoodsList(), &webShopGoodsUnit::id, goodsId);
  return here ? here : ValueAt(mOtherGoods, goodsId);
}
bool WebShop::IsHaveTimeGoods(int entrance) const {
  const auto way = GetWebShopEnterance(entrance);
  // Goods without a limit always count; limited ones need a remaining count above 0. The lambda
  // reads the entrance's shop without a check, so it may run only after the return has tested that
  // the entrance exists.
  const auto isLeft = [&](const webShopGoodsUnit& goods) {
    return goods.GetBelongShopID() == way->ShopID && (!goods.limitSellEnable || goods.cycleRemainBuyCount > 0);
  };
  return way && (AnyOf(mOtherGoods, [&](auto& entry) { return isLeft(*entry.second); }) ||
                 AnyOf(webShopGoodsList(), [&](auto& goods) { return isLeft(*goods); }));
}

bool IsWebShopDue() { return Datas<WebShop>().IsOpenWebshopFunc(WebShopMain); }
