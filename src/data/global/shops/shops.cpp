// Finds goods, and reads the rules of shops.
#include "data/global/shops/shops.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/shop_records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPreview.h"
#include "tables/StdPreviewItem.h"
#include "tables/StdShopDiscount.h"
#include "tables/StdShopSheet.h"
#include "tables/StdSupplycenterpicture.h"
using namespace PROTO_SHOP;

// Looks up shops as the server sent them, and the rows of the tables that describe them. The
// lookups chain from shop to item list to item to goods, and the first link that is absent gives
// null. ShopItemSort changes the stored list itself, so whoever reads the items afterwards sees
// the new order. GetShopDisplayPageData depends on ShowShopDisplayID and ShowShopDisplayGroupID,
// which have to be set before it is called.
Ref<sShopDatas> Shops::GetShopData(std::uint32_t shop) const { return ValueAt(ShopDatas, shop); }
Ref<TShopItem> Shops::GetShopItemData(std::uint32_t shop, std::uint32_t item) const {
  const Ref<sShopDatas> data = GetShopData(shop);
  return data && data->itemList ? FindBy(data->itemList->items, &TShopItem::ShopItemID, item) : nullptr;
}
Ref<TShopGoods> Shops::GetShopGoodsData(std::uint32_t shop, std::uint32_t itemId, std::uint32_t goods) const {
  const Ref<TShopItem> item = GetShopItemData(shop, itemId);
  return item ? FindBy(item->ShopGoods, &TShopGoods::ItemStdID, goods) : nullptr;
}

// An item is judged by the first of its goods alone. Without goods it gives an empty row, which
// ShopItemSort treats like one that the rules lack.
static Row<StdItem_Stuff> FirstGoods(const Ref<TShopItem>& item) {
  return item->ShopGoods.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(item->ShopGoods[0]->ItemStdID);
}
// An item that the rules lack keeps its place: those before and behind it are sorted by themselves.
void Shops::ShopItemSort(std::uint32_t shop) {
  const Ref<sShopDatas> data = GetShopData(shop);
  // A shop is marked only when its list is there, so a call that comes too early doesn't use up
  // its one sorting.
  if (!data || !data->itemList || mSorted.Contains(shop)) return;
  mSorted.push_back(shop);
  auto& items = data->itemList->items;
  const auto isUnknown = [](const Ref<TShopItem>& item) { return !FirstGoods(item); };
  // Each round sorts the run up to the next unknown item. With showsort 5, 2, unknown, 9, 1 the
  // runs are (5, 2) and (9, 1), and the result is 2, 5, unknown, 1, 9.
  for (auto begin = items.begin(); begin != items.end();) {
    const auto end = std::find_if(begin, items.end(), isUnknown);
    List<Ref<TShopItem>> known(begin, end);
    Sort(known, [](auto& a, auto& b) { return FirstGoods(a)->showsort < FirstGoods(b)->showsort; });
    std::copy(known.begin(), known.end(), begin);
    // Steps over the unknown item. When the run reached the end there is none, and one step more
    // would leave the list.
    begin = end == items.end() ? end : end + 1;
  }
}

List<Ref<TFleetItem>> Shops::GetLotteryShopItem(int item) const { return ValueAt(LotteryShopItems, item); }

// The first row with this id counts; without one the row is empty.
Row<StdShopSheet> GlobalDatas::ShopSortDatas(int shop) {
  const auto sheets = Where(RowsInARow<StdShopSheet>(), [=](auto& row) { return row->id == shop; });
  return sheets.empty() ? Row<StdShopSheet>() : sheets[0];
}
List<Row<StdShopDiscount>> GlobalDatas::ShopDiscountDatas(std::uint32_t shop) {
  return Where(RowsInARow<StdShopDiscount>(), [=](auto& row) { return row->shop_id == int(shop); });
}
Row<StdPreview> GlobalDatas::GetShopDisplayPageData(int tag) {
  const Shops& shops = Datas<Shops>();
  // Shop item, group and tag must all match, and the first such page wins.
  for (const auto& page : RowsInARow<StdPreview>())
    if (page->StdShopGroupItemID == shops.ShowShopDisplayID && page->StdShopGroupID == shops.ShowShopDisplayGroupID &&
        page->NewType == tag)
      return page;
  return Row<StdPreview>();
}
List<Row<StdPreviewItem>> GlobalDatas::GetShopDisplayItemData(int preview) {
  return Where(RowsInARow<StdPreviewItem>(), [=](auto& row) { return row->previewID == preview; });
}
List<Row<StdSupplycenterpicture>> GlobalDatas::GetShopSupplyCenterPic(int shipType) {
  return RowsWhere(&StdSupplycenterpicture::shiptype, shipType);
}
