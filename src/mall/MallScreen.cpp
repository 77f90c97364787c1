// Enters the mall, pages, and marks visits.
#include "mall/MallScreen.h"

#include "core/event_points.h"
#include "data/global/player/player.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/recharge.h"
#include "engine/scene/clock.h"
#include "tables/Std_ALLGift_Classify.h"

// Turns an entrance or a gift tab into requests for a mall's shops and goods. Enter has to come
// first: it notes the entrance, which OpenGifts looks up again, and resets the selected shop
// before it asks for the shop list. OpenShop notes the shop in mShop, so that EnterTab can bring a
// returning player back to it. While the screen is open, OnUpdate gives a tick each second and
// LookAt marks visits to goods.
bool MallScreen::Enter(int entrance, int shop) {
  auto& mall = Datas<WebShop>();
  const auto way = mall.GetWebShopEnterance(entrance);
  if (!way) {
    LogWarn(Net, "【提示】商城开启情况:{0},确认下商城开关后台是否配置 {1} 类型", bool(mall.GetWebShopInfo()), entrance);
    return false;
  }
  mEntrance = entrance;
  mall.curMallType = way->AppType;
  // -1 means no particular shop; LookAt then sends no event.
  mall.curSelectShopID = shop > 0 ? shop : -1;
  WebShopRequest::RequestWebShopList(way->MallID);
  return true;
}
bool MallScreen::EnterTab(const Any& param) {
  const auto* wish = param.TryGet<GiftShop>();
  const auto* row = param.TryGet<Row<Std_ALLGift_Classify>>();
  // A wish brings its tab along, a bare row is the tab itself, and a parameter of another type
  // leaves an empty row, which fails below.
  const auto tab = wish ? wish->tab : row ? *row : Row<Std_ALLGift_Classify>();
  if (!tab) return false;
  const bool isBack = IsShowUIRestored() && mEntrance == tab->ShopID;   // to the shop that he left
  // On the way back the shop that he left goes before the one of the wish. A bare row gives 0,
  // which Enter turns into -1.
  return Enter(tab->ShopID, isBack ? mShop : wish ? wish->shop : 0);
}

void MallScreen::OpenShop(int shop, int pageSize) {
  mShop = shop;
  WebShopRequest::RequestWebShopGoodsList(shop, 0, pageSize);
}
void MallScreen::OpenGifts(int pageSize) {
  constexpr int kSort = 1001;
  if (const auto way = Datas<WebShop>().GetWebShopEnterance(mEntrance))
    WebShopRequest::RequestWebShopGoodsList(way->ShopID, kSort, pageSize);
}
void MallScreen::AskForMore(int) {
  const MallShelves& shelves = Datas<WebShop>().mShelves;
  // Before the first page has come there is no last page to count from.
  if (shelves.pages.Count() > 0) WebShopRequest::RequestPage(shelves.LastPage() + 1);
}

void MallScreen::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  // Counts from now and not from the old mark, so a long pause brings one refresh, not several in
  // a row.
  mTickAt = gClock.seconds + 1;
  RefreshTimes();
}

void MallScreen::LookAt(webShopGoodsUnit& goods) {
  // Must be read before the flag is cleared below, or no click would be reported.
  if (goods.isNew && !goods.IsPreTimeState()) WebShopRequest::RePortWebShopGoodsClick(goods.id);
  goods.isNew = false;
  const auto& mall = Datas<WebShop>();
  if (mall.curSelectShopID < 1) return;
  const auto known = mall.GetWebShopUnit(mall.curSelectShopID);   // gifts may come before the names of their shops
  const auto shop = known ? known : Ref<webShopUnit>(webShopUnit{.id = mall.curSelectShopID});
  const auto parent = mall.GetWebShopUnit(shop->parentStoreId);
  // A shop without a known parent is its own top; the fields for the shop below it are then 0 and
  // empty.
  const auto& top = parent ? parent : shop;
  PointEvent(
      WebShopOpen4,
      Format("{0}|{1}|{2}|{3}|", Datas<Player>().MilitaryRank(), Datas<Recharge>().CurVIPLV, top->id, top->name) +
          Format("{0}|{1}|{2}|{3}|{4}|{5}", parent ? shop->id : 0, parent ? ToText(shop->name) : "", goods.id,
                 goods.templateCode, mall.curSelectIndex, goods.GetGoodJson()));
}
