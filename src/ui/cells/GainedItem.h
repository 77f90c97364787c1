// Of what has just come: its count stands there also for a ship or a commander, whom the player has by then.
//   GUIGrid<GainedItem<PrizeCell>> mPrizes{this, "RewardGrid", "RewardItem"};
#pragma once
#include "engine/scene/clock.h"
#include "ui/cells/ItemCell.h"

template <std::derived_from<ItemCell> Cell>
struct GainedItem : Cell {
  GainedItem() { this->mMarksOwn = false; }
  void OnPress(SceneObject& pressed, bool isPressed) override {
    Cell::OnPress(pressed, isPressed);
    if (isPressed) mPressedAt = gClock.seconds;
  }
  bool WasHeld() const { return gClock.seconds - mPressedAt >= 0.4; }   // he read what it is for

 private:
  double mPressedAt = 0;
};
