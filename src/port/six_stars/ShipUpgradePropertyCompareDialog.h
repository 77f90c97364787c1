// What a ship of six stars can do, and how much better that is: Open<…>(ShipPair{sixStars, fiveStars})
#pragma once
#include "ui/cells/PropertyItem.h"
#include "ui/common/PopUp.h"

struct ShipPair {
  int six = 0, five = 0;   // StdWarshipID
};

class ShipUpgradePropertyCompareDialog : public PopUp {
 public:
  void OnOpen(const Any& param) override;

 private:
  Child<Label> mTitel{this, "CompareTitle", "ID_PropertyCompare_Title"};
  GUIGrid<PropertyItem> mRows{this, "Grid", "CompareItem"};
  Click mClose{this, "CloseButton", &ShipUpgradePropertyCompareDialog::Close};
};
