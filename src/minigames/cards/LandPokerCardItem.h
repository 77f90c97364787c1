// One card on the table. Its face moves within the cell: raised when it is chosen, higher when it was hidden before.
#pragma once
#include "data/cards/land_game_logic.h"
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

class LandPokerCardItem : public GUIGridCell {
 public:
  void SetCard(int card, bool isSmall);
  void ShowCardBack();
  Routine TurnOver(int card);   // from its back to its face
  void ShowFlags(bool isLandlord, bool isOpen);

  void Ready(bool isReady);   // raised: it will be played
  bool IsReady() const { return mIsReady; }
  void SetSelect(bool isSelected);                // under the finger
  void ShowMark(const std::string& picture);      // above it: it begins a bomb
  void MarkHidden(bool wasHidden);                // lay on the table before
  void FlyFrom(glm::vec3 place, float seconds);   // relative to where it belongs
  void Land(float delay);                         // on the table, with a slap
  int CardValue() const { return mCardValue; }

 private:
  void Rise();
  Node mFace{this, "Face"};
  Child<Sprite> mSprCard{this, "SprCard"}, mBrightFlag{this, "SprCardLandBrightFlag"},
      mLordFlag{this, "SprCardLandLordFlag"};
  Child<Sprite> mMark{this, "SprMark?"};
  int mCardValue = 0;
  bool mIsReady = false, mIsSelected = false, mWasHidden = false;
};

// A row of cards: a hand, a play, or the hidden ones.
class CardRow : public GUIGrid<LandPokerCardItem> {
 public:
  using Cards = Game::Land::Cards;
  CardRow(MemberOwner* owner, const char* path) : GUIGrid(owner, path, "CardItem") {}
  void Show(const Cards& cards, bool isSmall, bool isLandlord = false, bool isOpen = false);
};
