// A long list with few cells, in lines of several.
#include "ui/lists/WrapContentEx.h"

#include <cmath>

void WrapContentEx::CalcWrapContentSize() {
  if (!CacheScrollView() || itemSize <= 0)
    return LogError(Ui, "{0} can't recycle its cells in this view", Object().name);
  const glm::vec4 region = mPanel->FinalClipRegion();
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
  const List<Weak<SceneObject>> before = std::exchange(mChildren, {});
  for (std::size_t i = 0; i < Object().ChildCount(); ++i) {
    const Weak<SceneObject> child = Object().Child(i);
    if (child->IsActive() || before.Contains(child)) mChildren.push_back(child);
  }
  ResetChildPositions();
}

void WrapContentEx::ResetChildPositions() {
  for (int i = 0; i < int(mChildren.size()); ++i) {
    const float across = float(i % Limit()) * rowOrColumnSize, along = float(i / Limit()) * itemSize;
    mChildren[i]->position = mHorizontal ? glm::vec3(along, -across, 0) : glm::vec3(across, -along, 0);
  }
}

// As many times as it takes to come back into view, or to reach the last lines that there are.
bool WrapContentEx::GoRound(SceneObject& item, float middle) {
  const int axis = mHorizontal ? 0 : 1;
  const float whole = float(Lines()) * itemSize, away = item.position[axis] - middle;
  for (float turns = std::ceil((std::abs(away) - whole / 2) / whole); turns > 0; --turns) {
    const float place = item.position[axis] + (away < 0 ? whole : -whole) * turns;
    const int line = int(std::lround(place / itemSize));
    if (line < minIndex || line > maxIndex) continue;
    item.position[axis] = place;
    return true;
  }
  return false;
}

void WrapContentEx::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const List<glm::vec3> corners = mPanel->WorldCorners();
  const glm::mat4 toLocal = glm::inverse(Object().WorldMatrix());
  const float low = (toLocal * glm::vec4(corners[0], 1))[axis], high = (toLocal * glm::vec4(corners[2], 1))[axis];
  for (int i = 0; i < int(mChildren.size()); ++i) {
    const Weak<SceneObject> item = mChildren[i];
    if (!item) continue;
    if (GoRound(*item, (low + high) / 2)) UpdateItem(*item, i);
    const float place = item->position[axis];
    const int line = int(std::lround(place / itemSize));
    const bool isInView = place > low - itemSize && place < high + itemSize;
    const bool isEnd = line == minIndex || line == maxIndex;   // a view that shot past it finds its way back
    item->SetActive(RowOf(*item) < mRows && (isInView || isEnd || !cullContent));
  }
}

int WrapContentEx::RowOf(const SceneObject& item) const {
  const float across = mHorizontal ? item.position.y : item.position.x;
  const float along = mHorizontal ? item.position.x : item.position.y;
  return std::abs(int(std::lround(across / std::max(rowOrColumnSize, 1.f)))) +
         std::abs(Limit() * int(std::lround(along / itemSize)));
}

void WrapContentEx::UpdateItem(SceneObject& item, int index) { onInitializeItem(item, index, RowOf(item)); }

void WrapContentEx::RefreshChildData() {
  for (int i = 0; i < int(mChildren.size()); ++i)
    if (mChildren[i]) UpdateItem(*mChildren[i], i);
}

void WrapContentEx::SmoothScrollToIndex(int index, float strength) {
  if (!mScroll) return;
  const float along = float(std::max(index, 0) / Limit()) * itemSize;
  glm::vec3 place = mScroll->Object().position;
  (mHorizontal ? place.x : place.y) = mHorizontal ? -along : along;
  mScroll->SpringTo(place, strength);
}
