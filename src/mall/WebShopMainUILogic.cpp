// Leads from shop to shop, and shows as many goods as one cares to scroll through.
#include "mall/WebShopMainUILogic.h"

#include "core/event_points.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/recharge.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "shop/cards/month_cards.h"
#include "ui/cells/prices.h"

// Runs the mall's main screen: it enters by an entrance and a shop, fills the tabs from the list
// of shops, opens one of them and fills the grid with its goods. Which shop is open is not kept
// here but in curSelectShopID of the shared WebShop data, and SelectShop looks it up afresh for
// tabs, foot and money. OpenShop therefore sets that id first, then redraws, then asks for a page.
// OnShops and OnGoods take in what comes back.
const TemplateOf<WebShopMainUILogic> kTemplate{"WebShop/WebShopMainFrame"};
// Opening a shop and refreshing it use the same size, so a refresh asks for as much as the opening
// did.
constexpr int kPageSize = 36;

// The format puts no bar before the last part, so `more` must bring its own: rank 7, level 3 and
// "|12|Ships" give "7|3|12|Ships".
static void Mark(int point, const std::string& more = "") {
  PointEvent(point, Format("{0}|{1}{2}", Datas<Player>().MilitaryRank(), Datas<Recharge>().CurVIPLV, more));
}

namespace {
// Carries both numbers from Show to OnOpen inside an Any. The type is local to this file, so
// TryGet finds it only in a parameter that Show has packed.
struct Way {
  int entrance, shop;
};
}
void WebShopMainUILogic::Show(WebShopEntranceEnum entrance, int shop) { Open<WebShopMainUILogic>(Way{entrance, shop}); }

// A parameter that holds no Way leaves mEntrance and mShop as they were. The title then follows
// the entrance that was known before.
void WebShopMainUILogic::OnOpen(const Any& param) {
  if (const auto* way = param.TryGet<Way>()) {
    mEntrance = way->entrance;
    mShop = way->shop;
  }
  const char* title = mEntrance == webshopGood_DrawCardGoods       ? "ID_webshopGood_DrawCardGoods"
                      : mEntrance == webshopGood_ActivityDrawGoods ? "ID_webshopGood_ActivityDrawGoods"
                      : mEntrance == webshopGood_MilitarySuppliesShipLottery
                          ? "ID_webshopGood_MilitarySuppliesShipLottery"
                          : "ID_WebShopTitle";
  mTitle->text = Localise(title);
}
void WebShopMainUILogic::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  // OnShops takes an empty mShops as the sign that the next list is the first one. With the old
  // tabs still here it would return early and open no shop.
  mShops.clear();
  ShowShops();
  // Has to come after ShowShops, which switches mHaveNoGoods off.
  if (!Enter(mEntrance, mShop)) {   // what it showed before is another one's
    mGoodsPart.SetActive(false);
    mHaveNoGoods.SetActive(true);
  }
  Mark(WebShopOpen1);
}
void WebShopMainUILogic::HideUI() {
  // The flag lives in shared data and would outlast this screen if it were not taken back here.
  Datas<Cards>().MonthCardShopJump = false;
  MallScreen::HideUI();
}
// Gives null when the selected id belongs to no known shop, so callers test the result before they
// read from it.
Ref<webShopUnit> WebShopMainUILogic::SelectShop() const {
  return Datas<WebShop>().GetWebShopUnit(Datas<WebShop>().curSelectShopID);
}

// Shops

