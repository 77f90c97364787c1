// The leaf of a rank that lies between two colours: "+1" to "+3". `Slot<RankLeaf> mLeaf{this, "YeZi"};`, fragment
// `RankLeaf`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class RankLeaf : public GUIGridCell {
 public:
  void Show(int rank, int stars);   // most ranks have none
  void Hide() { SetRootActive(false); }

 private:
  Child<Sprite> mBottom{this, "YeZiBottom"}, mSign{this, "AddLvBg"};
  Child<Label> mText{this, "AddLV"};
};
