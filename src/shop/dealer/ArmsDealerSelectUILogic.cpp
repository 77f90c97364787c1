// Each card's show is a routine of its own; the one that was taken turns first.
#include "shop/dealer/ArmsDealerSelectUILogic.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/market/munition_store.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMunitionStore.h"
#include "ui/common/help.h"
using namespace PROTO_MUNITION_STORE;

// Plays one box from the first look to the choice. Clicks on a card's buttons just send a request;
// the server's answer then turns the card, so nothing is uncovered ahead of it. A look turns one
// card, while the final choice sets IsMunitionBoxGet in the store and turns every card the message
// names. That flag hides the card buttons and lets ReloadDatas offer another box. Clear must reset
// it before the next box is laid.
const TemplateOf<ArmsDealerSelectUILogic> kTemplate{"ArmsDealerSelectFrame"};

constexpr float kShow = 0.7f;   // seconds that a card takes, and the others wait for the one that was taken

void ArmsDealerSelectUILogic::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  Screen::ShowUI(Param);
  mPlayerGoldDiamond->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  // Lays the cards from what the store holds already; the answer to the request below runs Refersh
  // again through mBox.
  Refersh();
  SendMunitionBoxGetInfo();
}
void ArmsDealerSelectUILogic::HideUI() {
  Clear();
  Screen::HideUI();
}

void ArmsDealerSelectUILogic::Refersh() {
  // The store counts cards from 1, so slot 0 asks for card 1.
  for (int i = 0; i < kCards; ++i)
    mCards[i]->Lay(Datas<MunitionStore>().GetMunitionCardInfoByIndex(std::uint32_t(i + 1)));
  ReloadDatas();
}
void ArmsDealerSelectUILogic::Clear() {
  MunitionStore& dealer = Datas<MunitionStore>();
  // Stops the shows first, so that no routine goes on changing a card after the box is gone.
  for (auto& card : mCards) card->Stop();
  SelectCard(-1);
  // Drops the box just if it was taken. A box left without a choice keeps its info, and its known
  // cards can be laid again when the screen is next shown.
  if (!std::exchange(dealer.IsMunitionBoxGet, false)) return;
  dealer.MunitionBoxInfo = nullptr;
  ClearRandomMunitionCardPic();
}

// Scrolls

static int LooksLeft() {
  const auto rules = GetMetaData<StdMunitionStore>(1);
  const MunitionStore& dealer = Datas<MunitionStore>();
  // With CheckTimes 3 and one card looked at, 2 are left. Without the rules or a box it is 0,
  // which hides the look button on every card.
  return rules && dealer.MunitionBoxInfo ? rules->CheckTimes - dealer.GetMunitionCardSelectdCount() : 0;
}
static CostItem ScrollsForALook() {   // the next one, or the last one that there was
  const auto rules = GetMetaData<StdMunitionStore>(1);
  // The columns are numbered by look. With 3 looks allowed and 1 used, this reads item_id_2; once
  // all 3 are used it stays at item_id_3, so the scrolls held can still be shown.
  const int look = Datas<MunitionStore>().GetMunitionCardSelectdCount() + (LooksLeft() < 1 ? 0 : 1);
  const int item = rules ? NumberedColumn(rules, "item_id_", look) : 0;
  return item > 0 ? CostItem{item, std::max(NumberedColumn(rules, "item_num_", look), 0)} : CostItem();
}

void ArmsDealerSelectUILogic::ReloadDatas() {
  const MunitionStore& dealer = Datas<MunitionStore>();
  const CostItem scrolls = ScrollsForALook();
  const int held = scrolls.itemId ? scrolls.Held() : 0;
  // Nothing is needed once the looks are used up or the box is taken, and the label for it is then
  // blank.
  const int need = LooksLeft() < 1 || dealer.IsMunitionBoxGet ? 0 : scrolls.mCount;
  mLotteryDrawLabel->text = Localise("ID_StdMunitionStore_miaoshu006", LooksLeft());
  mCurrenAuthenNeed->text = need < 1 ? "" : Localise("ID_StdMunitionStore_miaoshu008", need);
  mAuthenScrollLabel->text = Format("x{0}", held);
  // Scrolls and the quick buy button take turns. Holding 1 where 2 are needed shows the button,
  // and so does holding none, even when nothing is needed.
  mAuthenScroll.SetActive(held != 0 && held >= need);
  mAuthenObj.SetActive(!mAuthenScroll.IsActive());
  mOpenNext.SetActive(dealer.MunitionBoxInfo && dealer.IsMunitionBoxGet && dealer.MunitionStoreInfo &&
                      dealer.MunitionStoreInfo->boxnum_total > 1);   // it still counts the one that was opened
}
void ArmsDealerSelectUILogic::ClickLotteryOpenQuickBuy() {
  constexpr int kMost = 999999;
  const CostItem scrolls = ScrollsForALook();
  // Without an item there is nothing to offer, so the panel stays closed.
  if (!scrolls.itemId) return;
  mShopBuyPanel->SetMax(kMost);
  PushUIBase(&*mShopBuyPanel, scrolls);
}

