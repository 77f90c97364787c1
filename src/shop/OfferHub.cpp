// Keeps one page open, and draws the tabs anew when anything has changed.
#include "shop/OfferHub.h"

#include "data/global/shops/cards.h"
#include "messages/WARSHIP.h"
#include "ui/framework/touch.h"

// Rebuilds the tabs from the derived screen's offers, then refreshes or opens the page of the
// chosen one. Pages are made at first use and kept by type, so offers of one type share a page.
// The wished id in mTab outlives a missing offer and is looked up again at each redraw.
OfferHub::~OfferHub() = default;

void OfferHub::ShowUI(const Any& param) {
  using namespace WARSHIP;
  PopAllUI();
  Screen::ShowUI(param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
}
void OfferHub::HideUI() {
  PopAllUI();
  Datas<Cards>().MonthCardShopJump = false;
  Screen::HideUI();
}
void OfferHub::OnClose() {
  const auto page = GetSubTopUI();
  const Weak<UIBase> window = page ? page->GetSubTopUI() : nullptr;
  if (!window) return Close();
  window->OnClose();
  // The window is held weakly and may be gone after its own OnClose, hence the second test.
  if (window && !window->ISOverrideOnClose()) Close();   // it was a part of the page
}

void OfferHub::OnUpdate() {
  // Without tabs there may be no page yet, so the screen waits.
  if (!mShown.empty() && !GetSubTopUI()) Close();
}

void OfferHub::ReloadDatas() {
  ShowTabs();
  if (mTags.CurTagIndex() < 0)
    ShowPage(*OfferWithoutTab(mTab));
  else if (!mShown.empty())
    ShowPage(Offers()[mTags.CurTagIndex()]);
  ShowTabs();   // what the page shows may be news no more
}
void OfferHub::ShowTabs() {
  const List<Offer> offers = Offers();
  mShown.clear();
  for (const Offer& offer : offers) mShown.push_back(offer.id);
  const auto wished = std::ranges::find(mShown, mTab);   // it may come later
  const bool isThere = wished != mShown.end();
  // With tabs 4, 7, 9 a wish for 7 gives index 1; a wish for 5 gives -1 if it can be shown without
  // a tab, else 0.
  mTags.SetCurTagIndex(isThere ? int(wished - mShown.begin()) : OfferWithoutTab(mTab) ? -1 : 0);
  mTags.Fill(offers.size(), [&](OfferTag& tag, int i) { tag.Show(offers[i]); });
}
void OfferHub::ShowPage(const Offer& offer) {
  auto& page = mMadePages[*offer.page];
  if (!page) page = NewPage(*offer.page, *mPages, this);
  // Visibility alone isn't enough, as another offer may be using the same page.
  const bool isOpen = std::exchange(mOpen, offer.id) == offer.id && page->IsVisible();
  if (isOpen) return page->ReloadDatas();
  StandsFor(*mRoot, offer.id);   // it may end, and the first one's page comes
  PopAllUI();
  // The exchange empties mParam, so a later opening gets the offer's own parameter.
  PushUIBase(page.get(), mParam && offer.id == mTab ? std::exchange(mParam, Any()) : offer.param);
}
void OfferHub::OnTag(int index) {
  mTab = mShown[index];
  mParam = Any();
  ReloadDatas();
}

void OfferHub::OfferTag::Show(const Offer& offer) {
  mLabel->text = offer.caption;
  mRedPoint.SetActive(offer.hasNews);
  mNewMark.SetActive(offer.isNew);
  mBadge.Set(&Sprite::spriteName, offer.badge);
  mBadge.Set(&Sprite::color, offer.isLit ? Colour4{} : Colour4{0.45f, 0.5f, 0.58f, 1});
}
