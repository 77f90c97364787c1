// Remembers where the object was.
#include "engine/world/trail.h"

#include "engine/scene/clock.h"

// Drops points older than `time`, then adds the object's place once it has moved more than half
// the width.
void Trail::LateUpdate() {
  const double now = gClock.scaledSeconds;
  std::erase_if(mPoints, [&](const Point& point) { return point.made + time <= now; });
  const glm::vec3 place = Object().WorldPosition();
  if (mPoints.empty() || glm::distance(mPoints.back().place, place) > width / 2) mPoints.push_back({place, now});
}
