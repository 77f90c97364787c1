// Knows the pages, and which shops may be entered.
#include "shop/shop_pages.h"

#include <map>

#include "core/doors/account.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/shops/chosen_draws.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/shop_ids.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdShopSheet.h"

// Keeps a table from a shop's ShowType to the class of its page, and uses it to decide which shops
// get a tab. ShopPage objects fill the table as they are constructed, and FindShopPage gives null
// for a kind that has none. ShopsWithTabs filters the known shops through HasTab and then puts
// them in order.
static std::map<int, const std::type_info*>& Pages() {
  // A static inside a function is made on the first call, so a ShopPage constructed at start-up
  // finds the map ready, whatever the order of the source files.
  static std::map<int, const std::type_info*> pages;
  return pages;
}
ShopPage::ShopPage(int showType, const std::type_info& page) { Pages()[showType] = &page; }
const std::type_info* FindShopPage(int showType) {
  const auto found = Pages().find(showType);
  return found == Pages().end() ? nullptr : found->second;
}

static bool HasTab(const PROTO_SHOP::TSM_SHOP_STATUS& shop) {
  using namespace ShopId;
  const bool isChosenDraws = shop.ShopID == ChosenDraws;
  if (isChosenDraws && shop.UIID == NormalShops) return false;   // the supply office has them, and the draws
  if (shop.ShopID == Requisitions || shop.ShopID == PointExchange || shop.ShopID == Partner) return false;
  if (shop.ShopID == NewCaptains &&
      !(FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::NewPlayerGift) &&
        Datas<Gifts>().IsOpenGift()))
    return false;
  const std::string package = ToText(shop.PackageName);   // of an edition that has it alone
  // Chosen draws get their tab even when the status isn't Opened, but they still need a page and a
  // matching package.
  return (shop.Opened || isChosenDraws) && FindShopPage(int(shop.ShowType)) &&
         (package.empty() || package == SDKConnectorManager::GetPackageName());
}

List<Ref<sShopDatas>> ShopsWithTabs(ShopTabSet tabs) {
  List<std::pair<Row<StdShopSheet>, Ref<sShopDatas>>> shops;
  for (const auto& [id, shop] : Datas<Shops>().ShopDatas) {
    if (!shop->statu || int(shop->statu->UIID) != tabs || !HasTab(*shop->statu)) continue;
    shops.push_back({ShopSortDatas(int(id)), shop});
  }
  auto listed = Where(shops, [](auto& one) { return bool(one.first); });
  Sort(listed, [](auto& a, auto& b) { return a.first->sequence < b.first->sequence; });
  // Sorted shops go back into the slots that listed shops held. With A (sequence 3), B (not
  // listed) and C (sequence 1), the result is C, B, A. The iterator advances once for each listed
  // shop, so it can't run past the end.
  auto next = listed.begin();
  List<Ref<sShopDatas>> sorted;   // a shop that the rules don't list keeps its place
  for (const auto& [sheet, shop] : shops) sorted.push_back(sheet ? (next++)->second : shop);
  return sorted;
}
