// Places rows on the two lines of an arrow.
#include "ui/cells/WrapContentArrowList.h"

#include <cmath>

#include "engine/assets/templates.h"
#include "engine/widgets/interface.h"

void WrapContentArrowList::SortBasedOnScrollMovement() {
  if (!CacheScrollView()) return;
  CollectChildren();
  ResetChildPositions();
}

// The panel's region as the list sees it: left, bottom, right, top.
static glm::vec4 RegionIn(const SceneObject& list, const Panel& panel) {
  const List<glm::vec3> corners = panel.WorldCorners();
  const glm::mat4 toLocal = glm::inverse(list.WorldMatrix());
  const glm::vec2 low = toLocal * glm::vec4(corners[0], 1), high = toLocal * glm::vec4(corners[2], 1);
  return {low, high};
}

void WrapContentArrowList::ResetChildPositions() {
  if (!mPanel) return;
  mPanel->Object().position = glm::vec3(0);
  mPanel->clipOffset = {0, 0};
  const glm::vec4 region = RegionIn(Object(), *mPanel);
  const int step = int(itemSize);
  mOffset_y = mHorizontal ? 0 : region.w - float(step / 2);
  for (int i = 0; i < int(mChildren.size()); ++i) {
    const float side = float(nItemWidth / 2 + i * step / 2);
    const float x = bLeftOrRight ? std::abs(region.z - side) : -std::abs(region.x + side);
    mChildren[i]->position = mHorizontal ? glm::vec3(i * step, 0, 0) : glm::vec3(x, mOffset_y - float(i * step), 0);
  }
}

int WrapContentArrowList::RowAt(float along) const {
  return int(std::lround(mHorizontal ? along / itemSize : (mOffset_y - along) / itemSize));
}

// What left the band goes to its other end, if there is such a row.
bool WrapContentArrowList::GoRound(SceneObject& item, float middle) {
  const int axis = mHorizontal ? 0 : 1;
  const float band = float(std::max(uiShowCount, int(mChildren.size()))) * itemSize;
  const float away = item.position[axis] - middle;
  if (std::abs(away) <= band / 2) return false;
  const float place = item.position[axis] + (away < 0 ? band : -band);
  const int row = RowAt(place);
  if (minIndex != maxIndex && (row < minIndex || row > maxIndex)) return false;
  item.position[axis] = place;
  return true;
}

void WrapContentArrowList::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const glm::vec4 region = RegionIn(Object(), *mPanel);
  const float low = region[axis], high = region[axis + 2], middle = (low + high) / 2;
  for (int i = 0; i < int(mChildren.size()); ++i) {
    if (!mChildren[i]) continue;
    SceneObject& item = *mChildren[i];
    const bool hasMoved = GoRound(item, middle);
    const float place = item.position[axis];
    if (!mHorizontal) item.position.x = std::abs(place - middle) / (bLeftOrRight ? 2.f : -2.f);
    if (hasMoved) item.name = ToText(std::abs(RowAt(place)));
    if (hasMoved || mFirstTime) UpdateItem(item, i);
    if (cullContent && !IsPressed(item)) item.SetActive(place > low - itemSize && place < high + itemSize);
  }
}

void WrapContentArrowList::UpdateItem(SceneObject& item, int index) {
  onInitializeItem(item, index, std::abs(RowAt(item.position[mHorizontal ? 0 : 1])));
}

static const ComponentWord kWord{"WrapContentArrowList", [](SceneObject& object, const TemplateSettings& settings) {
                                   auto& list = object.Add<WrapContentArrowList>();
                                   list.itemSize = settings.Number("step", 100);
                                   list.nItemWidth = int(settings.Number("width", 360));
                                   list.bLeftOrRight = !settings.Has("left");
                                 }};
