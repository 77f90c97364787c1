// The quay lies to the ship's port side, open water to starboard.
#include "lobby/festival/open_water.h"

#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "lobby/showcase/DepotShipController.h"

static bool HasRoom(glm::vec2 point) {   // in units of the interface, from its middle
  constexpr glm::vec2 kAround{55, 30};
  if (glm::any(glm::greaterThan(glm::abs(point) + kAround, gScreenSize / 2.f))) return false;
  for (const float x : {-1, 0, 1})
    for (const float y : {-1, 0, 1})
      if (HasControlAt(point + glm::vec2(x, y) * kAround)) return false;
  return true;
}

static bool IsSeenAtSea(glm::vec3 place, glm::vec3 eye) {   // not behind the ship
  constexpr float kNearest = 6, kFarthest = 20, kGap = 0.6f;
  const float distance = glm::distance(place, eye);
  const Weak<DepotShipController> ship = DepotShipController::GetDepotShipController();
  if (!ship || distance < kNearest || distance > kFarthest) return false;
  const SceneObject& hull = *ship->GetTransform();
  const auto fromHull = [&](glm::vec3 point) { return glm::inverse(hull.rotation) * (point - hull.WorldPosition()); };
  const float side = ship->MeshComponent()->GetBodyWidth() / 2 + kGap, end = ship->GetBodySize() / 2 + kGap;
  const glm::vec3 from = fromHull(place), to = fromHull(eye);
  if (from.x < side) return false;
  for (float part = 0; part < 1; part += 0.05f)
    if (const glm::vec3 point = glm::mix(from, to, part); std::abs(point.x) < side && std::abs(point.z) < end)
      return false;
  return true;
}

std::optional<glm::vec3> OpenWater(glm::vec3 now) {
  constexpr float kStep = 60;
  const Weak<Camera> camera = Camera::Main();
  if (!camera) return std::nullopt;
  const glm::vec3 eye = camera->Object().WorldPosition(), seen = camera->WorldToScreen(now);
  const glm::vec2 middle = gScreenSize / 2.f, there = seen.z > 0 ? glm::vec2(seen) - middle : glm::vec2(0);
  if (seen.z > 0 && IsSeenAtSea(now, eye) && HasRoom(there)) return now;
  std::optional<glm::vec3> nearest;
  float least = 0;
  for (float x = -middle.x; x < middle.x; x += kStep)
    for (float y = -middle.y; y < 0; y += kStep) {
      const Ray ray = camera->ScreenPointToRay(middle + glm::vec2(x, y));
      const float aside = glm::distance(there, {x, y});
      if (ray.direction.y >= 0 || (nearest && aside >= least)) continue;
      const glm::vec3 place = ray.At(-ray.origin.y / ray.direction.y);
      if (!IsSeenAtSea(place, eye) || !HasRoom({x, y})) continue;
      nearest = place;
      least = aside;
    }
  return nearest;
}