void WebShopMainUILogic::OnShops() {
  auto& mall = Datas<WebShop>();
  const auto info = mall.GetWebShopInfo();
  if (!info || !info->IsOpen) return Close();
  // Must be read before mShops is overwritten in the next line.
  const bool isFirst = mShops.empty();
  mShops = mall.webShopList;
  ShowShops();
  // ShowShops has just hidden this notice, so it is set only afterwards.
  mHaveNoGoods.SetActive(mShops.empty());
  if (!isFirst || mShops.empty()) return;   // only what is new has changed
  // A shop that is already selected in the shared data comes before the first tab.
  OpenShop(SelectShop() ? SelectShop()->GetFirstShopID() : mShops[0]->GetFirstShopID());
  MarkShop();
}
void WebShopMainUILogic::MarkShop() const {
  if (const auto open = SelectShop()) Mark(WebShopOpen2, Format("|{0}|{1}", open->id, open->name));
}
// Redraws both rows of tabs, the foot and the money from the selected id. With no shop selected,
// -1 is looked for, no tab is chosen and the row of sub shops is hidden.
void WebShopMainUILogic::ShowShops() {
  const auto open = SelectShop();
  const int shop = open ? open->id : -1;
  int chosen = -1;
  for (std::size_t i = 0; i < mShops.size(); ++i)
    if (mShops[i]->IsMyOrChildShop(shop)) chosen = int(i);
  mSubShops = chosen < 0 ? List<Ref<webShopUnit>>() : mShops[chosen]->subShop;
  mShopList.SetCurTagIndex(chosen);
  mShopList.Fill(mShops.size(), [&](WebShopItem& tab, int i) { tab.Show(*mShops[i]); });
  mShopList.SetCurTagIndex(-1);   // a touch on the open one leads back to its first part
  const auto sub = std::ranges::find_if(mSubShops, [=](auto& child) { return child->id == shop; });
  mSubShopRow.SetActive(!mSubShops.empty());
  // When no child matches, the index equals the size, such as 3 for three children, and that is no
  // tab's index.
  mSubShopList.SetCurTagIndex(int(sub - mSubShops.begin()));
  mSubShopList.Fill(mSubShops.size(), [&](WebShopSubItem& tab, int i) { tab.Show(*mSubShops[i]); });
  mHaveNoGoods.SetActive(false);
  ShowFoot();
  ShowMoney();
}
void WebShopMainUILogic::WebShopItem::Show(const webShopUnit& shop) {
  // Both labels get the name, because Selected switches mSelect alone and sets no text.
  mNormalLabel->text = mSelectLabel->text = shop.name;
  mRedPoint.SetActive(shop.isNew);
}
void WebShopMainUILogic::OnClickShop(int index) {
  // The comparison is with the first shop behind the tab, not with the tab itself. If that is 11
  // and its neighbour 12 is open, a touch goes back to 11; if 11 is open already, nothing is
  // asked.
  const int first = mShops[index]->GetFirstShopID();
  if (first == Datas<WebShop>().curSelectShopID) return;
  OpenShop(first);
  MarkShop();
}
void WebShopMainUILogic::OnClickSubShop(int index) {
  // The id is handed over before ShowShops, called from OpenShop, replaces mSubShops with a new
  // list.
  OpenShop(mSubShops[index]->id);
  const auto open = SelectShop(), parent = open ? Datas<WebShop>().GetWebShopUnit(open->parentStoreId) : nullptr;
  if (parent) Mark(WebShopOpen3, Format("|{0}|{1}|{2}|{3}", parent->id, parent->name, open->id, open->name));
}
// The id is set before ShowShops, which reads it to choose the tabs. The goods of the shop before
// stay hidden until OnGoods shows the part again.
void WebShopMainUILogic::OpenShop(int shop) {
  Datas<WebShop>().curSelectShopID = shop;
  mGoodsPart.SetActive(false);
  ShowShops();
  MallScreen::OpenShop(shop, kPageSize);
}

// Goods

