// Opens the pop-ups that show goods, with items of the rules.
#include "ui/gallery/goods_samples.h"

#include "core/doors/tips.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/jumps/ItemGainJumpUILogic.h"
#include "ui/common/purchases.h"
#include "ui/common/rewards.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/gallery/gallery.h"

// Registers gallery buttons that open pop-ups, many of them filled with goods from the item table.
// SampleGoods takes the entries at places 0, 97, 194 and so on until it has `count`, so the picks
// spread over the table, and a short table yields fewer. The Show functions and the lambdas build
// their data from it afresh at each click.
List<int> SampleGoods(std::size_t count) {
  constexpr int kStep = 97;
  List<int> items;
  int place = 0;
  for (auto [id, item] : GetMetaDataMap<StdItem_Stuff>())
    if (place++ % kStep == 0 && items.size() < count) items.push_back(id);
  return items;
}
List<ToastData> SampleGains(std::size_t count) {
  List<ToastData> gains;
  for (const int item : SampleGoods(count))
    gains.push_back({.mItemToastData = ItemToastData{.itemId = item, .mNumber = 12}});
  return gains;
}

static void ShowBox() {
  PROTO_SHOP::TSM_SHOP_ALLITEM box{.ItemID = std::uint32_t(SampleGoods(1)[0])};
  // The size is read before the item is added: of nine goods the first six (sizes 0 to 5) get type
  // 0 and the last three get type 1, so both types show in one box.
  for (const int item : SampleGoods(9))
    box.Items.push_back(PROTO_SHOP::TFleetItem{
        .ItemID = std::uint32_t(item), .ItemCount = 5, .ItemType = std::uint32_t(box.Items.size() > 5)});
  ShowBoxContents(box);
}
static void ShowConversion() {
  PROTO_LOTTERY_CORE::TConverItem item{.ID = std::uint32_t(SampleGoods(1)[0])};
  item.ConverItem.push_back(
      PROTO_LOTTERY_CORE::TItemLimit{.ItemStdID = std::uint32_t(SampleGoods(2)[1]), .ItemCnt = 40});
  ShowChangeGood(item);
}
static void ShowPreview() {
  List<ItemPreviewUILogic::Item> items;
  for (const int item : SampleGoods(12)) items.push_back({item, 3});
  ItemPreviewUILogic::OpenUI("奖励 Rewards", items);
}
static void ShowMissing() {
  List<QuickBuyParam> materials;
  for (const int item : SampleGoods(4)) materials.push_back({item, 24});
  ShowSkipShopUI(materials);
}

// Constructing an entry is what puts its button into the gallery's list, during static
// initialisation; the array itself is not read afterwards.
static const GallerySample kGoodsSamples[] = {
    {"rewards", [] { ShowItemToast(SampleGains(9)); }},
    {"cards", [] { ShowItemToastOne(SampleGains(10), "", 0); }},
    {"conversion", ShowConversion},
    {"box", ShowBox},
    {"preview", ShowPreview},
    {"sources", [] { ItemGainJumpUILogic::Open(SampleGoods(20)); }},
    {"missing", ShowMissing},
    {"exchange", [] { ShowQuickExchangeGoldDialog(0); }},
    {"how many", [] { ShowSelect({SampleGoods(1)[0], 20, {}}); }},
    {"no fuel", ShowEngeryTipsUI},
};
