// A long list with few cells, in lines of several: cells that leave the view on one side return on the other, for other
// rows. GUIGrid sets it up; see gui_grid.h.
#pragma once
#include "engine/widgets/scroll_view.h"

class WrapContentEx : public WrapContent {
 public:
  float rowOrColumnSize = 150;   // step between the cells of a line
  int rowOrColumnLimit = 0;      // cells in a line; below 1: one
  int uiShowCount = 0;           // cells that fill the view, with some to spare on both sides

  void CalcWrapContentSize();   // for a view that scrolls one way only
  void SetRowCount(int rows);
  glm::vec3 PlaceOf(int row) const;
  void KeepRows(int added);   // that many stand before the first now: the view goes along, unless it shows that one
  void RefreshChildData();    // each cell is filled again for the row that it shows
  void SmoothScrollToIndex(int index, float strength = 10);

  void SortBasedOnScrollMovement() override;
  void ResetChildPositions() override;
  void WrapNow() override;
  void UpdateItem(SceneObject& item, int index) override;

 private:
  int Limit() const { return std::max(rowOrColumnLimit, 1); }
  int Lines() const;
  int RowOf(const SceneObject& item) const;
  bool IsLine(float along) const;
  int mRows = 0;
};
