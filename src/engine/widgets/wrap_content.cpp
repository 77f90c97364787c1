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
    if (mChildren[i]) mChildren[i]->position = mHorizontal ? glm::vec3(itemSize * float(i), 0, 0) : glm::vec3(0, -itemSize * float(i), 0);
}

// An object that is farther from the panel's middle than half of them all reach goes round to the other side, as often
// as it takes.
void WrapContent::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const float whole = itemSize * float(mChildren.size()), half = whole / 2;
  const glm::mat4 toLocal = glm::inverse(Object().WorldMatrix());
  const List<glm::vec3> corners = mPanel->WorldCorners();
  const float low = glm::vec3(toLocal * glm::vec4(corners[0], 1))[axis], high = glm::vec3(toLocal * glm::vec4(corners[2], 1))[axis];
  const float middle = (low + high) / 2;
  bool allInRange = true;
  for (int i = 0; i < int(mChildren.size()); ++i) {
    if (!mChildren[i]) continue;
    SceneObject& item = *mChildren[i];
    const float turns = std::ceil((std::abs(item.position[axis] - middle) - half) / whole);
    if (turns > 0) {
      const float place = item.position[axis] + (item.position[axis] < middle ? whole : -whole) * turns;
      const int row = int(std::lround(place / itemSize));
      if (minIndex == maxIndex || (minIndex <= row && row <= maxIndex)) {
        item.position[axis] = place;
        UpdateItem(item, i);
      } else allInRange = false;
    } else if (mFirstTime) UpdateItem(item, i);
    if (cullContent && !IsPressed(item))
      item.SetActive(item.position[axis] > low - itemSize && item.position[axis] < high + itemSize);
  }
  if (mScroll) mScroll->restrictWithinPanel = !allInRange || minIndex != maxIndex;
}

void WrapContent::UpdateItem(SceneObject& item, int index) {
  onInitializeItem(item, index, int(std::lround(item.position[mHorizontal ? 0 : 1] / itemSize)));
}
