// Keeps one gift chosen: the first, when the last one has left the shop.
#include "mall/gifts/GiftChooser.h"

#include "data/global/records.h"
#include "engine/widgets/controls.h"
#include "ui/framework/touch.h"
#include "ui/notices/AsyncImageDownload.h"

// Shows a shop's gifts as tabs and one of them in full, leaving the packages to ShowGift of the
// derived page. Showing empties the page and opens the tab's shop; OnGoods then settles which gift
// is chosen before ReloadDatas draws it. The chosen id outlives a new showing, so a gift still on
// sale stays chosen.
void GiftChooser::ShowUI(const Any& param) {
  MallScreen::ShowUI(param);
  mGifts.clear();
  mGoodItems.Fill(0, [](auto&, int) {});
  mChosen.SetActive(false);
  mHaveNoGoods.SetActive(false);
  if (EnterTab(param)) OpenGifts(24);
}

void GiftChooser::OnGoods(bool isFirst) {
  mGifts = Datas<WebShop>().GetShopGoodsList();
  mHaveNoGoods.SetActive(mGifts.empty());
  mChosen.SetActive(!mGifts.empty());
  if (mGifts.empty()) return;
  // Choose asks for the gift's details itself, so the other branch asks only for a gift that was
  // kept, and only on the first list.
  if (!FindBy(mGifts, &webShopGoodsUnit::id, mCurSelectGoodID))
    Choose(*mGifts[0]);
  else if (isFirst)
    WebShopRequest::RequestWebShopGoodsInfo(mCurSelectGoodID);   // lists may lack packages
  ReloadDatas();
  AskForMore(int(mGifts.size()));   // there are few of them
}
// The id must be set first, since Gift() looks the goods up by it. Drawing is left to the caller.
void GiftChooser::Choose(const webShopGoodsUnit& gift) {
  mCurSelectGoodID = gift.id;
  StandsFor(*mRoot, gift.id);
  ForgetChoices();
  LookAt(*Gift());
  WebShopRequest::RequestWebShopGoodsInfo(gift.id);
}
void GiftChooser::OnClickGift(int index) {
  Choose(*mGifts[index]);
  ReloadDatas();
}

void GiftChooser::ReloadDatas() {
  const auto gift = Gift();
  if (!gift || mGifts.empty()) return;
  const auto chosen = std::ranges::find_if(mGifts, [&](auto& one) { return one->id == gift->id; });
  mGoodItems.SetCurTagIndex(int(chosen - mGifts.begin()));
  mGoodItems.Fill(mGifts.size(), [&](WebShopSubItem& tab, int i) { tab.Show(*mGifts[i]); });
  AsyncImageDownload::SetAsyncImageOr(gift->GetImage(1), &*mPicture, "poster/advert_carrier");
  mTitle->text = gift->title;
  mActiveDes->text = gift->node;
  mActiveTime->text = gift->IsUnNeedShowTime() ? "" : gift->GetActiveTimeStr();
  mLimit->text = gift->GetLimitSellStr();
  ShowGift(*gift);
}
