// What the shops have on their shelves, and whether the player may buy it.
#pragma once
#include <limits>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdItem_Stuff;
namespace PROTO_SHOP {
struct TItemLimit;
struct TShopGoods;
struct TShopItem;
}

struct ShopCategory {   // a tab above the goods
  int place = 0;        // in the rules, from 1 on
  std::string name;
};
List<ShopCategory> CategoriesOf(std::uint32_t shop);   // that have goods; none: the shop has no such tabs
List<Ref<PROTO_SHOP::TShopItem>> GoodsOn(std::uint32_t shop, int category = 0);   // its place; 0: all goods

std::uint32_t PurchasesMade(const PROTO_SHOP::TShopGoods& goods);   // since the shelves were filled
std::int64_t PurchasesLeft(const PROTO_SHOP::TShopGoods& goods);    // until they are filled again
std::string RenewalNote(const PROTO_SHOP::TShopGoods& goods);       // " (renewed daily)"; empty: never
inline constexpr std::int64_t kNoLimit = std::numeric_limits<std::int64_t>::max();

enum ShopLimit { ShopLimit_Vip = 0, ShopLimit_LadderRank = 2 };             // type of TItemLimit
Ref<PROTO_SHOP::TItemLimit> LimitOf(const PROTO_SHOP::TShopGoods& goods);   // one that he lacks, else the first
bool MeetsLimit(const PROTO_SHOP::TItemLimit& limit);                       // the player does
std::string NameOf(const PROTO_SHOP::TItemLimit& limit);                    // "VIP12", "Admiral"

List<int> ItemsNeededNext();   // by the player's ships, those he builds too, and weapons, for their next step
int HeldLike(const StdItem_Stuff& item);   // how many the player has of what the item stands for
bool HasShopNews(std::uint32_t shop);      // the red point of its tab
void SeeShop(std::uint32_t shop);          // until the next login it has no news that only ask for a look
