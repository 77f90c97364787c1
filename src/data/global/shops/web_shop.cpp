// Finds shops of the web shop, their tokens and entrances.
#include "data/global/shops/web_shop.h"

#include "core/switches.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
using namespace PROTO_SOCIAL_GMDP_SHOP;

WebShopEntrance::WebShopEntrance(const TShopSwitch& entrance)
    : FuncType(ParseOrZero(entrance.ClientDisplayPosition.Get())),
      MallID(ParseOrZero(entrance.MallID.Get())),
      ShopID(ParseOrZero(entrance.StoreID.Get())),
      AppType(entrance.Type),
      AppID(entrance.AppID) {}

std::string WebShop::GetWebShopToken(const std::string& appId) const {
  const auto token = FindBy(tShopTokens, &TShopToken::AppID, appId);
  return token ? token->Token.Get() : "";
}
Ref<TShopInfo> WebShop::GetWebShopInfo(std::uint32_t type) const {
  return FindBy(tWebShopInfo, &TShopInfo::Type, type ? type : curMallType);
}
Ref<WebShopEntrance> WebShop::GetWebShopEnterance(int type) const {
  return FindBy(WebShopEntranceList, &WebShopEntrance::FuncType, type);
}
int WebShop::GetCurEnteranceAppType(int entranceType, int otherwise) const {
  const auto entrance = GetWebShopEnterance(entranceType);
  return entrance ? entrance->AppType : otherwise;
}
bool WebShop::IsOpenWebshopFunc(int type) const {
  constexpr int kFeature = 7002;
  const auto entrance = GetWebShopEnterance(type);
  return entrance && entrance->IsOpen && gSwitches.WebShopPCOpenFlag &&
         FunctionPreviewHelper::GetIsFunctionVisible(kFeature);
}

bool IsWebShopDue() { return Datas<WebShop>().IsOpenWebshopFunc(WebShopMain); }