void WebShopMainUILogic::OnGoods(bool isFirst) {
  const std::size_t count = Datas<WebShop>().GetShopGoodsList().size();
  // Goods have come, so UpdateTimeShop may start its round of requests anew.
  mAsked = 0;
  mGoodsPart.SetActive(count > 0);
  mHaveNoGoods.SetActive(count == 0);
  // A further page skips the restart: the grid is just filled again to the whole count.
  if (isFirst) mGoods.Restart();
  mGoods.Fill(count);
  ShowFoot();
}
void WebShopMainUILogic::ShowCard(WebShopGoodsItem& card, int row) {
  const auto goods = Datas<WebShop>().GetShopGoodsList();
  // The list may have become shorter than the grid; a row past its end gets null, which hides the
  // card.
  card.UpdateShopItem(std::size_t(row) < goods.size() ? goods[row] : nullptr, row);
}
void WebShopMainUILogic::OnGoodsInfo(int) {
  mGoods.Fill(Datas<WebShop>().GetShopGoodsList().size());
  ShowMoney();
}
void WebShopMainUILogic::RefreshTimes() {
  for (int i = 0; i < mGoods.Size(); ++i) mGoods[i].RefreshTime();
  UpdateTimeShop();
}

// Money: gold and diamonds, and whatever else this shop takes.
void WebShopMainUILogic::ShowMoney() {
  List<int> types = SelectShop() ? SelectShop()->coins : List<int>();
  // Serves both a missing shop and one that names no coins of its own.
  if (types.empty()) types = {kMallCoins};
  mMoney->SetAllCurrency(types);
}

// The foot

void WebShopMainUILogic::ShowFoot() {
  const auto shop = SelectShop(), parent = shop ? Datas<WebShop>().GetWebShopUnit(shop->parentStoreId) : nullptr;
  // A sub shop without a remark of its own borrows its parent's; without a parent its own is used
  // even when its key is empty.
  mShopDes->text = !shop ? "" : shop->remark.key.empty() && parent ? ToText(parent->remark) : ToText(shop->remark);
  const bool isForCardHolders = shop && shop->storeTemplateType == webShopUnit::ForCardHolders,
             isRefreshed = shop && shop->storeTemplateType == webShopUnit::Refreshes;
  mCardFoot.SetActive(isForCardHolders && MayOfferMonthCards());
  mRefreshFoot.SetActive(isRefreshed);
  mOtherDes->text = Localise("ID_YKSC_miaoshu003", GetMonthCardBuyedNum(), 2);
  if (!isRefreshed) return;
  // Free refreshes are used up before paid ones are shown: with 2 free ones the foot shows 2 and
  // the free label. With none free it shows the price and the paid count, where -1 is shown as 0.
  const int free = shop->remainFreeRefreshCount;
  mRefreshTimes->text = shop->GetNextFreshTimeStr();
  mRefreshesLeft->text = free > 0 ? Localise("ID_Shop_RefreshFree", free)
                                  : Localise("ID_Shop_RefreshNumber", std::max(shop->remainPayRefreshCount, 0));
  mFree.SetActive(free > 0);
  mPrice.SetActive(free <= 0);
  mPriceIcon.SetActive(free <= 0);
  ShowPrice(Cost(shop->coinType, shop->price), *mPrice, *mPriceIcon);
}
void WebShopMainUILogic::OnbtnYuekaClick() { OpenMonthCards(); }
// Calls the base class directly, so the tabs are not redrawn and mGoodsPart is not hidden while
// new goods are awaited.
void WebShopMainUILogic::OnbtnFreshClick() { MallScreen::OpenShop(Datas<WebShop>().curSelectShopID, kPageSize); }

// New goods are asked for once they are due: again after 5, 10 and 15 seconds, and then no more.
void WebShopMainUILogic::UpdateTimeShop() {
  const auto shop = SelectShop();
  if (!shop || shop->storeTemplateType != webShopUnit::Refreshes || shop->remainPayRefreshCount <= 0) return;
  mRefreshTimes->text = shop->GetNextFreshTimeStr();
  if (shop->nextGoodsStatusRefreshTime > CurServerTime() || mAsked > 15) return;
  // Counts calls, not requests: mAsked runs from 0 to 16, and the calls that find 0, 5, 10 and 15
  // send one. At 16 the line above ends the round until OnGoods sets it back to 0.
  if (mAsked++ % 5 == 0) OnbtnFreshClick();
}
