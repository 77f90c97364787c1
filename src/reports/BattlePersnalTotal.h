// What one player did in a battle: counters of feats above, and three lists with their sums below.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
struct TReportPlayer;
}

class BattlePersnalTotal : public GUIGridCell {
 public:
  void Show(const Ref<PROTO_MATCH::TReportPlayer>& player, bool hasStreaks = false);   // no player: zeros

  struct BattleTopData : GUIGridCell {
    void InitData(int fieldId, int value);   // -1: the report doesn't tell; beside streaks that is none
    Child<Sprite> mSprite{this, "Background"};
    Child<Label> mNum{this, "Num"}, mName{this, "Name"};
  };
  struct BattleBottomData : GUIGridCell {
    void InitData(int fieldId, const std::string& value);
    Child<Sprite> mRightSprite{this, "Right"}, mIcon{this, "Icon"};
    Child<Label> mLeftName{this, "LeftName"}, mRightData{this, "RightData"};
  };

 private:
  struct Column : GUIGridCell {
    Child<Label> mTitle{this, "Title/Name"};
    GUIGrid<BattleBottomData> mLines{this, "Grid", "DataItem"};
  };
  struct Total : GUIGridCell {
    Child<Label> mName{this, "Name"}, mData{this, "Data"};
  };
  GUIGrid<BattleTopData> mTop{this, "DataGrid", "Item"};
  Slot<Column> mRow1{this, "Row1"}, mRow2{this, "Row2"}, mRow3{this, "Row3"};
  Slot<Total> mTotal1{this, "Total1"}, mTotal2{this, "Total2"}, mTotal3{this, "Total3"};
};
