// Moves one effect from touch to touch.
#include "core/scenes/TouchParticle.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/scenes/front_layers.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "engine/world/particle_effect.h"

void TouchParticle::CreateTouchParticle() {
  static Weak<TouchParticle> only;
  // Further calls do nothing while the first object lives.
  if (only) return;
  SceneObject& object = Scene().NewObject("TouchParticle");
  Scene().KeepAtSceneChange(object);
  object.Add<Panel>();
  UICamera& front = object.Add<UICamera>();
  front.depth = FrontLayer::Touch;
  // An empty mask keeps this front layer from taking the touches meant for the screens behind it.
  front.eventReceiverMask = 0;
  only = &object.Add<TouchParticle>();
}

void TouchParticle::Awake() {
  auto effect = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetUIParticlePath("YRLA_ui_dianji"));
  if (!effect) return;
  mEffect = &Object().Adopt(std::move(effect));
  mEffect->SetActive(false);
}

void TouchParticle::Update() {
  // The list is emptied and filled again with the fingers that are down now. An id that was in the
  // old list is a finger held or dragged, which must not restart the effect.
  const List<int> before = std::exchange(mFingers, {});
  for (const TouchPoint& finger : FingersDown()) {
    mFingers.push_back(finger.id);
    if (before.Contains(finger.id) || !mEffect) continue;
    // There is one effect for all fingers: if two come down in the same frame, the later one in
    // the list gets it.
    mEffect->position = {finger.point, 0};
    mEffect->SetActive(false);
    mEffect->SetActive(true);   // it plays from its begin
  }
}
