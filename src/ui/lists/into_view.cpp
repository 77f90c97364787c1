// Moves the list against the cell's distance from the middle.
#include "ui/lists/into_view.h"

#include "engine/widgets/scroll_view.h"

void BringIntoView(const SceneObject& cell) {
  const auto scroll = cell.GetInParents<ScrollView>();
  if (!scroll) return;
  const glm::vec4 region = scroll->GetPanel().FinalClipRegion();
  const glm::vec3 place = glm::inverse(scroll->Object().WorldMatrix()) * glm::vec4(cell.WorldPosition(), 1);
  const bool isSideways = scroll->movement == ScrollView::Movement::Horizontal;
  scroll->MoveRelative(isSideways ? glm::vec3(region.x - place.x, 0, 0) : glm::vec3(0, region.y - place.y, 0));
  scroll->RestrictWithinBounds(true);
}
