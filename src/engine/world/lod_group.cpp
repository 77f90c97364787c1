// Chooses by distance.
#include "engine/world/lod_group.h"

#include "engine/world/camera.h"

void LodGroup::LateUpdate() {
  const Weak<Camera> camera = Camera::Main();
  if (!camera) return;
  const float distance = glm::distance(camera->Object().WorldPosition(), Object().WorldPosition());
  mCurrent = 0;
  // Counts the levels that are too near: with limits 50 and 200, a distance of 120 gives 1, and
  // 300 gives 2, which hides all. This needs levels in rising order.
  for (const Level& level : levels) mCurrent += distance > level.until;
  for (int i = 0; i < int(levels.size()); ++i)
    if (levels[i].model) levels[i].model->SetActive(i == mCurrent);
}
