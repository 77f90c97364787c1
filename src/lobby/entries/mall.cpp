// The web mall.
#include "data/global/shops/web_shop.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"

// Stores the goods section of the main web shop in curMallType before the screen opens, which gets
// no argument here.
static void OnClickShowWebShop() {
  auto& shop = Datas<WebShop>();
  shop.curMallType = shop.GetCurEnteranceAppType(WebShopMain, WebShop::Goods);
  OpenByName("WebShopMainUILogic");
}

const LobbyEntry kEntries[]{
    {"WebShopButton", "ID_WebShopTitle", OnClickShowWebShop, 0, {.isDue = IsWebShopDue}},
};
