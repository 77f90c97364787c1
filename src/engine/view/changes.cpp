#include "engine/view/changes.h"

#include <algorithm>

namespace view {

static Rect Around(const Rect& a, const Rect& b) {
  const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}
static float Size(const Rect& area) { return area.w * area.h; }

// Joins it to the area that grows least by it, unless it stands well apart and there is room for one more.
static void AddTo(List<Rect>& areas, const Rect& area) {
  constexpr std::size_t kMost = 12;
  constexpr float kWorthwhile = 4000;   // pixels that another drawing may cost
  Rect* nearest = nullptr;
  float least = 0;
  for (Rect& other : areas) {
    const float growth = Size(Around(other, area)) - Size(other);
    if (!nearest || growth < least) {
      nearest = &other;
      least = growth;
    }
  }
  if (!nearest || (areas.size() < kMost && least > Size(area) + kWorthwhile))
    areas.push_back(area);
  else
    *nearest = Around(*nearest, area);
}

List<Rect> ChangedAreas(const List<Shape>& before, const List<Shape>& after, const Rect& screen) {
  constexpr std::size_t kAhead = 40;   // shapes that come or go at once, as a rule
  List<Rect> areas;
  const auto change = [&](const Shape& shape) {
    const Rect seen = BoundsOf(shape).Common(screen);
    if (seen.w > 0 && seen.h > 0) AddTo(areas, seen);
  };
  std::size_t i = 0, j = 0;
  while (i < before.size() && j < after.size()) {
    if (before[i] == after[j]) {
      ++i;
      ++j;
      continue;
    }
    std::size_t gone = 0, come = 0;   // until both lists go on alike
    for (std::size_t step = 1; step < kAhead && !gone && !come; ++step) {
      if (i + step < before.size() && before[i + step] == after[j])
        gone = step;
      else if (j + step < after.size() && before[i] == after[j + step])
        come = step;
    }
    if (!gone && !come) gone = come = 1;
    while (gone--) change(before[i++]);
    while (come--) change(after[j++]);
  }
  while (i < before.size()) change(before[i++]);
  while (j < after.size()) change(after[j++]);
  return areas;
}

}
