/*
 * Measures a cell against the clip region of the scroll view above it and moves that view by the
 * distance between their centres, along one axis, before its ends are enforced.
 */
#include "ui/lists/into_view.h"

#include "engine/widgets/scroll_view.h"

void BringIntoView(const SceneObject& cell, glm::vec3 by) {
  const auto scroll = cell.GetInParents<ScrollView>();
  const Bounds bounds = scroll ? BoundsOf(cell, scroll->Object()) : Bounds();
  if (bounds.isEmpty) return;
  const glm::vec4 region = scroll->GetPanel().FinalClipRegion();
  const glm::vec2 away = bounds.Centre() + glm::vec2(by) - glm::vec2(region);
  const int axis = scroll->movement == ScrollView::Movement::Horizontal ? 0 : 1;
  const float room = (axis == 0 ? region.z : region.w) - bounds.Size()[axis];
  // A cell of 150 in a view of 600 leaves 450, so it is wholly in view while the centres are at
  // most 225 apart.
  if (std::abs(away[axis]) <= room / 2) return;
  glm::vec3 way(0);
  way[axis] = -away[axis];
  scroll->MoveRelative(way);
  scroll->RestrictWithinBounds(true);
}