// Turning and taking

void ArmsDealerSelectUILogic::SelectCard(int place) {
  // The old card is released before the new one is marked, so choosing the same place twice leaves
  // it selected. A place of -1 stops after the release.
  if (mCurSelectedItem >= 0) mCards[mCurSelectedItem]->SetSelected(false);
  mCurSelectedItem = place;
  if (place >= 0) mCards[place]->SetSelected(true);
}
void ArmsDealerSelectUILogic::OnReciveMuntionCardSelectd(const TSCM_MUNITION_STORE_BOX& msg) {
  const std::uint32_t number = msg.cardinfo ? msg.cardinfo->cardidx : 0;
  // A message without cardinfo gives number 0, which fails the range test, so Turn gets no null
  // card and no slot outside the array is touched.
  if (number >= 1 && number <= kCards) mCards[number - 1]->Turn(msg.cardinfo, false);
  // All cards are updated, not just the turned one: if that was the last look, the look button has
  // to go from the others too.
  for (auto& card : mCards) card->SetCardBtnStatus();
  ReloadDatas();
}
void ArmsDealerSelectUILogic::OnReciveMuntionCardGet(const TSCM_MUNITION_STORE_GET& msg) {
  // Set before the calls below, because SetCardBtnStatus reads it to hide the buttons.
  Datas<MunitionStore>().IsMunitionBoxGet = true;
  SelectCard(-1);
  for (const auto& card : msg.cardinfo) {
    if (card->cardidx < 1 || card->cardidx > kCards) continue;
    const bool isTaken = card->cardidx == msg.cardidx;
    // The taken card starts at once and the others after 0.7 seconds. If all lay face down, the
    // taken one opens at 0.7 and the rest at 1.4.
    mCards[card->cardidx - 1]->Turn(card, isTaken, isTaken ? 0 : kShow);
  }
  for (auto& card : mCards) card->SetCardBtnStatus();
  ShowNextBox();
}
Routine ArmsDealerSelectUILogic::ShowNextBox() {
  co_await Seconds(1);   // the cards have turned
  // The screen may have been hidden during the wait, and then there is nothing to update.
  if (IsVisible()) ReloadDatas();
}
void ArmsDealerSelectUILogic::ClickNext() {
  // Comes before Refersh: with the taken box dropped, LooksLeft is 0 and no card offers a look
  // until the new box arrives.
  Clear();
  Refersh();
  SendMunitionStoreGetInfo();
  SendMunitionBoxGetInfo();
}

void ArmsDealerSelectUILogic::ClickHelp() { ShowHelp("ID_StdMunitionStore_miaoshu002"); }

// A card

using Card = ArmsDealerSelectUILogic;
void Card::ArmsDealerCardItem::Init() { Lay(nullptr); }
std::uint32_t Card::ArmsDealerCardItem::Number() const {
  const auto& cards = Owner<ArmsDealerSelectUILogic>().mCards;
  // Finds the card by its address in the owner's array; the third slot gives 2 + 1 = 3, the number
  // that the server uses.
  return std::uint32_t(std::ranges::find_if(cards, [this](auto& card) { return &*card == this; }) - cards + 1);
}

