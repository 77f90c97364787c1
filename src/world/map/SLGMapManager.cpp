/*
 * Moves an orthographic camera over the chart and converts between points of the screen and of the
 * chart. Update drives three motions: a flight to a goal, a soft zoom and a glide. A flight shuts
 * out the other two, and MoveToPosXY ends them first, so that they don't go on after the landing.
 * Places are set through SetPosXY, which keeps them on the map.
 */
#include "world/map/SLGMapManager.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"

SLGMapManager::SLGMapManager(Weak<Camera> camera) : mCamera(camera) {
  camera->orthographic = true;
  camera->orthographicSize = kNearest;
}

float SLGMapManager::GetZoom() const { return mCamera->orthographicSize; }
glm::vec2 SLGMapManager::Place() const { return mCamera->Object().position; }
// Units of the screen for a grid's width
static float Scale(float zoom) { return InterfaceSize().height / (2 * zoom); }
// With a screen 720 units high and a zoom of 1.5, a grid is 720 / 3 = 240 units wide.
glm::vec2 SLGMapManager::PointToScreen(glm::vec2 point) const { return (point - Place()) * Scale(GetZoom()); }
glm::vec2 SLGMapManager::ScreenToPoint(glm::vec2 screen) const { return Place() + screen / Scale(GetZoom()); }

void SLGMapManager::SetPosXY(glm::vec2 point) {
  glm::vec3& place = mCamera->Object().position;
  place = {OntoMap(point), place.z};
}

void SLGMapManager::Zoom(float zoom, glm::vec2 screen) {
  // Must be read before the size changes: the shift afterwards brings this point back under the
  // same place of the screen.
  const glm::vec2 held = ScreenToPoint(screen);
  mCamera->orthographicSize = glm::clamp(zoom, kNearest, kFarthest);
  SetPosXY(Place() + held - ScreenToPoint(screen));
}
void SLGMapManager::ZoomSoftly(float by, glm::vec2 screen) {
  // Keeps what is left up to a goal within the limits: at 2.7 with nothing left, a step of 0.3
  // leaves 0.1, as 2.8 is the farthest.
  mZoomLeft = glm::clamp(GetZoom() + mZoomLeft + by, kNearest, kFarthest) - GetZoom();
  mZoomPoint = screen;
}

void SLGMapManager::MoveToPosXY(glm::vec2 point, float zoom, const Callback& then) {
  constexpr float kSpeed = 5, kShortest = 0.1f, kLongest = 0.5f;
  Hold();
  const glm::vec2 to = OntoMap(point);
  // One grid takes 0.2 seconds, ten take the longest time. The shortest keeps the divisor in Fly
  // above zero and makes IsAutoMove true even when the view is there already.
  const float seconds = glm::clamp(glm::distance(to, Place()) / kSpeed, kShortest, kLongest);
  mFlight = {Place(), to, GetZoom(), zoom > 0 ? zoom : GetZoom(), seconds, 0, then};
}
void SLGMapManager::Fly() {
  mFlight.passed += gClock.delta;
  const float part = std::min(mFlight.passed / mFlight.seconds, 1.f), eased = part * part * (3 - 2 * part);
  SetPosXY(glm::mix(mFlight.from, mFlight.to, eased));
  mCamera->orthographicSize = glm::mix(mFlight.zoomFrom, mFlight.zoomTo, eased);
  // The flight is cleared before its callback runs, so the callback finds the view at rest and may
  // start another flight.
  if (part == 1) std::exchange(mFlight, {}).then();
}

void SLGMapManager::Update() {
  if (IsAutoMove()) return Fly();
  if (mZoomLeft != 0) {
    // The exponential makes the pace independent of the frame rate; the last bit goes in one step,
    // as it would otherwise never quite reach zero.
    const float step = std::abs(mZoomLeft) < 0.005f ? mZoomLeft : mZoomLeft * (1 - std::exp(-14 * gClock.delta));
    mZoomLeft -= step;
    Zoom(GetZoom() + step, mZoomPoint);
  }
  if (mSpeed == glm::vec2(0)) return;
  SetPosXY(Place() + mSpeed * gClock.delta);
  mSpeed *= std::exp(-4.5f * gClock.delta);
  if (glm::length(mSpeed) < 0.05f) mSpeed = {};
}

// The axes of the grids run aslant, so each corner of the screen has one of the extremes.
SLGMapManager::Range SLGMapManager::GetLastConstritPoint() const {
  const glm::vec2 half = glm::vec2(InterfaceSize().width, InterfaceSize().height) / 2.f;
  const auto at = [&](float x, float y) { return PosToCellCenter(ScreenToPoint(half * glm::vec2(x, y))); };
  const auto within = [](int value) { return glm::clamp(value, 1, kMapSide); };
  return {{within(at(-1, -1).x - 1), within(at(1, -1).y - 1)}, {within(at(1, 1).x + 1), within(at(-1, 1).y + 1)}};
}
