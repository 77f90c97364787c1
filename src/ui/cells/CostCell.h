// What a step takes of one thing, money too: its picture, and how much there is of it. Fragment `CostCell`.
//   GUIGrid<CostCell> mCosts{this, "listGrdItems", "prefabItem"};   then   ShowCosts(mCosts, cost);
#pragma once
#include "data/global/items/cost.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/Common2023Item.h"

class CostCell : public GUIGridCell {
 public:
  void Show(const CostItem& item);         // 3/5, red when there is too little
  void ShowReturn(const CostItem& item);   // that it comes back: 5

 private:
  Slot<Common2023Item> mItem{this, "goItem"};
};

void ShowCosts(GUIGrid<CostCell>& cells, const Cost& cost);   // its money first
