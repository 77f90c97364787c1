// The choice and the open box belong to one entry; when that ends, the box closes.
#include "events/live_shops/LiveListings.h"

#include "core/doors/tips.h"
#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "events/live_shops/live_cards.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"

// Draws a screen of lots that run out and keeps the chosen lot, the offer box and the countdown in
// step with them. ReloadDatas copies what the derived screen's Listings() returns, sorts it,
// settles the choice and fills the grids; Chosen() then looks in that copy, while HasEnded() asks
// Listings() afresh. Server news enters through OnChange, OnWinner and OnChangedOffer. mSoldUntil
// holds news back so that a sold lot stays in view, and mWinnerUntil times the winner's notice.
enum { ClockTick = 12, Hammer = 81 };   // of StdUiSound

LiveListings::LiveListings(LiveShop shop, const Words& words) : mShop(shop), mWords(words) {}

void LiveListings::OnOpen(const Any&) {
  mChosen = 0;
  mBox.SetActive(false);
  mLooksAhead = false;
}
void LiveListings::ShowUI(const Any& param) {
  mWinnerUntil = 0;
  Screen::ShowUI(param);
  mWinner.SetActive(false);
  SendToServerOpenLiveShop(mShop);
}
void LiveListings::OnClose() {
  // Peels off one layer a call: the box, then the preview, then the screen itself. The exchange
  // clears the flag as it tests it, so the reload below shows the sale again.
  if (mBox.IsActive()) return mBox.SetActive(false);
  if (!std::exchange(mLooksAhead, false)) return Screen::OnClose();
  ReloadDatas();
}

// Null when nothing is chosen or the lot is no longer on. The pointer leads into mListings, so
// don't keep it across ReloadDatas, which replaces that list.
const Listing* LiveListings::Chosen() const {
  for (const Listing& listing : mListings)
    if (listing.isOn && listing.id == mChosen) return &listing;
  return nullptr;
}
bool LiveListings::HasEnded() const {
  return std::ranges::none_of(Listings(), [this](auto& listing) { return listing.isOn && listing.id == mChosen; });
}
void LiveListings::ReloadDatas() {
  // A reload for whatever reason ends the hold on a sold lot: a click on another entry, say, takes
  // effect at once.
  mSoldUntil = 0;
  mListings = Listings();
  // Must come before the split below, which stores pointers into mListings. Lots of equal order
  // stay as Listings() gave them.
  std::stable_sort(mListings.begin(), mListings.end(), [](auto& a, auto& b) { return a.order < b.order; });
  List<const Listing*> on, coming;
  for (const Listing& listing : mListings) (listing.isOn ? on : coming).push_back(&listing);
  if (!Chosen()) {   // what he looked at has ended
    mBox.SetActive(false);
    // On a first opening mChosen is still 0, so taking the first lot is not noted as an exchange.
    if (mChosen) NoteExchanged(mConfirm.Object());
    mChosen = on.empty() ? 0 : on[0]->id;
  }
  StandsFor(*mRoot, mChosen);
  const Listing* chosen = Chosen();
  mTitle->text = Localise(mWords.title);
  mComingTitle->text = Localise(mWords.coming);
  mHistoryTitle->text = Localise(mWords.history);
  mOfferButton.SetText(Localise(mWords.offer));
  mOfferButton.Object().Get<Button>()->isEnabled = true;
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Gold});
  // With nothing on, the next line shows the preview anyway; clearing the flag lets OnClose close
  // the screen at once instead of spending a call on it.
  if (on.empty() || coming.empty()) mLooksAhead = false;
  mPreview.SetActive(mLooksAhead || (on.empty() && !coming.empty()));
  mSale.SetActive(chosen && !mPreview.IsActive());
  mPreviewButton.SetActive(!coming.empty());
  mComing.Fill(coming.size(), [&](Coming& card, int i) { card.Show(*coming[i], mWords.startPrice); });
  mEntries.Fill(on.size(), [&](Entry& entry, int i) { entry.Show(*on[i], mWords.figure, on[i]->id == mChosen); });
  if (chosen) ShowChosen(*chosen);
  // An open box implies a chosen lot here, since losing the choice closed it above; ShowBox relies
  // on that.
  if (mBox.IsActive()) ShowBox();
}

void LiveListings::Entry::Show(const Listing& listing, const char* figure, bool isChosen) {
  mId = listing.id;
  mName->text = LotName(listing.item, listing.count);
  mFigureName->text = Localise(figure);
  mFigure->text = listing.figure;
  mFigure->color = listing.colour;
  mChosen.SetActive(isChosen);
}
void LiveListings::Entry::OnClick() {
  auto& screen = Owner<LiveListings>();
  screen.mChosen = mId;
  NoteAgreed(&screen.mConfirm.Object());   // he has chosen this one himself
  screen.ReloadDatas();
}
void LiveListings::Coming::Show(const Listing& listing, const char* startPrice) {
  const auto item = FindMetaData<StdItem_Stuff>(listing.item);
  mItem->UpdateData(std::uint32_t(listing.item), ToText(listing.count));
  mName->text = item ? ToText(item->item_name) : "";
  mDesc->text = listing.itemAbout;
  mTop->text = listing.top;
  mTime->text = ToText(LocalTime(listing.start), "yyyy-MM-dd HH:mm:ss");
  mPriceName->text = Localise(startPrice);
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(listing.price));
  mCurrency->spriteName = GameUtil::GetCurrencyIcon(listing.currency);
}
void LiveListings::Picture::Init() { AddPressCallback(mRoot, {this, &Picture::OnPress}); }
void LiveListings::Picture::OnPress(SceneObject& pressed, bool isPressed) {
  if (!isPressed) return HideTip();
  if (mItem) ShowTip(TipData(mItem), &pressed);
}
void LiveListings::ShowChosen(const Listing& listing) {
  const auto item = FindMetaData<StdItem_Stuff>(listing.item);
  mName->text = LotName(listing.item, listing.count);
  mPicture->mItem = item ? item->id : 0;
  if (item) mPicture->mImage->path = GameUtil::GetItemTexture2DPath(item);
  mItemDesc->text = listing.itemAbout;
  mDesc->text = listing.about;
  mTop->text = listing.top;
  mOwn->text = listing.own;
  // A lot on auction has price 1, so least is the sum itself: 550 × 1. In funding it is one share
  // at its price: 1 × 20.
  ShowPrice(Cost(listing.currency, listing.least * listing.price), *mLeastPrice, *mLeastCurrency);
  mExtraTitle.SetActive(!listing.extras.empty());
  ShowPrizes(mExtras, listing.extras);
  mHistory.Fill(listing.history.size(), [&](Line& line, int i) { line.mText->text = listing.history[i]; });
}

