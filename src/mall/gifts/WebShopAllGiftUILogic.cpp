// One page serves all tabs.
#include "mall/gifts/WebShopAllGiftUILogic.h"

#include "engine/widgets/controls.h"
#include "messages/WARSHIP.h"

// Lists the shops as tabs and hosts a single gift page, which it pushes again with another path
// for each shop. Showing clears the shops, so the first list to arrive opens one: the wished shop
// if it is there, else the first. Later lists only refresh the tabs.
const TemplateOf<WebShopAllGiftUILogic> kTemplate{"WebShop/WebShopAllGiftFrame"};

void WebShopAllGiftUILogic::OnOpen(const Any& param) {
  const auto* path = param.TryGet<MallShopPath>();
  mWish = path ? *path : MallShopPath();
}
void WebShopAllGiftUILogic::ShowUI(const Any& param) {
  using namespace WARSHIP;
  PopAllUI();
  MallScreen::ShowUI(param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  mShops.clear();
  Enter(WebShopGift_WebLockLimitGift);
}
void WebShopAllGiftUILogic::HideUI() {
  PopAllUI();
  MallScreen::HideUI();
}
void WebShopAllGiftUILogic::OnShops() {
  // Must be read before mShops is replaced, or the page would never open a shop by itself.
  const bool isFirst = mShops.empty();
  mShops = Datas<WebShop>().webShopList;
  if (mShops.empty()) return;
  mTabs.Fill(mShops.size(), [&](ShopTab& tab, int i) {
    tab.mNormalLabel->text = tab.mSelectLabel->text = mShops[i]->name;
    tab.mRedPoint.SetActive(mShops[i]->isNew);
  });
  const auto wished = std::ranges::find_if(mShops, [&](auto& shop) { return shop->id == mWish.parent; });
  if (isFirst) OnClickShop(wished == mShops.end() ? 0 : int(wished - mShops.begin()));
}
void WebShopAllGiftUILogic::OnClickShop(int index) {
  const webShopUnit& shop = *mShops[index];
  // A wished child counts only in its own shop and when it is not 0; otherwise the shop names its
  // first one.
  const int child = shop.id == mWish.parent && mWish.child ? mWish.child : shop.GetFirstShopID();
  mTabs.SetCurTagIndex(index);
  PopAllUI();
  // Made at the first opening and kept, so later touches reuse the page.
  if (!mGifts) mGifts = NewPage(typeid(WebShopGiftUILogic), *mMain, this);
  mWish = {shop.id, child};   // he comes back to it from another page
  PushUIBase(mGifts.get(), mWish);
}
