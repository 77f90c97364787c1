// Goods on the market, and some that go there.
#include "data/tables/market.h"
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/market/BourseGoodsInfo.h"
#include "market/BourseGoodsInfoTips.h"
#include "market/BourseGoodsWindow.h"
#include "messages/PROTO_ITEM.h"

constexpr std::uint32_t kGoods = 1201012;
static void ShowListing() {
  const auto now = std::int64_t(CurServerTime());
  BourseGoodsInfo goods;
  goods.GoodsNum = 20;
  goods.GoodsPrice = "24000";
  goods.ItemStdID = kGoods;
  goods.IsItemTo = 0;
  // On sale for an hour, with 25 hours left: 90,000 seconds are a day and an hour.
  goods.SellStartTime = now - 3600;
  goods.SellEndTime = now + 90'000;
  Open<BourseGoodsInfoTips>(ListedGoods(New<BourseGoodsInfo>(goods)));
}
static void Sell() {
  constexpr std::uint32_t kEntry = 990;   // in the storage
  // The window is told which storage entry is for sale, so that entry has to exist before it
  // opens. ItemID 990 is the entry and StdItemId the kind of goods; they return below as Uid and
  // ItemId.
  Datas<Storage>().AddStorageItem(PROTO_ITEM::TCltItemInfo{.ItemID = kEntry, .StdItemId = kGoods, .Count = 40});
  Open<BourseGoodsWindow>(BourseOpenWinData{.Uid = kEntry, .ItemId = kGoods, .ItemType = GoodsKind::Stack});
}
const Opener kOpeners[] = {{"BourseGoodsInfoTips", ShowListing}, {"BourseGoodsWindow", Sell}};
