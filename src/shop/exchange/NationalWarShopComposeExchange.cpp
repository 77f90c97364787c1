/*
 * Answers the exchange pop-up's questions from two places: the item, limit and costs from the row
 * of StdSLGWarShop, the count already bought from the WarShop data.
 */
#include "shop/exchange/NationalWarShopComposeExchange.h"

#include "data/global/worldmap/nobility.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarShop.h"

const TemplateOf<NationalWarShopComposeExchange> kTemplate{"ComposeExchangeFrame"};

ComposeExchangeUILogic::ShopStruct NationalWarShopComposeExchange::ShopData(int row) const {
  const auto goods = FindMetaData<StdSLGWarShop>(row);
  // An unknown row gets a limit of 0, since the -1 of a default ShopStruct would mean that there
  // is no limit.
  return goods ? ShopStruct{goods->TargetItemId, goods->SumCount} : ShopStruct{0, 0};
}
List<ComposeExchangeUILogic::ItemStruct> NationalWarShopComposeExchange::Costs(int row) const {
  List<ItemStruct> costs;
  const auto goods = FindMetaData<StdSLGWarShop>(row);
  if (!goods) return costs;
  const auto types = GetPropertyList<std::int32_t>(*goods, "ConsumeType"),
             ids = GetPropertyList<std::int32_t>(*goods, "ConsumeId"),
             counts = GetPropertyList<std::int32_t>(*goods, "ConsumeNum");
  // The costs end at a type of -1 or at a triple of zeros, so types 0, 1, -1 with real ids give
  // two costs.
  for (std::size_t i = 0; i < types.size() && types[i] != -1; ++i) {
    if (types[i] == 0 && ids[i] == 0 && counts[i] == 0) break;
    costs.push_back({types[i], ids[i], counts[i]});
  }
  return costs;
}
int NationalWarShopComposeExchange::Bought(int row) const {
  const auto goods = Datas<WarShop>().GetSLGWarShop(std::uint32_t(row));
  return goods ? int(goods->BuyNum) : -1;
}
