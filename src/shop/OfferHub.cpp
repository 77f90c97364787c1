// Keeps one page open, and draws the tabs anew when anything has changed.
#include "shop/OfferHub.h"

#include "data/global/shops/cards.h"
#include "messages/WARSHIP.h"
#include "ui/lists/into_view.h"

OfferHub::~OfferHub() = default;

void OfferHub::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  PopAllUI();
  if (IsShowUIRestored()) mParam = Any();   // on its page he may have turned to something else
  mTouched.Begin();
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  if (mTags.CurTagIndex() >= 0 && mTags.Size() > 0 && !IsShowUIRestored())
    BringIntoView(*mTags[mTags.CurTagIndex()].GetGameObject());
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
  if (window && !window->ISOverrideOnClose()) Close();   // it was a part of the page
}

void OfferHub::OnUpdate() {
  if (!mShown.empty() && !GetSubTopUI()) Close();
}

void OfferHub::ReloadDatas() {
  const List<Offer> offers = Offers();
  mShown.clear();
  for (const Offer& offer : offers) mShown.push_back(offer.id);
  const auto wished = std::find(mShown.begin(), mShown.end(), mTab);   // it may come later
  const auto untabbed = wished == mShown.end() ? OfferWithoutTab(mTab) : std::nullopt;
  const int chosen = wished == mShown.end() ? 0 : int(wished - mShown.begin());
  mTags.SetCurTagIndex(untabbed ? -1 : chosen);
  if (untabbed)
    ShowPage(*untabbed);
  else if (!offers.empty())
    ShowPage(offers[chosen]);
  const List<Offer> seen = Offers();   // what the page shows may be news no more
  mTags.Fill(seen.size(), [&](OfferTag& tag, int i) { tag.Show(seen[i]); });
}
void OfferHub::ShowPage(const Offer& offer) {
  auto& page = mMadePages[*offer.page];
  if (!page) page = NewPage(*offer.page, *mPages, this);
  const bool isOpen = std::exchange(mOpen, offer.id) == offer.id && page->IsVisible();
  if (isOpen) return page->ReloadDatas();
  mTouched.Show(offer.id);
  PopAllUI();
  PushUIBase(page.get(), mParam && offer.id == mTab ? mParam : offer.param);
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
