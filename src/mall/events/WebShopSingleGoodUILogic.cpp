// Goods of a shop are asked for when it is first opened.
#include "mall/events/WebShopSingleGoodUILogic.h"

#include "core/game_manager.h"
#include "data/global/records.h"
#include "engine/widgets/controls.h"
#include "handlers/player/currencies.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"

// Shows the shops of an event as rows that fold open, and asks for a shop's goods when its row is
// first opened. OnShops asks for the first shop; OnGoods notes the ids in mGoodsDic and the goods
// in the shared mOtherGoods, redraws, and then unfolds the row. ReloadDatas draws the page from
// these two and the list of shops.
const TemplateOf<WebShopSingleGoodUILogic> kTemplate{"WebShop/WebShopSingleGoodFrame"};

// The first shop's coins stand for the whole page; without a shop, or with none named, the usual
// ones are taken.
static List<int> Coins() {
  const auto& shops = Datas<WebShop>().webShopList;
  return shops.empty() || shops[0]->coins.empty() ? List<int>{kMallCoins} : shops[0]->coins;
}
void WebShopSingleGoodUILogic::ShowUI(const Any& param) {
  // An empty dictionary makes OnShops ask for goods again. It returns early as soon as one shop is
  // noted here.
  mGoodsDic.Clear();
  // The main mall fills its tabs from this same list, so shops of another entrance could otherwise
  // be drawn here until the answer comes.
  Datas<WebShop>().webShopList.clear();
  MallScreen::ShowUI(param);
  mHaveNoGoods.SetActive(!Enter(webshopGood_CarnivalGoods));
}
void WebShopSingleGoodUILogic::OnShops() {
  const auto& shops = Datas<WebShop>().webShopList;
  mHaveNoGoods.SetActive(shops.empty());
  ReloadDatas();
  if (mGoodsDic.Count() > 0) return;   // only what is new has changed
  const List<int> coins = Coins();
  // Asked for here because the shop's coins are known only once the list has come.
  SendToServerGetCurrency({coins.begin(), coins.end()});   // the login tells the usual ones only
  mShops.OffAllNode();
  if (!shops.empty()) Open(shops[0]->id);
}
void WebShopSingleGoodUILogic::Open(int shop) {
  constexpr int kAll = 80;
  OpenShop(shop, kAll);
}

void WebShopSingleGoodUILogic::OnGoods(bool) {
  const int shop = Datas<WebShop>().mShelves.shop;
  List<int> ids;
  for (const auto& goods : Datas<WebShop>().GetShopGoodsList()) {
    ids.push_back(goods->id);
    Datas<WebShop>().mOtherGoods[goods->id] = goods;   // they stay when the next shop is opened
  }
  // Noted even when no goods came, so an empty shop counts as opened and is not asked for again.
  // It must stand before TreeOnOrOff below, which would otherwise send another request instead of
  // unfolding.
  mGoodsDic[shop] = ids;
  ReloadDatas();
  for (int i = 0; i < mShops.Size(); ++i)
    if (mShops[i].mShop == shop) mShops[i].TreeOnOrOff(true);
}

void WebShopSingleGoodUILogic::ReloadDatas() {
  const auto& shops = Datas<WebShop>().webShopList;
  mMoney->SetAllCurrency(Coins());
  const std::string time = shops.empty() ? "" : shops[0]->GetShopActiveTimeStr();
  // The running time comes first, the first shop's remark takes its place when there is none, and
  // without shops the line is empty.
  mShopRunTime->text = !time.empty() || shops.empty() ? time : ToText(shops[0]->remark);
  mShops.Fill(shops.size(), [&](PrefabShopInfo& row, int i) {
    row.mShop = shops[i]->id;
    row.mShopTitle->text = shops[i]->name;
    // The pictures count down: row 0 gets 5, row 1 gets 4 and row 4 gets 1, where later rows stay.
    row.mPicture->path = Format("Gui/Textures/2048/PetCollect/shouJiBanner0{0}", std::clamp(5 - i, 1, 5));
    const List<int> ids = ValueAt(mGoodsDic, shops[i]->id);
    row.mChildren.Fill(ids.size(), [&](WebShopGoodsItem& card, int n) {
      card.UpdateShopItem(Datas<WebShop>().GetWebShopGoodsUnit(ids[n]), n);
    });
  });
}
void WebShopSingleGoodUILogic::PrefabShopInfo::TreeOnOrOff(bool isOpen) {
  auto& page = Owner<WebShopSingleGoodUILogic>();
  // Folding shut needs no goods, so only opening is checked. A shop not yet noted folds the
  // others, sends the request and stays shut; OnGoods calls this again when its ids are there.
  if (isOpen && !page.mGoodsDic.Contains(mShop)) {
    page.mShops.OffAllNode();
    return page.Open(mShop);   // it opens when its goods have come
  }
  mFold->SetAngles({0, 0, isOpen ? 0 : 180});
  TreeRow::TreeOnOrOff(isOpen);
}

void WebShopSingleGoodUILogic::OnClickHelp() { ShowHelp("ID_ID_webshopGood_CarnivalGoodsRule"); }
void WebShopSingleGoodUILogic::OnClickHome() { GameManager::UIManager().PopAllUIS(); }
