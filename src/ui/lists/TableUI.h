// Lays out the columns of a table: the heads in a bar, and their pieces in the template of a row, which a grid then
// copies.
#pragma once
#include "ui/framework/lookup.h"

class Label;
class Sprite;

namespace TableUI {
struct CellCls {               // a column
  Weak<SceneObject> HeadObj;   // template of its head; none: it has none
  std::string HeadObjName;
  Weak<SceneObject> RowObj;   // template of its piece in the row
  std::string RowObjName;     // by which screens find the piece in each row
  float TotalPercent = 0;     // of the table's width, 0 to 1
  float RowCellPercent = 0;   // where in the column the piece stands; 0: in the middle
  float Width = 0;            // once it is laid out
};

struct HeadItem {
  Weak<Label> mHeadLabel;
  Weak<Sprite> mHeadBG;
  void SetUISpriteName(const std::string& headBGName);   // of the ground; empty changes nothing
  void SetBGActive(bool active);
};

class TableManager {
 public:
  // From the one mark to the other; without them, as wide as the screen's 1280 units.
  TableManager(SceneObject& tableHead, SceneObject& tableRow, float space, Weak<SceneObject> startLocation = nullptr,
               Weak<SceneObject> endLocation = nullptr);
  void AddCell(const CellCls& cell) { mTableCalls.push_back(cell); }   // from left to right
  void RefreshLocation();   // once, when all are there: replaces templates by what it makes
  void RefreshRowLabelsWidth();
  void SetHeadLabelValue(const List<std::string>& values);

  List<HeadItem> mHeadItems;   // of the columns that have one

 private:
  void AddHead(CellCls& cell, float centre);
  Weak<SceneObject> mTableHeadParent, mTableRowParent;
  List<CellCls> mTableCalls;
  float mStartLocation, mTotalWidth, mSpace;
};
}
