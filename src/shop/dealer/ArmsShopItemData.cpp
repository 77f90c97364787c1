// Joins the rules with what the server says.
#include "shop/dealer/ArmsShopItemData.h"

#include "data/global/market/munition_store.h"
#include "data/global/shops/shelves.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "tables/StdGoods.h"
#include "tables/StdItem_Stuff.h"

// Looks up the goods by the server's ShopID and their item by ItemId; info must not be null. If
// either row is missing, Stuff stays empty, the object counts as false and ArmsDealerGoods leaves
// it out. The price and limit methods read ShopItemData without a test, so they rely on that.
ArmsShopItemData::ArmsShopItemData(const Ref<PROTO_MUNITION_STORE::TShopInfo>& info)
    : ShopInfo(info), ShopItemData(GetMetaData<StdGoods>(int(info->ShopID))) {
  if (ShopItemData) Stuff = GetMetaData<StdItem_Stuff>(ShopItemData->ItemId);
}

std::int64_t ArmsShopItemData::PurchasesLeft() const {
  // A limit of 0 means no limit, not sold out.
  if (ShopItemData->limitTimes == 0) return kNoLimit;
  // With a limit of 5 and 7 bought, it gives 0 instead of -2.
  return std::max<std::int64_t>(std::int64_t(ShopItemData->limitTimes) - ShopInfo->buyCount, 0);
}

static Cost Total(const StdGoods& goods, std::uint32_t count, int percent) {
  // Multiplied in 64 bits and divided last: 33 at 50 percent gives 16, the fraction being dropped.
  // The result is then capped to what an int can hold.
  const std::int64_t total = std::int64_t(goods.Price) * count * percent / 100;
  return Cost(goods.Currency, int(std::min<std::int64_t>(total, std::numeric_limits<int>::max())));
}
Cost ArmsShopItemData::Price(std::uint32_t count) const { return Total(*ShopItemData, count, 100); }
Cost ArmsShopItemData::RebatedPrice(std::uint32_t count) const {
  return Total(*ShopItemData, count, ShopItemData->Discount);
}
bool ArmsShopItemData::HasRebate() const { return ShopItemData->Discount < 100; }

List<ArmsShopItemData> ArmsDealerGoods() {
  List<ArmsShopItemData> all;
  if (const auto& info = Datas<MunitionStore>().MunitionStoreInfo)
    for (const auto& one : info->shopinfo)
      if (const ArmsShopItemData goods(one); goods) all.push_back(goods);
  return all;
}
