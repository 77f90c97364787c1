// The service says how far the player is. Its goods cost what their present stage does.
#include "mall/gifts/WebShopGiftLinkUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "ui/lists/reading.h"

// Draws a gift's stages in a row, scrolls to the one the player has reached, and opens a panel for
// the stage he touches. ShowGift runs at each redraw, so it remembers the gift and stage shown
// last and moves the list only when there is cause. The panel works on its own copy of the gift
// and sends the purchase from that.
const TemplateOf<WebShopGiftLinkUILogic> kTemplate{"WebShop/WebShopGiftLinkFrame"};
const GiftPage kPage{GiftKind::Linked, typeid(WebShopGiftLinkUILogic)};

void WebShopGiftLinkUILogic::ShowGift(const webShopGoodsUnit& gift) {
  const auto& stages = gift.itemPkgs;
  const auto isNow = [](const ItemPkgvo& stage) { return stage.boughtState && stage.stepState == ItemPkgvo::Now; };
  // With no stage that is both current and open to purchase, this equals the number of stages,
  // which isOver below relies on.
  const int now = int(std::ranges::find_if(stages, isNow) - stages.begin());
  // Asked before Fill, so that it tells of the list as it stood.
  const bool begins = IsReadFromStart(mStages.Object());
  mStages.Fill(stages.size(),
               [&](PrefabLinkItem& cell, int i) { cell.Show(stages[i], std::size_t(i) + 1 == stages.size()); });
  // Both values are exchanged here, outside the condition, as a short cut in it could leave one of
  // them out of date.
  const bool isOther = std::exchange(mShownGift, gift.id) != gift.id, hasMoved = std::exchange(mReached, now) != now;
  constexpr int kInView = 3;
  const int hidden = int(stages.size()) - kInView;
  const bool isOver = now == int(stages.size());   // it begins with its first stage, and stays where he bought the last
  // Seven stages hide four: stage index 2 scrolls to 2/4 = 0.5, and index 5 is clamped from 1.25
  // to 1. Up to three stages need no scrolling, and the check also keeps the division from a zero.
  if (hidden > 0 && (begins || isOther || (hasMoved && !isOver)))
    mStages.GetParentScrollView()->SetDragAmount(0, isOver ? 0 : std::clamp(float(now) / float(hidden), 0.f, 1.f));
}
void WebShopGiftLinkUILogic::PrefabLinkItem::Show(const ItemPkgvo& stage, bool isLast) {
  constexpr std::size_t kMost = 5;
  mRewards.Fill(std::min(stage.innerItems.size(), kMost), [&](Common2025Item& cell, int i) {
    const itemVo& thing = stage.innerItems[i];
    cell.UpdateData(std::uint32_t(thing.itemId), GameUtil::SpiltMoney(std::uint32_t(thing.itemAmount)));
  });
  mNumber->text = ToText(Index() + 1);
  mState->text = stage.stepState == ItemPkgvo::Past ? Localise("ID_Task_StatusFinished")
                                                    : Localise("ID_WebShopOneLinkNum", stage.innerItems.size());
  mDiscountMark.SetActive(!stage.GetDisCoutStr().empty());
  mDiscount->text = stage.GetDisCoutStr();
  mMask.SetActive(stage.stepState == ItemPkgvo::Past);
  mLock.SetActive(stage.stepState == ItemPkgvo::Later);
  mNext.SetActive(!isLast);
  mPrice->Show(stage);
}
void WebShopGiftLinkUILogic::PrefabLinkItem::OnClickBuyBtn() {
  auto& page = Owner<WebShopGiftLinkUILogic>();
  // The cell's index is the stage's index in itemPkgs, as ShowGift fills one cell for each stage.
  if (const auto gift = page.Gift()) page.mStagePanel->Offer(gift, Index());
}

void LinkStatePn::Offer(const Ref<webShopGoodsUnit>& gift, int index) {
  // The copy also keeps mStage valid for mGift if the shop's list changes while the panel is open.
  mGift = webShopGoodsUnit(*gift);   // as he sees it: the server refuses an old price
  mStage = index;
  GetOwner()->PushUIBase(this);
  const ItemPkgvo& stage = gift->itemPkgs[index];
  const bool isPast = stage.stepState == ItemPkgvo::Past;
  mLinkName->text = Format("{0} {1}", gift->title, index + 1);
  mDone->text = isPast ? Localise("ID_Task_StatusFinished") : stage.boughtState ? "" : Localise("ID_WebShopLinkBanBuy");
  mLinkBuyButton->isEnabled = stage.boughtState;
  mPrice->Show(stage);
  mRewards.Fill(stage.innerItems.size(), [&](Common2023Item& cell, int i) {
    const itemVo& thing = stage.innerItems[i];
    cell.UpdateData(std::uint32_t(thing.itemId), GameUtil::SpiltMoney(std::uint32_t(thing.itemAmount)));
  });
}
void LinkStatePn::OnBuyButtonClick() {
  if (!mGift->itemPkgs[mStage].boughtState) return ShowToast(Localise("ID_WebShopLinkBanBuy"));
  // Closes only when the send reports success, so otherwise the stage stays in view.
  if (SendWebShopGoodBuy(*mGift)) Close();
}
