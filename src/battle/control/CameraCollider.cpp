/*
 * Fades an island to glass while it blocks the battle's view, and back when it no longer does.
 * Each frame LateUpdate takes the places that the running camera shows, asks Hides whether the
 * ground comes between them and the eye, and moves the opacity one step. AlphaGameObject then
 * writes it to the island's own material. The height function must be set before the first frame
 * with a camera.
 */
#include "battle/control/CameraCollider.h"

#include "battle/control/CameraSmoothFollow.h"
#include "battle/ships/ShipController.h"
#include "engine/scene/clock.h"
#include "engine/sim/collider.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"

void CameraCollider::LateUpdate() {
  constexpr float kThin = 0.2f, kPace = 4;   // a second
  const auto follow = CameraSmoothFollow::Running();
  const auto camera = follow ? Camera::Main() : nullptr;
  if (!camera || !Object().Get<ModelRenderer>()) return;
  const List<glm::vec3> shown = follow->Shown();
  const glm::vec3 eye = camera->Object().WorldPosition();
  const bool isInTheWay = std::ranges::any_of(shown, [&](glm::vec3 place) { return Hides(eye, place); });
  const float step = isInTheWay ? -kPace : kPace;
  // The full way from 1 to 0.2 takes a fifth of a second, so an island at the edge of the view
  // doesn't flicker.
  AlphaGameObject(glm::clamp(mShown + step * gClock.delta, kThin, 1.f));
}

void CameraCollider::AlphaGameObject(float alpha) {
  // Nothing changes at either end of the range, so an island that was never in the way doesn't ask
  // for its own material.
  if (std::exchange(mShown, alpha) == alpha) return;
  Material& ground = *Object().Get<ModelRenderer>()->material.Own();
  ground.shader = alpha < 1 ? ModelRenderer::kGlass : "";
  ground.numbers["_Alpha"] = alpha;
}

// The ground is felt in steps. Round the camera it has to leave some room.
bool CameraCollider::Hides(glm::vec3 from, glm::vec3 to) const {
  constexpr int kSteps = 24;
  constexpr float kRoom = 1.5f;   // units
  const auto model = Object().Get<ModelRenderer>()->model;
  const glm::mat4 world = Object().WorldMatrix(), toLand = glm::inverse(world);
  const auto onLand = [&](glm::vec3 place) {   // its picture is a mirror image
    place = toLand * glm::vec4(place, 1);
    return glm::vec3(-place.x, place.y, place.z);
  };
  const glm::vec3 eye = onLand(from), aim = onLand(to);
  // Turns world units into the model's. At a scale of 0.1 one unit is 10 of the model's, and the
  // room is 15.
  const float metres = 1 / glm::length(glm::vec3(world[1])), room = kRoom * metres;
  // Most islands are ruled out by their box, which spares them the 24 height samples.
  if (!WorldBox{glm::min(eye, aim) - room, glm::max(eye, aim) + room}.Overlaps({model->low, model->high})) return false;
  for (int i = 0; i < kSteps; ++i) {
    const glm::vec3 place = glm::mix(eye, aim, float(i) / kSteps);
    // The room shrinks along the line. With a room of 15, a sample 5 from the eye needs 10 above
    // the ground; from 15 on, the bare ground decides.
    const float left = std::max(room - glm::distance(eye, place), 0.f);
    if (height({place.x, place.z}) + left > place.y) return true;
  }
  return false;
}
