// The column of buttons at the left edge. The player may fold it away for a free view of the ship; its arrow then tells
// of news.
#pragma once
#include "ui/framework/gui_grid.h"

class SideColumn : public GUIGridCell {
 public:
  void UpdateSwitchCiRedPoint();   // again each second

 private:
  void OnClickSwitchCIButton();
  Node mOffset{this, "Offset"};
  Click mSwitch{this, "SwitchCiBtn", &SideColumn::OnClickSwitchCIButton};
  Node mArrow{this, "SwitchCiBtn/Icon"}, mRedPoint{this, "SwitchCiBtn/RedPoint"};
  bool mIsFolded = false;
};
