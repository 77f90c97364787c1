// One item of a cost, or money as the item that stands for it: how many the player has and needs, red when that isn't
// enough. Fragment `NeededItem`.
#pragma once
#include "ui/cells/ItemCell.h"

struct Cost;
struct CostItem;

class CostCell : public ItemCell {
 public:
  CostCell();
  void Show(const CostItem& item);
  void ShowHeld(const CostItem& item);     // of money, too, how much he has
  void ShowReturn(const CostItem& item);   // comes back: how many
  void ShowPaid(const CostItem& item) { Show(item, ""); }

 private:
  void Show(const CostItem& item, const std::string& amount);
  Child<Sprite> mFrame{this, "SprBG"};
};

void ShowCosts(GUIGrid<CostCell>& cells, const Cost& cost);   // its money first
