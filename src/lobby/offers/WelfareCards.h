// Badges beside the player's name: cards that pay something every day. They are bright while they run. A touch opens
// the card's page; held down, a badge says what it is.
#pragma once
#include "handlers/shops/cards.h"
#include "ui/framework/gui_grid.h"

class Sprite;

class WelfareCards : public GUIGridCell {
 public:
  void UpdateCardState();

 private:
  struct Badge : GUIGridCell {
    void Init() override;
    void Show(int card, bool isRunning, bool hasNews);
    void OnClick();
    void OnPress(SceneObject& badge, bool isPressed);
    Child<Sprite> mIcon{this, "Sprite"};
    Node mRedPoint{this, "RedPoint"}, mEffect{this, "Effect"};
    Click mTouch{this, ".", &Badge::OnClick};
    int mCard = 0;
  };
  Slot<Badge> mBadges[3]{{this, "CardButton98"}, {this, "CardButton128"}, {this, "CardButton218"}};
  WhileShown mChanges{this, &WelfareCards::UpdateCardState, DelegateOnReceiveCardList, DelegateOnReceiveCardUpdate};
};
