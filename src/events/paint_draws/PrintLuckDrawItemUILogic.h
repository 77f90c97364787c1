// A window with what something gives, or has given.
#pragma once
#include <set>

#include "ui/cells/PrizeCell.h"
#include "ui/common/PopUp.h"

class PrintLuckDrawItemUILogic : public PopUp {
 public:
  struct Prizes {
    std::string title;
    List<CostItem> items;
    std::set<int> rare;   // places of those that are highlighted
    bool isWon = false;
  };
  void OnOpen(const Any& param) override;   // Prizes, or just a List<CostItem>
  void ReloadDatas() override;

 private:
  struct Cell : PrizeCell {
    void Show(const CostItem& prize, bool isWon);
    Node mGlow{this, "Glow"};
  };
  void ShowPrize(Cell& cell, int i);
  Prizes mPrizes;
  Child<Label> mTitle{this, "Title"};
  GUIGrid<Cell> mGrid{this, "ItemGrid", &PrintLuckDrawItemUILogic::ShowPrize, "Item"};
  Click mOK{this, "OKButton", &PrintLuckDrawItemUILogic::Close, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &PrintLuckDrawItemUILogic::Close};
};
