// A table of five types, with four draws each.
#include "data/global/shops/chosen_draws.h"

#include "data/tables/shop_ids.h"
#include "engine/lang/format.h"
#include "messages/PROTO_SHOP.h"
using namespace PROTO_SHOP;

namespace {
// Builds a fixed shop list from two constant tables. Each target becomes one shop item, and its
// four draws become that item's goods, priced by their position in kPrices and otherwise alike.
struct Target {
  std::uint32_t item;
  const char* shipType;
  std::uint32_t draws[4];
};
}
constexpr Target kTargets[] = {{476, "3", {4004, 4179, 4181, 4183}},
                               {477, "2", {4006, 4173, 4175, 4177}},
                               {478, "1", {4008, 4167, 4169, 4171}},
                               {479, "4", {4010, 4185, 4187, 4189}},
                               {480, "5", {4012, 4191, 4193, 4195}}};
// Matched with Target::draws by index: for item 476, draw 4004 costs 600 and draw 4179 costs 2000.
// The length of this table also bounds the loop over draws, so the two must grow together.
constexpr std::uint32_t kPrices[] = {600, 2000, 1000, 2000};

TSM_SHOP_ITEM_LIST UsualChosenDraws() {
  TSM_SHOP_ITEM_LIST list{.ShopID = ShopId::ChosenDraws};
  for (const Target& target : kTargets) {
    // The text's key is made from the item's number, so a new target needs a text of its own: 476
    // leads to ID_Sundrel_Server_DropVipData_476_miaoshu.
    TShopItem item{.ShopItemID = target.item,
                   .GoodsName = target.shipType,
                   .Text = Format("ID_Sundrel_Server_DropVipData_{0}_miaoshu", target.item)};
    for (std::size_t i = 0; i < std::size(kPrices); ++i)
      item.ShopGoods.push_back(TShopGoods{.ItemStdID = target.draws[i],
                                          .BuyCount = 1,
                                          .MaxBuyCount = 1,
                                          .Price = kPrices[i],
                                          .Discount = 10,
                                          .BuyCountAdd = 89});
    list.items.push_back(item);
  }
  return list;
}
