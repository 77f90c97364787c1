// Goods of the arms dealer: what he sells, and how often the player has bought it.
#pragma once
#include "data/global/items/cost.h"

struct StdGoods;
struct StdItem_Stuff;
namespace PROTO_MUNITION_STORE {
struct TShopInfo;
}

struct ArmsShopItemData {
  ArmsShopItemData() = default;
  explicit ArmsShopItemData(const Ref<PROTO_MUNITION_STORE::TShopInfo>& info);
  explicit operator bool() const { return bool(Stuff); }   // false: the rules don't know it

  std::int64_t PurchasesLeft() const;   // or kNoLimit
  Cost Price(std::uint32_t count) const;
  Cost RebatedPrice(std::uint32_t count) const;
  bool HasRebate() const;

  Ref<PROTO_MUNITION_STORE::TShopInfo> ShopInfo;
  Row<StdGoods> ShopItemData;
  Row<StdItem_Stuff> Stuff;
};
List<ArmsShopItemData> ArmsDealerGoods();   // in the server's order
