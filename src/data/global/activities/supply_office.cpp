// Reads which pages of the supply office are open, and which of them give something for nothing.
#include "data/global/activities/supply_office.h"

#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryShop.h"
#include "tables/StdLotteryShopPage.h"

// A page with a StdLotteryCore row needs its activity to be on, from StartTime up to but not
// including StopTime, and draws left. With a LotteryLimitMax of 10, it is open after 9 draws and
// closed after 10. If there are no counts yet, the limit doesn't apply.
bool GetPageIsOpen(int page) {
  const auto lottery = FindMetaData<StdLotteryCore>(page);
  if (!lottery) return true;   // what shops sell is always there
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(lottery->LotteryActivity);
  if (!activity || CurServerTime() < activity->StartTime || CurServerTime() >= activity->StopTime) return false;
  const auto counts = GetLotteryDrawCntInfo(Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(page)));
  return !counts || int(counts->LotteryResCnt) < lottery->LotteryLimitMax;
}

// Numbers below 1 are dropped as empty places. Only a featured tab loses its closed pages; other
// tabs keep theirs, so a page listed here isn't necessarily open.
List<int> PagesOf(const StdLotteryShop& tab) {
  return Where(GetPropertyList<int>(Row<StdLotteryShop>(&tab), "LotteryShopPage"),
               [&](int page) { return page > 0 && (tab.Type != Supply_Featured || GetPageIsOpen(page)); });
}
// A featured tab vanishes once its last page closes, because a tab without pages isn't shown. An
// OpenLevel of 0 means that no unlock is asked for.
List<Row<StdLotteryShop>> SupplyTabs() {
  return SortedBy(&StdLotteryShop::Rank, RowsWhere<StdLotteryShop>([](const StdLotteryShop& tab) {
    return !PagesOf(tab).empty() && (tab.OpenLevel == 0 || FunctionPreviewHelper::GetIsFunctionVisible(tab.OpenLevel));
  }));
}

static bool HasFreeRequisition(std::uint32_t shop, int type) {   // for ships of that type
  const auto data = Datas<Shops>().GetShopData(shop);
  return data && data->itemList && AnyOf(data->itemList->items, [=](auto& item) {
           // GoodsName is read as the number of a ship type here. A text that is no number becomes
           // 0 and so can't match a real type.
           return ParseOrZero(ToText(item->GoodsName)) == type &&
                  AnyOf(item->ShopGoods, [](auto& goods) { return IsFreeDraw(*goods); });
         });
}
// For requisitions the page's propid1 is the ship type to look for in the shop. For the other tabs
// the page number is also the key in StdLotteryCore, and the inner HasFreeDraw is another
// overload, not a recursion. Featured pages are tested for being open here too, since a caller may
// pass a page that didn't come from PagesOf.
bool HasFreeDraw(const StdLotteryShop& tab, int page) {
  if (tab.Type == Supply_Requisitions)
    return HasFreeRequisition(ShopId::Requisitions, GetMetaData<StdLotteryShopPage>(page)->propid1);
  return (tab.Type != Supply_Featured || GetPageIsOpen(page)) &&
         HasFreeDraw(FindMetaData<StdLotteryCore>(page), DrawRule::Office);
}
// A free voucher belongs to the whole requisitions tab, so it is news even if none of its pages
// has a free draw.
bool HasSupplyNews(const StdLotteryShop& tab) {
  return (tab.Type == Supply_Requisitions && HasFreeVoucher(ShopId::Requisitions)) ||
         AnyOf(PagesOf(tab), [&](int page) { return HasFreeDraw(tab, page); });
}
// Goes through SupplyTabs, so something free on a tab that the player can't see gives no red
// point.
bool HasFreeMilitarySupplies() {
  return AnyOf(SupplyTabs(), [](auto& tab) { return HasSupplyNews(*tab); });
}
