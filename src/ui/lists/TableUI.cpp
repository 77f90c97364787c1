// Columns by their share of the width.
#include "ui/lists/TableUI.h"

#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/objects.h"

// Divides a table's width among its columns and puts copies of the head and row templates at the
// places worked out. RefreshLocation stores each column's width and collects the heads;
// RefreshRowLabelsWidth and SetHeadLabelValue build on these, so they come after it.
void TableUI::HeadItem::SetUISpriteName(const std::string& name) {
  if (mHeadBG && !name.empty()) mHeadBG->spriteName = name;
}
void TableUI::HeadItem::SetBGActive(bool active) {
  if (mHeadBG) mHeadBG->Object().SetActive(active);
}

// Each mark has its own default: without both, the table runs from -640 over 1280 units; with only
// a start at -500, over 1140.
TableUI::TableManager::TableManager(SceneObject& head, SceneObject& row, float space, Weak<SceneObject> start,
                                    Weak<SceneObject> end)
    : mTableHeadParent(&head),
      mTableRowParent(&row),
      mStartLocation(start ? start->position.x : -640),
      mTotalWidth((end ? end->position.x : 640) - mStartLocation),
      mSpace(space) {}

static Weak<SceneObject> NewPiece(Weak<SceneObject> original, Weak<SceneObject> parent, const std::string& name,
                                  float x) {
  SceneObject& piece = NewUIObjectInstance(original, parent);
  piece.name = name;
  piece.position.x = x;
  piece.SetActive(true);
  return &piece;
}

void TableUI::TableManager::AddHead(CellCls& cell, float centre) {
  cell.HeadObj = NewPiece(cell.HeadObj, mTableHeadParent, cell.HeadObjName, centre);
  HeadItem item{GetUIComponet<Label>(*cell.HeadObj, "HeadLabel"), GetUIComponet<Sprite>(*cell.HeadObj, "HeadBG")};
  if (item.mHeadLabel) item.mHeadLabel->width = float(int(cell.Width) - 4);
  if (item.mHeadBG) item.mHeadBG->width = float(int(cell.Width) + 1);
  mHeadItems.push_back(item);
}

void TableUI::TableManager::RefreshLocation() {
  // Four columns of share 0.25 with gaps of 10 in 1280 units: usable is 1280 - 2 * 10 = 1260, so
  // each is 315 wide, and with three gaps they take 1290.
  const float usable =
      mTotalWidth - mSpace * float(int(mTableCalls.size()) - 2);   // one gap too wide: screens count on it
  float x = mStartLocation;
  for (CellCls& cell : mTableCalls) {
    cell.Width = usable * cell.TotalPercent;
    const float centre = x + cell.Width / 2;
    // In a column 300 wide that begins at -640, 0.1 puts the row's piece at -610 and 0 at -490.
    // The head is centred either way.
    const float place = cell.RowCellPercent > 0 ? x + cell.Width * cell.RowCellPercent : centre;
    cell.RowObj = NewPiece(cell.RowObj, mTableRowParent, cell.RowObjName, place);
    if (cell.HeadObj) AddHead(cell, centre);
    x += cell.Width + mSpace;
  }
}

void TableUI::TableManager::RefreshRowLabelsWidth() {
  for (const CellCls& cell : mTableCalls)
    if (const auto label = cell.RowObj->Get<Label>()) label->width = float(int(cell.Width) - 4);
}
// Values count heads, not columns: if the second of three columns has no head, values[1] goes to
// the third. Heads beyond the last value are emptied.
void TableUI::TableManager::SetHeadLabelValue(const List<std::string>& values) {
  for (std::size_t i = 0; i < mHeadItems.size(); ++i)
    if (mHeadItems[i].mHeadLabel) mHeadItems[i].mHeadLabel->text = i < values.size() ? values[i] : "";
}
