// What a shop's tab shows depends on its kind, the ShowType of its status. Each page stands beside its class, a Screen
// with a template of its own:
//   const ShopPage kPage{PROTO_SHOP::EShopShowType_Shop, typeid(ShopStuffUILogic)};
// ShowUI gets the shop's id, an int. A shop whose page isn't built has no tab.
#pragma once
#include <typeinfo>

#include "engine/lang.h"

inline namespace GlobalDatas {
struct sShopDatas;
}

struct ShopPage {
  ShopPage(int showType, const std::type_info& page);
};
const std::type_info* FindShopPage(int showType);

enum ShopTabSet { NormalShops = 0, LadderShops = 5 };   // UIID of a shop's status
List<Ref<sShopDatas>> ShopsWithTabs(ShopTabSet tabs);   // in the rules' order; those that are open
