// From places in the world to places on the screen, and back.
#include "engine/world/camera.h"

#include <cmath>

#include "engine/scene/scene_tree.h"

Weak<Camera> Camera::Main() {
  const Weak<SceneObject> object = Scene().FindTagged("MainCamera");
  return object ? object->Get<Camera>() : nullptr;
}

// At 60 degrees and a distance of 10, half the height is 5.77 and, on 1280 by 720, half the width
// 10.26. An orthographic view is the same at every distance.
glm::vec2 Camera::HalfView(float distance) const {
  const float height = orthographic ? orthographicSize : distance * std::tan(glm::radians(fieldOfView) / 2);
  return {height * gScreenSize.x / gScreenSize.y, height};
}

glm::vec3 Camera::WorldToViewport(glm::vec3 point) const {
  const glm::vec3 seen = glm::inverse(Object().WorldMatrix()) * glm::vec4(point, 1);
  // nearPlane avoids a division by zero in the camera's own plane. Behind a perspective camera z
  // is negative and x and y come out mirrored, so callers must look at z.
  const glm::vec2 place = glm::vec2(seen) / HalfView(seen.z == 0 ? nearPlane : seen.z);
  return {place.x / 2 + 0.5f, place.y / 2 + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 point) const {
  const glm::vec2 place = (glm::vec2(point) - 0.5f) * 2.f * HalfView(point.z);
  return Object().WorldMatrix() * glm::vec4(place, point.z, 1);
}

glm::vec3 Camera::WorldToScreen(glm::vec3 point) const { return WorldToViewport(point) * glm::vec3(gScreenSize, 1); }
glm::vec3 Camera::ScreenToWorld(glm::vec3 point) const { return ViewportToWorld(point / glm::vec3(gScreenSize, 1)); }

// Two points at different depths give the direction, which also holds for an orthographic camera.
Ray Camera::ScreenPointToRay(glm::vec2 point) const {
  const glm::vec3 near = ScreenToWorld({point, nearPlane}), far = ScreenToWorld({point, nearPlane + 100});
  return {near, glm::normalize(far - near)};
}
