// Finds the tab's shop in its mall.
#include "mall/gifts/WebShopGiftUILogic.h"

#include "engine/widgets/controls.h"
#include "shop/gifts/NewAllWelfareUILogic.h"

// Shows the gifts of one shop in a mall, with tabs for its sister shops. It opens either from a
// tab's row, where the shop is chosen once the shops arrive, or from a path that names mall and
// shop, where it opens at once. Both ways meet in OpenShop, which stores the choice in the shared
// curSelectShopID, and ShowTabs reads it from there. Goods then arrive through OnGoods, and the
// cards fetch their own by row.
const TemplateOf<WebShopGiftUILogic> kTemplate{"WebShop/WebShopGiftFrame"};
// All tabs of the mall look alike, but for two that have pages of their own.
const GiftPage kPages[]{{GiftKind::FirstMall, typeid(WebShopGiftUILogic)}, {GiftKind(9), typeid(WebShopGiftUILogic)},
                        {GiftKind(12), typeid(WebShopGiftUILogic)},        {GiftKind(13), typeid(WebShopGiftUILogic)},
                        {GiftKind(14), typeid(WebShopGiftUILogic)},        {GiftKind(15), typeid(WebShopGiftUILogic)},
                        {GiftKind::LastMall, typeid(WebShopGiftUILogic)}};

void WebShopGiftUILogic::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  mHaveNoGoods.SetActive(false);
  // Lets the next OnShops open a shop; the path below sets it again through OpenShop, so that list
  // then only refreshes the tabs.
  mIsOpen = false;
  if (const auto* path = param.TryGet<MallShopPath>()) {   // its mall is open already
    mParent = path->parent;
    ShowTabs();
    return OpenShop(path->child);
  }
  mGiftsPart.SetActive(false);
  if (!EnterTab(param)) return;
  mParent = Datas<WebShop>().GetWebShopEnterance(mEntrance)->ShopID;
}

void WebShopGiftUILogic::OnShops() {
  ShowTabs();
  const auto shop = Datas<WebShop>().GetWebShopUnit(mParent);
  if (!shop) {
    mHaveNoGoods.SetActive(true);
    return LogError(Net, "检测下BDC后台配置，商店不存在或者没有配置商品，id ={0}", mParent);
  }
  // The shared choice may come from another mall, so it is taken only if it is positive and
  // belongs to this one.
  const int wished = Datas<WebShop>().curSelectShopID;
  if (!mIsOpen) OpenShop(wished > 0 && shop->IsMyOrChildShop(wished) ? wished : shop->GetFirstShopID());
}
void WebShopGiftUILogic::ShowTabs() {
  const auto shop = Datas<WebShop>().GetWebShopUnit(mParent);
  mShops = shop ? shop->subShop : List<Ref<webShopUnit>>();
  mRemark->text = shop && mShops.empty() ? ToText(shop->remark) : "";
  const int open = Datas<WebShop>().curSelectShopID;
  // If the open shop is not among the tabs, the index becomes their count, which is one past the
  // last tab.
  const auto chosen = std::ranges::find_if(mShops, [=](auto& child) { return child->id == open; });
  mChildShops.SetCurTagIndex(int(chosen - mShops.begin()));
  mChildShops.Fill(mShops.size(), [&](WebShopSubItem& tab, int i) { tab.Show(*mShops[i]); });
}
void WebShopGiftUILogic::OnClickShop(int index) { OpenShop(mShops[index]->id); }
void WebShopGiftUILogic::OpenShop(int shop) {
  mIsOpen = true;
  // Has to precede ShowTabs, which marks the tab by this value.
  Datas<WebShop>().curSelectShopID = shop;
  ShowTabs();
  MallScreen::OpenShop(shop, 24);
}

void WebShopGiftUILogic::OnGoods(bool isFirst) {
  const std::size_t count = Datas<WebShop>().GetShopGoodsList().size();
  mGiftsPart.SetActive(count > 0);
  mHaveNoGoods.SetActive(count == 0);
  // Only a first list starts again from the top; lists that grow later keep the player's place.
  if (isFirst) mGifts.Restart();
  mGifts.Fill(count);
}
void WebShopGiftUILogic::ShowCard(WebShopGoodsItem& card, int row) {
  const auto gifts = Datas<WebShop>().GetShopGoodsList();
  // A row beyond the present list gets nullptr, so a list that has shrunk is not read past its
  // end.
  card.UpdateShopItem(std::size_t(row) < gifts.size() ? gifts[row] : nullptr, row);
}
void WebShopGiftUILogic::OnGoodsInfo(int) { mGifts.Fill(Datas<WebShop>().GetShopGoodsList().size()); }
void WebShopGiftUILogic::RefreshTimes() {
  for (int i = 0; i < mGifts.Size(); ++i) mGifts[i].RefreshTime();
}
