// A tap raises or lowers one card; a slide raises the play that is meant.
#include "minigames/cards/card_hand.h"

#include "core/sound/ui_sound_player.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
using namespace Game::Land;

constexpr float kFirstWidth = 118;   // of a card; the others show a strip of themselves

// The area that feels the finger is off until Show has cards to put there.
void CardHand::Init() {
  mCards->Get<Grid>()->animateSmoothly = true;
  EventListener& finger = EventListener::Get(*mArea);
  finger.onPress += {this, &CardHand::OnPress};
  finger.onDrag += {this, &CardHand::OnDrag};
  mArea.SetActive(false);
}

// Forgets a slide in progress and lowers all cards, without calling onChosen.
void CardHand::Show(const Cards& cards, bool isLandlord, bool isOpen) {
  mFirst = mLast = -1;
  mArea.SetActive(!cards.empty());
  mCards->position.x = cards.size() > NORMAL_COUNT ? 70 : 0;   // clear of the face
  mCards.Show(cards, false, isLandlord, isOpen);
  for (int i = 0; i < mCards.Size(); ++i) {
    mCards[i].Ready(false);
    mCards[i].MarkHidden(false);
  }
  ShowBombs();
}
// Needs a sorted hand, with equal values side by side and the jokers in front. A bomb is marked on
// its first card: with four nines at 2 to 5, value(2) equals value(5) while value(1) differs.
// Beyond the end the value is 0, which ends the search near the last cards.
void CardHand::ShowBombs() {
  const auto value = [this](int i) { return i < mCards.Size() ? GetCardLogicValue(mCards[i].CardValue()) : 0; };
  constexpr int kRedJoker = 17, kBlackJoker = 16;
  for (int i = 0; i < mCards.Size(); ++i) {
    const bool isRocket = i == 0 && value(0) == kRedJoker && value(1) == kBlackJoker;
    const bool isBomb = value(i) == value(i + 3) && (i == 0 || value(i - 1) != value(i));
    mCards[i].ShowMark(isRocket ? "card_salvo" : isBomb ? "bomb" : "");
  }
}
// Takes the whole hand so far, not just the new card; the last one is the one that flies in.
void CardHand::Deal(const Cards& cards) {
  Show(cards, false, false);
  if (!mCards.Size()) return;
  mCards[mCards.Size() - 1].FlyFrom({0, 330, 0}, 0.25f);
}
void CardHand::MarkHidden(const Cards& hidden) {
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].MarkHidden(hidden.Contains(mCards[i].CardValue()));
}
// Calls onChosen even if nothing has changed; an empty list lowers all.
void CardHand::Raise(const Cards& cards) {
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].Ready(cards.Contains(mCards[i].CardValue()));
  onChosen();
}
Cards CardHand::Raised() const {
  Cards raised;
  for (int i = 0; i < mCards.Size(); ++i)
    if (mCards[i].IsReady()) raised.push_back(mCards[i].CardValue());
  return raised;
}
void CardHand::SetShrunk(bool isShrunk) { TweenScale::Begin(mCards.Object(), 0.3f, glm::vec3(isShrunk ? 0.5f : 1)); }

// Cards overlap, and just the last shows its full width. With three cells of 50 the fan is 2 * 50
// + 118 = 218 wide and begins at -109; a finger at 71 is 180 along, which would be card 3 and is
// held to 2. Beside the fan, or with no cards, the answer is -1.
int CardHand::CardAtFinger() const {
  const float width = mCards->Get<Grid>()->cellWidth, count = float(mCards.Size());
  const float left = -(count - 1) * width / 2 - kFirstWidth / 2;
  const float place = PointIn(mCards.Object(), LastHitPoint()).x - left;
  if (place < 0 || place > (count - 1) * width + kFirstWidth) return -1;
  return std::min(int(place / width), mCards.Size() - 1);
}
void CardHand::OnPress(SceneObject&, bool isPressed) {
  // mayChoose is asked when the finger comes down; letting go finishes whatever was begun. A touch
  // beside the cards lowers them all.
  if (isPressed && mayChoose) {
    mFirst = mLast = CardAtFinger();
    if (mFirst < 0) return Raise({});
    UISoundPlayer::PlayClick("ui_card", 0.4f);
    ShowRange();
  } else if (!isPressed && mFirst >= 0)
    Choose();
}
void CardHand::OnDrag() {
  const int card = mFirst < 0 ? -1 : CardAtFinger();
  // Off the fan the last range stays, and within one card there is nothing to redraw and no
  // further click.
  if (card < 0 || card == mLast) return;
  mLast = card;
  UISoundPlayer::PlayClick("ui_card", 0.25f);
  ShowRange();
}
void CardHand::ShowRange() {
  const auto [low, high] = std::minmax(mFirst, mLast);
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].SetSelect(i >= low && i <= high);
}

// A range of one card toggles it. A longer one is added to what is already raised, and
// HelpSlideCard picks the play out of both.
void CardHand::Choose() {
  const auto [low, high] = std::minmax(mFirst, mLast);
  Cards chosen = Raised();
  if (low == high) {
    LandPokerCardItem& card = mCards[low];
    if (card.IsReady())
      std::erase(chosen, card.CardValue());
    else
      chosen.push_back(card.CardValue());
  } else {
    // Cards already raised came with Raised() and must not be added twice.
    for (int i = low; i <= high; ++i)
      if (!mCards[i].IsReady()) chosen.push_back(mCards[i].CardValue());
    Plays meant;
    LandGameLogic().HelpSlideCard(chosen, meant);
    chosen = meant[0].cards;
  }
  // Not earlier: std::minmax returns references, so low and high are mFirst and mLast themselves
  // and turn to -1 with them.
  mFirst = mLast = -1;
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].SetSelect(false);
  Raise(chosen);
}
