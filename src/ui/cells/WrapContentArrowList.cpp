// Places rows on the two lines of an arrow.
#include "ui/cells/WrapContentArrowList.h"

#include "engine/assets/templates.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/recycling.h"

void WrapContentArrowList::SortBasedOnScrollMovement() {
  if (!CacheScrollView()) return;
  CollectChildren();
  ResetChildPositions();
}

void WrapContentArrowList::ResetChildPositions() {
  if (!mPanel) return;
  mPanel->Object().position = glm::vec3(0);
  mPanel->clipOffset = {0, 0};
  const Stretch across = SeenStretch(Object(), *mPanel, 0);
  const int step = int(itemSize);
  mOffset_y = mHorizontal ? 0 : SeenStretch(Object(), *mPanel, 1).high - float(step / 2);
  for (int i = 0; i < int(mChildren.size()); ++i) {
    const float side = float(nItemWidth / 2 + i * step / 2);
    const float x = bLeftOrRight ? std::abs(across.high - side) : -std::abs(across.low + side);
    mChildren[i]->position = mHorizontal ? glm::vec3(i * step, 0, 0) : glm::vec3(x, mOffset_y - float(i * step), 0);
  }
}

int WrapContentArrowList::RowAt(float along) const {
  return int(std::lround(mHorizontal ? along / itemSize : (mOffset_y - along) / itemSize));
}

bool WrapContentArrowList::GoRound(SceneObject& item, float middle) {
  float& place = item.position[mHorizontal ? 0 : 1];
  const float band = float(std::max(uiShowCount, int(mChildren.size()))) * itemSize;
  const auto round = PlaceRound(place, middle, band, [this](float along) {
    return minIndex == maxIndex || (RowAt(along) >= minIndex && RowAt(along) <= maxIndex);
  });
  if (round) place = *round;
  return round.has_value();
}

void WrapContentArrowList::WrapNow() {
  if (!mPanel || mChildren.empty() || itemSize <= 0) return;
  const int axis = mHorizontal ? 0 : 1;
  const Stretch seen = SeenStretch(Object(), *mPanel, axis);
  for (int i = 0; i < int(mChildren.size()); ++i) {
    if (!mChildren[i]) continue;
    SceneObject& item = *mChildren[i];
    const bool hasMoved = GoRound(item, seen.Middle());
    const float place = item.position[axis];
    if (!mHorizontal) item.position.x = std::abs(place - seen.Middle()) / (bLeftOrRight ? 2.f : -2.f);
    if (hasMoved) item.name = ToText(std::abs(RowAt(place)));
    if (hasMoved || mFirstTime) UpdateItem(item, i);
    if (cullContent && !IsPressed(item)) item.SetActive(seen.IsNear(place, itemSize));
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
