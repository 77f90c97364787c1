// Long lists with few objects.
#include <cmath>

#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"

void WrapContent::Start() {
  SortBasedOnScrollMovement();
  WrapNow();
  if (mPanel) mPanel->onClipMove += {this, &WrapContent::WrapNow};
  mFirstTime = false;
}

bool WrapContent::CacheScrollView() {
  mPanel = Object().GetInParents<Panel>();
  mScroll = mPanel ? mPanel->Object().Get<ScrollView>() : nullptr;
  if (!mScroll) return false;
  mHorizontal = mScroll->movement == ScrollView::Movement::Horizontal;
  return mHorizontal || mScroll->movement == ScrollView::Movement::Vertical;
}

void WrapContent::CollectChildren() {
  mChildren.clear();
  for (auto& child : Object().Children())
    if (child->IsActive()) mChildren.push_back(child.get());
}

void WrapContent::SortBasedOnScrollMovement() {
  if (!CacheScrollView()) return;
  CollectChildren();
  Sort(mChildren, [this](const Weak<SceneObject>& a, const Weak<SceneObject>& b) {
    return mHorizontal ? a->position.x < b->position.x : a->position.y > b->position.y;
  });
  ResetChildPositions();
}

void WrapContent::SortAlphabetically() {
  if (!CacheScrollView()) return;
  CollectChildren();
  Sort(mChildren, [](const Weak<SceneObject>& a, const Weak<SceneObject>& b) { return a->name < b->name; });
  ResetChildPositions();
}

void WrapContent::ResetChildPositions() {
  for (std::size_t i = 0; i < mChildren.size(); ++i)
    if (mChildren[i])
      mChildren[i]->position =
          mHorizontal ? glm::vec3(itemSize * float(i), 0, 0) : glm::vec3(0, -itemSize * float(i), 0);
}

// An object that is farther from the panel's middle than half of them all reach goes round to the other side, as often
// as it takes; it stays when there is no such row.
bool WrapContent::GoRound(SceneObject& item, float middle) {
  const int axis = mHorizontal ? 0 : 1;
  const float whole = itemSize * float(mChildren.size()), away = item.position[axis] - middle;
  const float turns = std::ceil((std::abs(away) - whole / 2) / whole);
  if (turns <= 0) return false;
  const float place = item.position[axis] + (away < 0 ? whole : -whole) * turns;
  const int row = int(std::lround(place / itemSize));
  if (minIndex != maxIndex && (row < minIndex || row > maxIndex)) return false;
  item.position[axis] = place;
  return true;
}

void WrapContent::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const List<glm::vec3> corners = mPanel->WorldCorners();
  const glm::mat4 toLocal = glm::inverse(Object().WorldMatrix());
  const float low = (toLocal * glm::vec4(corners[0], 1))[axis], high = (toLocal * glm::vec4(corners[2], 1))[axis];
  for (int i = 0; i < int(mChildren.size()); ++i) {
    if (!mChildren[i]) continue;
    SceneObject& item = *mChildren[i];
    if (GoRound(item, (low + high) / 2) || mFirstTime) UpdateItem(item, i);
    const float place = item.position[axis];
    if (cullContent && !IsPressed(item)) item.SetActive(place > low - itemSize && place < high + itemSize);
  }
  mScroll->restrictWithinPanel = minIndex != maxIndex;  // a list without bounds never ends
}

void WrapContent::UpdateItem(SceneObject& item, int index) {
  onInitializeItem(item, index, int(std::lround(item.position[mHorizontal ? 0 : 1] / itemSize)));
}
