// The cameras of the interface listen to one layer, and the targets stand on it.
#include "guide/TouchFocus.h"

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"

constexpr std::uint32_t kOnlyGuide = 1u << LAYER_MASK_UI_GUID;

TouchFocus::TouchFocus(const List<Weak<SceneObject>>& targets) {
  sIsOn = true;
  for (const Weak<UICamera>& camera : Scene().Top().GetBelow<UICamera>(true)) {
    if (!camera->eventReceiverMask) continue;   // it only shows
    mCameras.push_back({camera, camera->eventReceiverMask});
    camera->eventReceiverMask = kOnlyGuide;
    camera->cullingMask |= kOnlyGuide;
  }
  for (const auto& target : targets)
    if (target) Lift(*target);
}

TouchFocus::~TouchFocus() {
  sIsOn = false;
  for (const auto& [camera, mask] : mCameras)
    if (camera) camera->eventReceiverMask = mask;
  for (const auto& [object, layer] : mLifted)
    if (object) object->layer = layer;
}

void TouchFocus::Lift(SceneObject& object) {
  mLifted.push_back({&object, object.layer});
  object.layer = LAYER_MASK_UI_GUID;
  for (const auto& child : object.Children()) Lift(*child);
}

int ForcedGuideStep() { return TouchFocus::IsOn(); }
