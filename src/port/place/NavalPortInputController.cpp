// Follows the fingers from frame to frame.
#include "port/place/NavalPortInputController.h"

#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/sound/ui_sound_player.h"
#include "engine/sim/ray_cast.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "port/place/NavalPortController.h"

constexpr float kTremble = 6;   // units that a finger may move during a tap

NavalPortInputController::NavalPortInputController(NavalPortController& controller) : mController(controller) {
  OnScrolledPast += {this, &NavalPortInputController::OnWheel};
}

void NavalPortInputController::OnUpdate(bool takesTaps) {
  const List<TouchPoint> fingers = FingersDown();
  const int before = std::exchange(mFingers, int(fingers.size()));
  // With no finger left to ask, the stored position stands in. This must come before the next
  // line, which clears the selection that LetGo reads.
  if (fingers.empty() && before == 1) LetGo(mLastTouchPosition, takesTaps);
  if (fingers.size() != 1) Highlight(nullptr);
  // When one of two fingers lifts, the one that stays is pressed anew, so the view doesn't jump by
  // the distance between them.
  if (fingers.size() == 1) before == 1 ? Drag(fingers[0].point) : Press(fingers[0].point);
  if (fingers.size() < 2) return void(mSpread = 0);
  Pinch(glm::distance(fingers[0].point, fingers[1].point));
}

void NavalPortInputController::Press(glm::vec2 point) {
  mCanDrag = !ObjectAt(point);
  mLastTouchPosition = point;
  if (mCanDrag) Highlight(BodyAt(point));
}

void NavalPortInputController::Drag(glm::vec2 point) {
  const glm::vec2 by = point - mLastTouchPosition;
  // Over a building, mLastTouchPosition stays at the press until the finger is 6 units away, so
  // slow moves add up: steps of 2 and 3 do nothing, a further 2 makes 7 and starts the drag.
  if (!mCanDrag || (mSelect && glm::length(by) < kTremble)) return;
  mLastTouchPosition = point;
  // With the selection gone, LetGo no longer takes this touch for a tap.
  Highlight(nullptr);
  if (by != glm::vec2(0)) mController.MoveWatchTarget(by);
}

// A step for each tenth that the fingers spread or close.
void NavalPortInputController::Pinch(float spread) {
  constexpr float kStep = 0.1f;
  // The first frame with two fingers only sets the measure. From 200, a spread of 210 is 0.05 and
  // waits; 230 is 0.15, zooms in and becomes the new measure.
  if (mSpread <= 0) return void(mSpread = spread);
  const float grown = (spread - mSpread) / mSpread;
  if (std::abs(grown) < kStep) return;
  mSpread = spread;
  grown > 0 ? mController.ZoomIn() : mController.ZoomOut();
}
void NavalPortInputController::OnWheel(float steps) {
  if (mController.GetCameraStateFree()) steps > 0 ? mController.ZoomIn() : mController.ZoomOut();
}

void NavalPortInputController::LetGo(glm::vec2 point, bool takesTaps) {
  // Copied first, since Highlight clears mSelect.
  const Weak<SceneObject> pressed = mSelect;
  Highlight(nullptr);
  if (!takesTaps || !pressed || mController.IsBusy() || BodyAt(point) != pressed) return;
  UISoundPlayer::PlayClick("UI_Button", 0.25f);
  mController.GoToBuilding(mController.GetBuildingType(pressed));
}

Weak<SceneObject> NavalPortInputController::BodyAt(glm::vec2 point) const {
  const Weak<Camera> camera = Camera::Main();
  if (!camera || ObjectAt(point)) return nullptr;
  // Half the screen is added to move the origin from the middle to a corner.
  const Ray ray = camera->ScreenPointToRay(point + gScreenSize / 2.f);
  const RayHit hit = RayCast(ray.origin, ray.direction, kNoRayLimit, 1u << LAYER_PLAYER);
  return hit && mController.GetBuildingType(hit.object) ? hit.object : nullptr;
}

void NavalPortInputController::Highlight(Weak<SceneObject> body) {
  constexpr float kLarger = 1.05f;
  if (mSelect == body) return;
  // Bodies must rest at scale 1; any other scale would be lost here.
  if (mSelect) mSelect->scale = glm::vec3(1);
  mSelect = body;
  if (mSelect) mSelect->scale = glm::vec3(kLarger);
}
