// The player's own cards, as a fan: a finger chooses among them.
#pragma once
#include "minigames/cards/LandPokerCardItem.h"

class CardHand : public GUIGridCell {
 public:
  using Cards = Game::Land::Cards;
  void Init() override;
  void Show(const Cards& cards, bool isLandlord, bool isOpen);   // all lie low again
  void Deal(const Cards& cards);                                 // one more has come
  void MarkHidden(const Cards& hidden);                          // what the landlord took
  void Raise(const Cards& cards);                                // these, and no others
  Cards Raised() const;
  void SetShrunk(bool isShrunk);   // makes room for the result
  bool mayChoose = false;
  Notification<> onChosen;

 private:
  void ShowBombs();   // a mark over each, and over the rocket
  void OnPress(SceneObject&, bool isPressed);
  void OnDrag();
  int CardAtFinger() const;
  void ShowRange();
  void Choose();

  int mFirst = -1, mLast = -1;   // under the finger since it came down; -1: none
  Weak<SceneObject> mFinger;
  CardRow mCards{this, "OpenDealCards"};
  Node mArea{this, "Finger"};
};
