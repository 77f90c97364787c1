// What lists that reuse their cells have in common, along the axis on which they scroll.
#pragma once
#include <cmath>
#include <optional>

#include "engine/widgets/layout.h"

struct Stretch {
  float low, high;
  float Middle() const { return (low + high) / 2; }
  bool IsNear(float place, float step) const { return place > low - step && place < high + step; }
};

// What the panel shows, as the list counts.
inline Stretch SeenStretch(const SceneObject& list, const Panel& panel, int axis) {
  const List<glm::vec3> corners = panel.WorldCorners();
  const glm::mat4 toLocal = glm::inverse(list.WorldMatrix());
  return {(toLocal * glm::vec4(corners[0], 1))[axis], (toLocal * glm::vec4(corners[2], 1))[axis]};
}

// Where a cell goes that is farther from the middle than half of them all reach, `whole` units: round to the other
// side, as often as it takes, or as often as there are rows. None: it stays.
template <class IsRow>
std::optional<float> PlaceRound(float place, float middle, float whole, const IsRow& isRow) {
  const float away = place - middle, turn = away < 0 ? whole : -whole;
  for (float turns = std::ceil((std::abs(away) - whole / 2) / whole); turns > 0; --turns)
    if (isRow(place + turn * turns)) return place + turn * turns;
  return {};
}
