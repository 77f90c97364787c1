// A small cell of a prize, as the career and cards for a month show them. Fragment `CareerReward`.
#pragma once
#include "ui/cells/ItemCell.h"

class CarrerRewardItem : public ItemCell {
 public:
  CarrerRewardItem();
  void UpdataInfo(int itemId, int count);   // an unknown item hides the cell

 private:
  Child<Sprite> mQuality{this, "Quality"};
  Node mExpSprite{this, "ExpSprite?"};
};
