// A window with what something gives, or has given.
#pragma once
#include "ui/cells/PrizeCell.h"
#include "ui/common/PopUp.h"

class PrintLuckDrawItemUILogic : public PopUp {
 public:
  struct Prizes {
    std::string title;
    List<CostItem> items;
  };
  void ShowUI(const Any& param) override;   // Prizes, or just a List<CostItem>

 private:
  void ShowPrize(PrizeCell& cell, int i);
  List<CostItem> mItems;
  Child<Label> mTitle{this, "Title"};
  GUIGrid<PrizeCell> mGrid{this, "ItemGrid", &PrintLuckDrawItemUILogic::ShowPrize, "Item"};
  Click mOK{this, "OKButton", &PrintLuckDrawItemUILogic::Close, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &PrintLuckDrawItemUILogic::Close};
};
