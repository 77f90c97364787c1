// An endless list whose rows form an arrow: the farther from the middle, the farther to the side. Templates add it to
// the node that holds the rows, in a scroll view.
#pragma once
#include "engine/widgets/scroll_view.h"

class WrapContentArrowList : public WrapContent {
 public:
  int nItemWidth = 360;
  bool bLeftOrRight = true;   // true: the arrow points to the left, its ends reach to the right
  int uiShowCount = 0;        // at least as many rows as the list is long enough for

  void SortBasedOnScrollMovement() override;   // back to the start, with the rows that are active now
  void ResetChildPositions() override;
  void WrapNow() override;
  void UpdateItem(SceneObject& item, int index) override;

 private:
  int RowAt(float along) const;
  bool GoRound(SceneObject& item, float middle);
  float mOffset_y = 0;   // of the first row
};
