// One item of a cost, or money as the item that stands for it: how many the player has and needs, red when that isn't
// enough. Fragment `NeededItem`.
#pragma once
#include "ui/cells/ItemCell.h"

struct CostItem;

class CostCell : public ItemCell {
 public:
  CostCell();
  void Show(const CostItem& item);

 private:
  Child<Sprite> mFrame{this, "SprBG"};
};
