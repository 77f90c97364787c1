// A line for each entrance; the gifts' screen and the passes have their own ways in.
#include "mall/entrances.h"

#include "core/doors/shops.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/parse.h"
#include "mall/WebShopMainUILogic.h"
#include "mall/events/WebShopSingleGiftUILogic.h"
#include "mall/events/WebShopSingleGoodUILogic.h"
#include "mall/purchase/WebShopNormalMuchUILogic.h"
#include "mall/purchase/WebShopNormalUILogic.h"
#include "mall/web/WebShopUILogic.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"

// Leads from an entrance, a jump, a lobby button or goods to the screen that sells them.
// OpenWebshopUIlogic chooses by entrance; for the main mall it goes through QuickUI, whose entry
// in kJumps is JumpToShop below, with the entrance written as text. PushBuyPanel chooses by goods
// instead.
static void OpenThemeGifts() {
  OpenByName("ActivityNavigationUILogic");
  // The gift window leaves the screen before it in view, so the navigation screen is opened first
  // and the gifts follow 0.2 seconds later.
  GameManager::TimeManager().RegisteTime(0.2f, [] {
    WebShopSingleGiftUILogic::ShowWebShopSingleGift(webshopGift_ThemeGifts, WebShopSingleGiftUILogic::Vertical);
  });
}
void OpenWebshopUIlogic(int entrance, const Any& parameter) {
  switch (entrance) {
    case WebShopMain:
    case webshopGood_DrawCardGoods:
    case webshopGood_ActivityDrawGoods:
    case webshopGood_MilitarySuppliesShipLottery:
      // A given parameter goes on unchanged, so it must name the entrance itself. Without one the
      // entrance alone is sent, and JumpToShop takes the shop as 0, the first.
      return QuickUI::ShowQuickUI(QuickUI_WebShopGoods, parameter ? parameter : Any(ToText(entrance)));
    case webshopGift_CarnivalGifts:
    case webshopGift_ActivityDraw:
      return WebShopSingleGiftUILogic::ShowWebShopSingleGift(entrance, WebShopSingleGiftUILogic::Horizontal);
    case webshopGift_ThemeGifts: return OpenThemeGifts();
    case webshopGood_CarnivalGoods: return void(Open<WebShopSingleGoodUILogic>());
    default:
      // Compares enum values, so gift entrances must lie between these two to be led to the gifts'
      // screen. One outside the range opens nothing.
      if (entrance >= WebShopGift_LimitTime && entrance <= WebShopGift_0005)
        QuickUI::ShowQuickUI(QuickUI_LiBao, parameter);
  }
}

void PushBuyPanel(const webShopGoodsUnit& goods) {
  // Goods of these two templates have a page instead of a panel, so nothing is opened for them
  // here.
  const bool hasPage = goods.templateCode == goods.PutTogether || goods.templateCode == goods.Linked;
  if (hasPage) return;
  if (goods.goodsItemType == 1)   // one thing
    Open<WebShopNormalUILogic>(goods.id);
  else
    Open<WebShopNormalMuchUILogic>(goods.id);
}

// Ways in

static void JumpToShop(const Any& argument) {   // "entrance|shop"
  // "3|12" gives entrance 3 and shop 12, and "3" gives shop 0. Text that holds no number gives 0
  // and so ends at WebShopMain.
  const List<std::string> parts = Split(QuickUI::TextIn(argument), "|");
  const int entrance = ParseOrZero(parts[0]), shop = parts.size() > 1 ? ParseOrZero(parts[1]) : 0;
  WebShopMainUILogic::Show(WebShopEntranceEnum(entrance ? entrance : WebShopMain), shop);
}
const QuickUI::Jump kJumps[]{
    {QuickUI_WebShopGoods, JumpToShop},
    {QuickUI_webshopGift_Navigation, [](const Any& argument) { OpenWebshopUIlogic(QuickUI::NumberIn(argument, 0)); }},
};

static void OnClickShowWebShop() {
  // Set before either mall opens. The screen of this program is shown only if the mall on the web
  // was not opened.
  Datas<WebShop>().curMallType = Datas<WebShop>().GetCurEnteranceAppType(WebShopMain, WebShop::Goods);
  if (!OpenMallOnTheWeb()) WebShopMainUILogic::Show(WebShopMain, -1);
}
// The tab of the first mall for gifts that there is
static int GiftMall() {
  for (const int entrance : {WebShopGift_LimitTime, WebShopGift_WebLockLimitGift})
    if (Datas<WebShop>().GetWebShopEnterance(entrance))
      return entrance - WebShopGift_LimitTime + int(GiftKind::FirstMall);
  return 0;
}
const LobbyEntry kEntries[]{
    {"BtnWebShopGift",
     "ID_WebShopAdvertiseNotice",
     [] { QuickUI::ShowQuickUI(QuickUI_LiBao, ToText(GiftMall())); },
     FunctionPreviewHelper::NewXianShiLiBao,
     {.isDue = [] { return GiftMall() != 0; }}},
    {"WebShopButton", "ID_WebShopTitle", OnClickShowWebShop, 0, {.isDue = IsWebShopDue}},
};
