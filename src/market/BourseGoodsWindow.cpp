// Sums are whole numbers of 64 bits: fees round up, and nothing wraps.
#include "market/BourseGoodsWindow.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/money.h"
#include "data/prices/shops.h"
#include "data/tables/market.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "handlers/market/bourse.h"
#include "market/GoodsCell.h"
#include "market/trades.h"
#include "tables/StdBourseItem.h"
#include "ui/framework/touch.h"

// Puts the player's goods up for sale. ShowUI looks up their view and the offer that limits them,
// and closes if either is missing, so later steps can rely on mView and mOffer. Price and count
// live as text in two input fields, from which OnSubmit derives the sums. The step buttons keep
// the count in range, but typed values are judged only in ToSendOnShelGoods, after the password.
const TemplateOf<BourseGoodsWindow> kTemplate{"BourseGoodsWindow"};

void BourseGoodsWindow::LoadResource() {
  // Leaves early once the window is loaded, so the press callback is not added a second time.
  if (IsInitUI()) return;
  PopUp::LoadResource();
  AddPressCallback(&*mDetails, {this, &BourseGoodsWindow::OnPress});
}
void BourseGoodsWindow::OnOpen(const Any&) {
  mGoodsPrice->validation = mInputNum->validation = InputField::Accept::Integer;
  mGoodsPrice->defaultText = Localise("ID_Bourse_Button_Description004");
  mGoodsPrice->Set("");
  mInputNum->Set(ToText(mOffer->MinNum));
}
void BourseGoodsWindow::ShowUI(const Any& param) {
  if (const auto* goods = param.TryGet<BourseOpenWinData>()) mGoods = *goods;
  mView = InitBourseGoodsPropertyBase(mGoods);
  mOffer = OfferOf(mGoods);
  if (!mView || !mOffer) {
    ShowToast(Localise("ID_eError_Bourse_StdBourseItem"));
    return Close();
  }
  PopUp::ShowUI(param);
}
// Returned in 64 bits so that the total is multiplied in that width: 50,000 pieces at 100,000 each
// make 5,000,000,000, which 32 bits can't hold.
std::int64_t BourseGoodsWindow::Price() const { return ParseOrZero<std::uint32_t>(mGoodsPrice->Value()); }
std::int64_t BourseGoodsWindow::Count() const { return ParseOrZero<std::uint32_t>(mInputNum->Value()); }
// Stock and offer both set a limit: 30 in stock under a MaxNum of 99 give 30.
std::int64_t BourseGoodsWindow::Most() const { return std::min<std::int64_t>(mView->num, mOffer->MaxNum); }

void BourseGoodsWindow::ReloadDatas() {
  if (!mOffer) return;
  for (const auto* icon : {&mMoneyIcon, &mTotalIcon, &mFeeIcon, &mGetIcon})
    GameUtil::SetCurrency(&**icon, mOffer->CurrencyType);
  GameUtil::SetCurrency(&*mShelfIcon, mOffer->ConsumeMoneyType);
  mName->text = mView->name;
  mStockNum->text = ToText(mView->num);
  mRange->text = Localise("ID_Bourse_Button_Description012", view::GroupedNumber(mOffer->PriceMin),
                          view::GroupedNumber(mOffer->PriceMax));
  mShelfNum->text = view::GroupedNumber(mOffer->ConsumeMoneyNum);
  mTimeValue->text = GameUtil::RefreshTimeString(GetMarketParam(SellingTime), true);
  OnSubmit();
}
void BourseGoodsWindow::OnSubmit() {
  // The fee comes out of the seller's total: of 1000 with a fee of 50, mGetNum shows 950.
  const std::int64_t total = Price() * Count(), fee = MarketFee(total);
  mTotalNum->text = view::GroupedNumber(total);
  mFeeNum->text = view::GroupedNumber(fee);
  mGetNum->text = view::GroupedNumber(total - fee);
}

void BourseGoodsWindow::Step(int by) {
  const std::int64_t count = Count() + by;
  // The toasts speak for the offer's limits only. Short stock is silent: with 30 in stock and a
  // MaxNum of 99, a step up from 30 leaves the count at 30.
  if (by > 0 && count > mOffer->MaxNum) return ShowToast(Localise("ID_Bourse_Button_Description058"));
  if (by < 0 && count < mOffer->MinNum) return ShowToast(Localise("ID_Bourse_Button_Description059"));
  // MinNum is applied last and so wins over a smaller stock: 3 in stock with a minimum of 5 give
  // 5, which ToSendOnShelGoods then refuses. std::clamp would not do, as its bounds must not
  // cross.
  mInputNum->Set(ToText(std::max<std::int64_t>(std::min(count, Most()), mOffer->MinNum)));
}
void BourseGoodsWindow::OnAddMaxButton() { mInputNum->Set(ToText(std::max<std::int64_t>(Most(), mOffer->MinNum))); }
void BourseGoodsWindow::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowGoodsTip(mGoods, pressed) : HideTip();
}

void BourseGoodsWindow::OnOk() {
  AfterPassword([this] { ToSendOnShelGoods(); });
}
void BourseGoodsWindow::ToSendOnShelGoods() {
  // Read once, so the values that are checked are those that are sent. Each refusal returns before
  // Close and leaves the window open for a correction.
  const std::int64_t count = Count(), price = Price();
  if (count < mOffer->MinNum) return ShowToast(Localise("ID_Bourse_Button_Description056", mOffer->MinNum));
  if (count > mOffer->MaxNum) return ShowToast(Localise("ID_Bourse_Button_Description057", mOffer->MaxNum));
  if (count > mView->num) return ShowToast(Localise("ID_Bourse_Button_Description055"));
  // Price and limits are both for one piece here, whereas BourseGoodsInfoTips deals in the price
  // of the whole listing.
  if (price < mOffer->PriceMin || price > mOffer->PriceMax)
    return ShowToast(Localise("ID_Bourse_Button_Description011", view::GroupedNumber(mOffer->PriceMin),
                              view::GroupedNumber(mOffer->PriceMax)));
  const bool stacks = mGoods.ItemType == GoodsKind::Stack;
  // Stacks are listed under Type2 and all else under Type, with isOneOfAKind set to match. The
  // casts to 32 bits lose nothing, since Price() and Count() parse in that width.
  SendToServerBourseOnShelfGoods({.type = std::uint32_t(stacks ? mOffer->Type2 : mOffer->Type),
                                  .price = std::uint32_t(price),
                                  .count = std::uint32_t(count),
                                  .sid = mGoods.Sid,
                                  .uid = mGoods.Uid,
                                  .item = mGoods.ItemId,
                                  .isOneOfAKind = !stacks});
  Close();
}
