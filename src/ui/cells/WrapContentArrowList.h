// A list whose rows form an arrow: the farther from the middle, the farther to the side. Templates add the word to a
// grid in a scroll view; GUIGrid fills it like any other long list.
#pragma once
#include "ui/lists/WrapContentEx.h"

class WrapContentArrowList : public WrapContentEx {
 public:
  bool bLeftOrRight = true;   // true: the arrow points to the left, its ends reach to the right
  void WrapNow() override;
};
