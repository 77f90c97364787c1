// Shows goods of the mall in full, and buys them.
#include "mall/purchase/MallPurchase.h"

#include "engine/widgets/controls.h"
#include "ui/framework/touch.h"

// Keeps the id of the goods rather than their record, so each redraw looks the record up afresh.
// Showing the dialog requests newer data; when these arrive, ReloadDatas draws the shared parts
// and lets the subclass fill in its own through ShowGoods, TimeText and MayAsk.
void MallPurchase::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mGoodsId = *id;
  mCount = 1;
  mIsLookedAt = false;
}
void MallPurchase::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  WebShopRequest::RequestWebShopGoodsInfo(mGoodsId);
}
Ref<webShopGoodsUnit> MallPurchase::Goods() const { return Datas<WebShop>().GetWebShopGoodsUnit(mGoodsId); }

void MallPurchase::ReloadDatas() {
  const auto goods = Goods();
  mContents.SetActive(bool(goods));
  mBuyButton.SetActive(bool(goods));
  if (!goods) return;
  if (!std::exchange(mIsLookedAt, true)) LookAt(*goods);
  const std::string limit = goods->GetLimitSellStr();
  const bool isUntold = limit.empty() && goods->limitSellEnable && goods->cycleRemainBuyCount >= 0;
  mLimit->text = isUntold ? Localise("ID_webShop005", goods->cycleRemainBuyCount) : limit;
  ShowGoods(*goods);
  // Must follow ShowGoods, which may still correct mCount; the price would otherwise be that of
  // the old count.
  mPrice->Show(*goods, std::max(mCount, 1));
  StandsFor(mBuyButton.Object(), MallPriceText(*goods));
  mBuyButton->isEnabled = MayAsk(*goods);
  RefreshTimes();
}
void MallPurchase::OnGoodsInfo(int id) {
  // An id of 0 passes too, and counts as news of whatever is shown.
  if (id && id != mGoodsId) return;
  ReloadDatas();
  if (!mContents.IsActive()) Close();
}

void MallPurchase::RefreshTimes() {
  const auto goods = Goods();
  const std::string time = goods ? TimeText(*goods) : "";
  mTime.SetActive(!time.empty());
  mTimeText->text = time;
}
void MallPurchase::OnClickBuy() {
  if (const auto goods = Goods()) SendWebShopGoodBuy(*goods, mCount);
}
