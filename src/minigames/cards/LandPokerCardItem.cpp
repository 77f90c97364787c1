// Moves the face, and leaves the cell's place to its row.
#include "minigames/cards/LandPokerCardItem.h"

#include "data/cards/card_names.h"
#include "engine/widgets/tween.h"
using namespace Game::Land;

// Puts both flags out and sets the tint back, so ShowFlags has to come after it, as in
// CardRow::Show. Whether the card is raised, selected or marked as hidden is left as it was;
// CardHand::Show resets the first and the last itself.
void LandPokerCardItem::SetCard(int card, bool isSmall) {
  mCardValue = card;
  mSprCard->spriteName = isSmall ? SmallCardSpriteName(card) : CardSpriteName(card);
  ShowFlags(false, false);
  mSprCard->color = Colour4{};
}
// The card's value stays: CardValue() still gives what SetCard last stored.
void LandPokerCardItem::ShowCardBack() {
  mSprCard->spriteName = "SmallCardBack";
  ShowFlags(false, false);
}
// The face narrows to a fiftieth of its width, changes its picture while it is too thin to read,
// and widens again: twice 0.12, so 0.24 seconds in all.
Routine LandPokerCardItem::TurnOver(int card) {
  constexpr float kHalf = 0.12f;
  TweenScale::Begin(*mFace, kHalf, {0.02f, 1.1f, 1});
  co_await Seconds(kHalf);
  SetCard(card, true);
  TweenScale::Begin(*mFace, kHalf, glm::vec3(1));
}
void LandPokerCardItem::ShowFlags(bool isLandlord, bool isOpen) {
  mLordFlag->SetAlpha(isLandlord ? 1 : 0);
  mBrightFlag->SetAlpha(isOpen ? 1 : 0);
}

// Raised, it will be played; a finger lifts it a little at once, and hidden ones stand out for a while.
void LandPokerCardItem::Rise() {
  // The first that holds decides: a hidden card under the finger stays at 20 and does not sink to
  // 14.
  const float height = mIsReady ? 40 : mWasHidden ? 20 : mIsSelected ? 14 : 0;
  if (mFace->position.y != height) TweenPosition::Begin(*mFace, 0.07f, {0, height, 0});
}
void LandPokerCardItem::Ready(bool isReady) {
  mIsReady = isReady;
  Rise();
}
void LandPokerCardItem::SetSelect(bool isSelected) {
  mIsSelected = isSelected;
  mSprCard->color = isSelected ? Colour4{0.72f, 0.8f, 0.9f, 1} : Colour4{};
  Rise();
}
void LandPokerCardItem::ShowMark(const std::string& picture) {
  mMark.SetActive(!picture.empty());
  mMark.Set(&Sprite::spriteName, picture);
}
void LandPokerCardItem::MarkHidden(bool wasHidden) {
  mWasHidden = wasHidden;
  Rise();
}
void LandPokerCardItem::FlyFrom(glm::vec3 place, float seconds) {
  mFace->position = place;
  mFace->scale = glm::vec3(0.4f);
  TweenPosition::Begin(*mFace, seconds, glm::vec3(0));
  TweenScale::Begin(*mFace, seconds, glm::vec3(1));
}
// At scale 0 the card is unseen until its delay is over; then it appears at 1.4 and shrinks to its
// size.
void LandPokerCardItem::Land(float delay) {
  mFace->position = glm::vec3(0);
  mFace->scale = glm::vec3(0);
  TweenValue::Begin(*mFace).Wait(delay).Change(1.4f, 1, 0.12f,
                                               [face = &*mFace](float scale) { face->scale = glm::vec3(scale); });
}

void CardRow::Show(const Cards& cards, bool isSmall, bool isLandlord, bool isOpen) {
  Fill(cards.size(), [&](LandPokerCardItem& item, int i) {
    // The flags belong to the whole row, so its last card wears them for all.
    const bool isLast = i + 1 == int(cards.size());
    item.SetCard(cards[i], isSmall);
    item.ShowFlags(isLast && isLandlord, isLast && isOpen);
  });
}
