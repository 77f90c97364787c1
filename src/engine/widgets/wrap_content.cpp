// Long lists with few objects.
#include "engine/widgets/interface.h"
#include "engine/widgets/recycling.h"
#include "engine/widgets/scroll_view.h"

// The children are sorted and placed before the first wrap, and mFirstTime is cleared only after
// it, so that every item is filled once even if it doesn't move.
void WrapContent::Start() {
  SortBasedOnScrollMovement();
  WrapNow();
  if (mPanel) mPanel->onClipMove += {this, &WrapContent::WrapNow};
  mFirstTime = false;
}

// False without a scroll view or with one that moves in another way. Start then collects no
// children, and WrapNow returns before it needs mScroll.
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
    // y runs upwards, so the topmost item has the largest y and comes first.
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

// A full round is the length of all items together: 10 items of 100 move by 1000. Rows of a
// vertical list count downwards from 0, so y = -300 is row -3, and 50 rows need minIndex -49 and
// maxIndex 0. Equal limits mean no limits.
bool WrapContent::GoRound(SceneObject& item, float middle) {
  const int axis = mHorizontal ? 0 : 1;
  const auto isRow = [this](float place) {
    const int row = int(std::lround(place / itemSize));
    return minIndex == maxIndex || (row >= minIndex && row <= maxIndex);
  };
  const auto place = PlaceRound(item.position[axis], middle, itemSize * float(mChildren.size()), isRow);
  if (place) item.position[axis] = *place;
  return place.has_value();
}

void WrapContent::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const Stretch seen = SeenStretch(Object(), *mPanel, axis);
  for (int i = 0; i < int(mChildren.size()); ++i) {
    if (!mChildren[i]) continue;
    SceneObject& item = *mChildren[i];
    // GoRound stands first so that it also runs the first time; the other way round, the item
    // would be filled without being moved.
    if (GoRound(item, seen.Middle()) || mFirstTime) UpdateItem(item, i);
    // An item under a press stays active even when it is out of sight.
    if (cullContent && !IsPressed(item)) item.SetActive(seen.IsNear(item.position[axis], itemSize));
  }
  mScroll->restrictWithinPanel = minIndex != maxIndex;   // a list without bounds never ends
}

void WrapContent::UpdateItem(SceneObject& item, int index) {
  onInitializeItem(item, index, int(std::lround(item.position[mHorizontal ? 0 : 1] / itemSize)));
}