// In the last ten seconds one hears the clock.
void LiveListings::OnUpdate() {
  // Stands before the early return below, so that the notice also goes away when no lot is chosen.
  if (mWinnerUntil && gClock.seconds > mWinnerUntil) {
    mWinnerUntil = 0;
    mWinner.SetActive(false);
  }
  const Listing* chosen = Chosen();
  if (!chosen) return;
  const int left = int(chosen->end - CurServerTime());
  mTimeLeft->text = left >= 0 ? Labelled(Localise("ID_Rank_SurplusTime"), GameUtil::FormatTimerString(left)) : "";
  mTimeLeft->color = left <= 10 ? Colour4{1, 0.3f, 0.2f, 1} : Colour4{1, 0.8f, 0.35f, 1};
  // mTicked keeps the last second that sounded, so the many frames with 9 seconds left give one
  // tick. At 0 there is none.
  if (left > 0 && left <= 10 && std::exchange(mTicked, left) != left) UISoundPlayer::PlayUISound(ClockTick);
}
void LiveListings::OnChange(LiveShop shop) {
  if (shop == mShop && gClock.seconds >= mSoldUntil) ReloadDatas();
}
void LiveListings::OnWinner(LiveShop shop, std::uint32_t id, const std::string& name) {
  constexpr double kShown = 3;   // seconds
  if (shop != mShop || id != mChosen || name.empty()) return;
  UISoundPlayer::PlayUISound(Hammer);
  mWinnerText->text = Localise(mWords.won, name);
  mWinner.SetActive(true);
  mWinnerUntil = gClock.seconds + kShown;
}
void LiveListings::OnChangedOffer(LiveShop shop, bool hasEnded) {
  constexpr float kTheWinnerIsSeen = 10;   // seconds
  if (shop != mShop) return;
  // True when the copy on screen still has the lot but fresh listings don't. The time check keeps
  // later messages from stretching the hold: begun at 100 it ends at 110, whatever comes at 105.
  if (hasEnded && Chosen() && HasEnded() && gClock.seconds >= mSoldUntil) {
    mSoldUntil = gClock.seconds + kTheWinnerIsSeen;
    mBox.SetActive(false);
    // ReloadDatas enables it again once the hold is over.
    mOfferButton.Object().Get<Button>()->isEnabled = false;
  }
  AskAgain(hasEnded ? kTheWinnerIsSeen : 0);
}
Routine LiveListings::AskAgain(float after) {
  co_await Seconds(after);
  // The screen may have been hidden during the wait, and must then not open the shop at the server
  // again.
  if (!IsVisible()) co_return;
  // Goes through OnChange rather than straight to ReloadDatas, so a hold begun during the wait is
  // still respected.
  OnChange(mShop);
  SendToServerOpenLiveShop(mShop);
}

void LiveListings::OnPreview() {
  mLooksAhead = true;
  ReloadDatas();
}

// The box

void LiveListings::OnBox() {
  const Listing* chosen = Chosen();
  if (!chosen) return;
  mAmount = chosen->least;
  mBox.SetActive(true);
  ShowBox();
}
void LiveListings::ShowBox() {   // others may have offered more meanwhile: then he must raise his own first
  const Listing& listing = *Chosen();
  mBoxTitle->text = Labelled(Localise(mWords.offerTitle), LotName(listing.item, listing.count));
  mBoxAmount->text = GameUtil::SpiltMoney(std::uint32_t(mAmount));
  ShowPrice(Cost(listing.currency, mAmount * listing.price), *mBoxPrice, *mBoxCurrency);
  StandsFor(mConfirm.Object(), Format("{0} {1}", listing.currency, listing.price));
  // mAmount is not raised by itself: if it is 550 and least has become 600, this stays off until
  // plus is pressed. A most of 0, as CloseIfHad sets, keeps it off for good.
  mConfirm->isEnabled = mAmount >= listing.least && mAmount <= listing.most;
  mMinus.Object().Get<Button>()->isEnabled = mAmount > listing.least;
  mPlus.Object().Get<Button>()->isEnabled = mAmount < listing.most;
}
void LiveListings::Change(int steps) {
  const Listing* chosen = Chosen();
  if (!chosen) return;
  // std::clamp needs its upper bound no lower than its lower one, and most can be 0; hence the
  // inner max. With least 600 and step 50, plus takes 550 to 600 and minus leaves 600 as it is.
  mAmount = std::clamp(mAmount + steps * chosen->step, chosen->least, std::max(chosen->least, chosen->most));
  ShowBox();
}
void LiveListings::OnOffer() {
  if (Chosen()) Offer(mChosen, mAmount);
  OnceHeAgrees({this, [this] { mBox.SetActive(false); }});
}
