// Of what has just come: its count stands there also for a ship or a commander, whom the player has by then.
//   GUIGrid<GainedItem<PrizeCell>> mPrizes{this, "RewardGrid", "RewardItem"};
#pragma once
#include "ui/cells/ItemCell.h"

template <std::derived_from<ItemCell> Cell>
struct GainedItem : Cell {
  GainedItem() { this->mMarksOwn = false; }
};