void Card::ArmsDealerCardItem::Lay(const Ref<TCardInfo>& card) {
  // A show still running would uncover the card later and overwrite what is laid here.
  Stop();
  mCardInfo = card;
  mGetted = false;
  // mCardInfo has to be set by now, since uncovering reads the item from it. Rest comes afterwards
  // because Uncover hides the marks of a taken card.
  Uncover(card != nullptr);
  Rest();
}
void Card::ArmsDealerCardItem::Turn(const Ref<TCardInfo>& card, bool isTaken, float delay) {
  Stop();
  mCardInfo = card;
  mGetted = isTaken;
  mShow = OpenByAnimate(delay);
}
void Card::ArmsDealerCardItem::Stop() {
  if (mShow) mShow->Stop();
  mShow.reset();
  mEffectAuthen.SetActive(false);
  mEffectGet.SetActive(false);
  // A show stopped in mid-turn can leave the picture squeezed to a width of 0; this brings it back
  // to full size.
  TweenScale::Begin(*mPicture, 0.01f, glm::vec3(1));
}

void Card::ArmsDealerCardItem::Uncover(bool isOpen) {
  mState = isOpen;
  mHasGetObj.SetActive(false);
  mEffectBullet.SetActive(false);
  mFace.SetActive(isOpen);
  mCardSprite.SetActive(!isOpen);
  mCardSprite->spriteName = GetRandomMunitionCardPic();
  const auto item = isOpen ? GetMetaData<StdItem_Stuff>(int(mCardInfo->itemid)) : Row<StdItem_Stuff>();
  if (item) {
    mItemIcon->path = GameUtil::GetItemTexture2DPath(item, false);
    mQuality->spriteName = GameUtil::GetUIWeaponStage(item->item_quality);
    mItemName->text = item->item_name;
    // A single piece shows no number; 5 pieces show x5.
    mItemCount->text = mCardInfo->itemcnt > 1 ? Format("x{0}", mCardInfo->itemcnt) : "";
  }
  SetCardBtnStatus();
}
void Card::ArmsDealerCardItem::Rest() {
  mHasGetObj.SetActive(mGetted);
  mEffectBullet.SetActive(mState && mGetted);
}

Routine Card::ArmsDealerCardItem::OpenByAnimate(float delay) {
  constexpr float kHalfATurn = 0.12f;
  if (delay > 0) co_await Seconds(delay);
  // Kept before Uncover changes mState, so that the test further down still knows how the card lay
  // at the start.
  const bool wasOpen = mState;
  if (!wasOpen) {
    mEffectAuthen.SetActive(true);
    // The effect plays alone for 0.58 seconds, then the picture narrows for 0.12. The face is
    // swapped in at 0.7, when the width is 0 and the change can't be seen, and widens again in
    // another 0.12.
    co_await Seconds(kShow - kHalfATurn);
    TweenScale::Begin(*mPicture, kHalfATurn, {0, 1, 1});
    co_await Seconds(kHalfATurn);
    mEffectAuthen.SetActive(false);
    Uncover(true);
    TweenScale::Begin(*mPicture, kHalfATurn, glm::vec3(1));
  }
  if (wasOpen || mGetted) {
    mEffectGet.SetActive(true);
    co_await Seconds(kShow);
    mEffectGet.SetActive(false);
  }
  Rest();
}

void Card::ArmsDealerCardItem::SetSelected(bool isSelected) {
  mIsSelected = isSelected;
  SetCardBtnStatus();
}
void Card::ArmsDealerCardItem::SetCardBtnStatus() {
  const bool isOver = Datas<MunitionStore>().IsMunitionBoxGet;
  // During a turn mState is still false while mCardInfo is already filled; testing isSelect as
  // well keeps the look button from coming back on a card that was looked at.
  const bool isKnown = mState || (mCardInfo && mCardInfo->isSelect);
  mCardBoxSelectd.SetActive(mIsSelected && !mState);
  // A card that lies face up can be taken too; it just gets no selection box.
  mGetBtn.SetActive(mIsSelected && !isOver);
  mAuthen.SetActive(!mIsSelected && !isOver && !isKnown && LooksLeft() > 0);
}

void Card::ArmsDealerCardItem::OnClickSelf() {
  // After the choice a touch does nothing. Before it, the number from 1 on becomes a place from 0
  // on.
  if (!Datas<MunitionStore>().IsMunitionBoxGet) Owner<ArmsDealerSelectUILogic>().SelectCard(int(Number()) - 1);
}
void Card::ArmsDealerCardItem::OnClickAuthen() { SendMunitionStoreBoxSelect(Number()); }
void Card::ArmsDealerCardItem::OnClickItem() { SendMunitionStoreBoxGet(Number()); }
