// Turns a page every five seconds.
#include "mall/gifts/WebShopRecommendGiftUILogic.h"

#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "mall/entrances.h"
#include "ui/notices/AsyncImageDownload.h"

// Shows a shop's goods as pages side by side, turned by a count of ticks or by a drag. Both go
// through Play, which sets the page, restarts the count, springs the panel to its place and lights
// the dot. Positions are measured from mStart, so OnGoods takes it from the reset panel before it
// plays the first page.
const TemplateOf<WebShopRecommendGiftUILogic> kTemplate{"WebShop/WebShopRecommendGiftFrame"};
constexpr float kWidth = 1034;   // of a page

void WebShopRecommendGiftUILogic::LoadResource() {
  // A second pass would add the drag handler again, and one drag would then be answered twice.
  if (IsInitUI()) return;
  MallScreen::LoadResource();
  mPages.GetParentScrollView()->onDragFinished += {this, &WebShopRecommendGiftUILogic::OnDragFinished};
}
void WebShopRecommendGiftUILogic::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  mShops.clear();
  mHaveNoGoods.SetActive(false);
  Enter(WebShopGift_LimitTime);
}
void WebShopRecommendGiftUILogic::OnShops() {
  const auto way = Datas<WebShop>().GetWebShopEnterance(mEntrance);
  const auto shop = way ? Datas<WebShop>().GetWebShopUnit(way->ShopID) : nullptr;
  if (!shop) return;
  // ShowUI emptied the list, so the first answer with child shops opens one and later answers only
  // replace the list.
  const bool isFirst = mShops.empty();
  mShops = shop->subShop;
  if (isFirst) OpenShop(shop->IsMyOrChildShop(mShop) ? mShop : shop->GetFirstShopID());
}
void WebShopRecommendGiftUILogic::OnClickShop(int index) { OpenShop(mShops[index]->id); }
void WebShopRecommendGiftUILogic::OpenShop(int shop) {
  Datas<WebShop>().curSelectShopID = shop;
  const auto chosen = std::ranges::find_if(mShops, [=](auto& child) { return child->id == shop; });
  mChildShops.SetCurTagIndex(int(chosen - mShops.begin()));
  mChildShops.Fill(mShops.size(), [&](WebShopSubItem& tab, int i) { tab.Show(*mShops[i]); });
  MallScreen::OpenShop(shop, 24);
}
void WebShopRecommendGiftUILogic::OnGoods(bool isFirst) {
  OnGoodsInfo(0);
  if (!isFirst) return;
  ScrollView& pages = *mPages.GetParentScrollView();
  pages.ResetPosition();
  // Read after the reset and before any spring, since it stands for page 0 in all later sums.
  mStart = pages.GetPanel().Object().position;
  Play(0);
}
// The fraction is rounded away from the present page. From page 1, a pull to 1.1 goes to 2 and a
// pull to 0.9 goes to 0; exactly 1 stays. Play sends a result outside the pages to page 0.
void WebShopRecommendGiftUILogic::OnDragFinished() {   // a short pull is enough for the next page
  const float at = (mStart.x - mPages.GetParentScrollView()->GetPanel().Object().position.x) / kWidth;
  Play(int(at > float(mPage) ? std::ceil(at) : std::floor(at)));
}
// Keeps the page on show and its count, so news of goods does not disturb the turning.
void WebShopRecommendGiftUILogic::OnGoodsInfo(int) {
  const auto goods = Datas<WebShop>().GetShopGoodsList();
  mHaveNoGoods.SetActive(goods.empty());
  mPages.Fill(goods.size(), [&](PrefabPageGoodsItem& page, int i) { page.Show(goods[i]); });
  mDots.Fill(goods.size(), [&](PrefabPageItem& dot, int i) { dot.mSelect.SetActive(i == mPage); });
}

void WebShopRecommendGiftUILogic::PrefabPageGoodsItem::Show(const Ref<webShopGoodsUnit>& goods) {
  mUnit = goods;
  mName->text = goods->title;
  mLimit->text = goods->GetLimitSellStr();
  mDiscountMark.SetActive(!goods->GetDisCoutStr().empty());
  mDiscount->text = goods->GetDisCoutStr();
  mPrice->Show(*goods);
  mInnerItems->Show(goods->GetInnerItem());
  AsyncImageDownload::SetAsyncImageOr(goods->GetImage(1), &*mPicture, "poster/advert_battleship");
}
void WebShopRecommendGiftUILogic::PrefabPageGoodsItem::OnGoodsClick() {
  if (!mUnit) return;
  // The page's index is that of its goods, and is shared before the buying panel opens.
  Datas<WebShop>().curSelectIndex = Index();
  PushBuyPanel(*mUnit);
}

void WebShopRecommendGiftUILogic::Play(int page) {
  const int count = mPages.Size();
  // Turning on from the last page comes back to the first: with three pages, page 3 becomes 0.
  // With no pages it is 0 too.
  mPage = page >= 0 && page < count ? page : 0;
  mSeconds = 0;
  mPages.GetParentScrollView()->SpringTo(mStart - glm::vec3(kWidth * float(mPage), 0, 0));
  for (int i = 0; i < mDots.Size(); ++i) mDots[i].mSelect.SetActive(i == mPage);
}
void WebShopRecommendGiftUILogic::RefreshTimes() {
  constexpr int kSeconds = 5;
  // The count stands still during a drag, because the increment is reached only when the checks
  // before it pass.
  if (mPages.Size() > 0 && !mPages.GetParentScrollView()->IsDragged() && ++mSeconds >= kSeconds) Play(mPage + 1);
}
