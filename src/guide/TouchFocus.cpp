// The cameras of the interface listen to one layer, and the targets stand on it.
#include "guide/TouchFocus.h"

#include "core/doors/guide.h"
#include "core/scenes/layers.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/widgets/arrangement.h"
#include "guide/GuideHand.h"

// Limits touches by narrowing each listening camera to the guide's layer and moving the chosen
// objects onto it. Limit notes the old masks and layers, and Free puts them back. A focus that
// follows its finger is freed and limited anew at each Follow, so it keeps to the present target.
constexpr std::uint32_t kOnlyGuide = 1u << LAYER_MASK_UI_GUID;

TouchFocus::TouchFocus(const GuideFinger& finger) : TouchFocus(finger, {}) {
  mFollows = true;
  GuideHand::Instance();   // calls in each frame
  Follow();
}
TouchFocus::TouchFocus(const GuideFinger& finger, const Controls& controls) : mFinger(finger), mSeen(gClock.seconds) {
  // The former focus gives the masks back before this one notes them; otherwise the narrowed masks
  // would be noted as the old ones.
  if (sNow) sNow->Free();
  sNow = this;
  Limit(controls);
}
TouchFocus::~TouchFocus() {
  Free();
  // A focus that was already replaced must not remove its successor.
  if (sNow == this) sNow = nullptr;
}

// It looks at the screen without limits, as the player would find it.
void TouchFocus::Follow() {
  constexpr double kPatience = 1.2;   // seconds
  if (!sNow || !sNow->mFollows) return;
  // Freed first, Finger gives null, so IsWaiting looks at open windows instead of at who limits
  // touches.
  sNow->Free();
  const GuideFinger& finger = sNow->mFinger;
  if (finger.IsWaiting()) return;
  if (finger.GetAim().IsThere()) sNow->mSeen = gClock.seconds;
  // Once the target is destroyed, the list holds nothing to lift: no control can be touched until
  // 1.2 seconds are over, then all are free.
  if (gClock.seconds - sNow->mSeen < kPatience) sNow->Limit({finger.GetAim().target});
}

void TouchFocus::Limit(const Controls& controls) {
  for (const Weak<UICamera>& camera : Cameras()) {
    if (!camera->eventReceiverMask) continue;   // it only shows
    mCameras.push_back({camera, camera->eventReceiverMask});
    camera->eventReceiverMask = kOnlyGuide;
    camera->cullingMask |= kOnlyGuide;
  }
  for (const auto& control : controls)
    if (control) Lift(*control);
}
void TouchFocus::Lift(SceneObject& object) {
  mLifted.push_back({&object, object.layer});
  object.layer = LAYER_MASK_UI_GUID;
  for (const auto& child : object.Children()) Lift(*child);
}
void TouchFocus::Free() {
  for (const auto& [camera, mask] : mCameras)
    if (camera) camera->eventReceiverMask = mask;
  for (const auto& [object, layer] : mLifted)
    if (object) object->layer = layer;
  mCameras.clear();
  mLifted.clear();
}

// A focus that has let go for the moment counts as none, so other fingers may show.
const GuideFinger* TouchFocus::Finger() { return sNow && !sNow->mCameras.empty() ? &sNow->mFinger : nullptr; }
int ForcedGuideStep() { return TouchFocus::Finger() != nullptr; }
