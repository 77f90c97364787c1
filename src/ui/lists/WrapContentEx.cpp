// A long list with few cells, in lines of several.
#include "ui/lists/WrapContentEx.h"

#include "engine/widgets/recycling.h"

void WrapContentEx::CalcWrapContentSize() {
  if (!CacheScrollView() || itemSize <= 0)
    return LogError(Ui, "{0} can't recycle its cells in this view", Object().name);
  const glm::vec4 region = mPanel->FinalClipRegion();
  // Lines that fit, rounded up, and two to spare: a view 600 long with lines of 150 and 3 cells to
  // a line needs (4 + 2) * 3 = 18 cells.
  uiShowCount = (int(std::ceil((mHorizontal ? region.z : region.w) / itemSize)) + 2) * Limit();
}

// Lines of a vertical list count downwards: 0, -1, -2.
void WrapContentEx::SetRowCount(int rows) {
  mRows = rows;
  const int last = std::max((rows + Limit() - 1) / Limit() - 1, 0);
  minIndex = mHorizontal ? 0 : -last;
  maxIndex = mHorizontal ? last : 0;
}

int WrapContentEx::Lines() const { return (int(mChildren.size()) + Limit() - 1) / Limit(); }

// Cells that are out of view are inactive, but still its own; other inactive ones, such as the template, never were.
void WrapContentEx::SortBasedOnScrollMovement() {
  if (!CacheScrollView()) return;
  // The old list is needed below, since WrapNow switches off cells that must stay in it.
  const List<Weak<SceneObject>> before = std::exchange(mChildren, {});
  for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
    const Weak<SceneObject> child = Object().Child(i);
    if (child->IsActive() || before.Contains(child)) mChildren.push_back(child);
  }
  ResetChildPositions();
}

glm::vec3 WrapContentEx::PlaceOf(int row) const {
  const float across = float(row % Limit()) * rowOrColumnSize, along = float(row / Limit()) * itemSize;
  return mHorizontal ? glm::vec3(along, -across, 0) : glm::vec3(across, -along, 0);
}
void WrapContentEx::ResetChildPositions() {
  for (int i = 0; i < int(mChildren.size()); ++i) mChildren[i]->position = PlaceOf(i);
}

bool WrapContentEx::IsLine(float along) const {
  const int line = int(std::lround(along / itemSize));
  return line >= minIndex && line <= maxIndex;
}

void WrapContentEx::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const Stretch seen = SeenStretch(Object(), *mPanel, axis);
  const auto isSeen = [&](int line) { return seen.IsNear(float(line) * itemSize, itemSize); };
  // There all cells count, so that a view that was pulled past it finds its way back.
  const bool isAtEnd = isSeen(minIndex) || isSeen(maxIndex) || !IsLine(seen.Middle());
  for (int i = 0; i < int(mChildren.size()); ++i) {
    const Weak<SceneObject> item = mChildren[i];
    if (!item) continue;
    float& place = item->position[axis];
    const auto round =
        PlaceRound(place, seen.Middle(), float(Lines()) * itemSize, [this](float along) { return IsLine(along); });
    if (round) {
      // RowOf reads the row from the position, so the cell must move before it is filled.
      place = *round;
      UpdateItem(*item, i);
    }
    // The last line may have more cells than rows: with 10 rows in lines of 3, those for rows 10
    // and 11 stay off.
    item->SetActive(RowOf(*item) < mRows && (seen.IsNear(place, itemSize) || isAtEnd || !cullContent));
  }
}

int WrapContentEx::RowOf(const SceneObject& item) const {
  const float across = mHorizontal ? item.position.y : item.position.x;
  const float along = mHorizontal ? item.position.x : item.position.y;
  const int column = Limit() > 1 ? std::abs(int(std::lround(across / std::max(rowOrColumnSize, 1.f)))) : 0;
  return column + std::abs(Limit() * int(std::lround(along / itemSize)));
}

void WrapContentEx::UpdateItem(SceneObject& item, int index) { onInitializeItem(item, index, RowOf(item)); }

void WrapContentEx::RefreshChildData() {
  for (int i = 0; i < int(mChildren.size()); ++i)
    if (mChildren[i]) UpdateItem(*mChildren[i], i);
}

void WrapContentEx::KeepRows(int added) {
  if (!mPanel) return;
  const Stretch seen = SeenStretch(Object(), *mPanel, mHorizontal ? 0 : 1);
  const bool showsFirst = mHorizontal ? seen.low < 0 : seen.high > 0;
  // Six new rows in lines of 3 at 150 take up 300, so a vertical list moves up by 300 and the same
  // rows stay in view.
  if (!showsFirst) mScroll->MoveRelative(-PlaceOf(added));
}

void WrapContentEx::SmoothScrollToIndex(int index, float strength) {
  if (!mScroll) return;
  const glm::vec4 region = mPanel->FinalClipRegion();
  const float hidden = float(maxIndex - minIndex + 1) * itemSize - (mHorizontal ? region.z : region.w);
  // The target stops where the last line meets the end of the view: 10 lines of 150 in a view of
  // 600 hide 900, so row 27, at 1350, leads to 900. A list that fits stays at 0.
  const float along = std::min(float(std::max(index, 0) / Limit()) * itemSize, std::max(hidden, 0.f));
  glm::vec3 place = mScroll->Object().position + glm::vec3(mPanel->clipOffset, 0);   // of the first line
  mHorizontal ? place.x -= along : place.y += along;
  mScroll->SpringTo(place, strength);
}
