// Copies of template nodes, layers.
#include "ui/framework/objects.h"

#include "engine/widgets/picture.h"
#include "engine/world/particle_effect.h"

// Copies template nodes under a parent, sets layers through a whole subtree and restarts effects.
// A copy passes into its parent's ownership; the caller gets only a reference.
SceneObject& NewUIObjectInstance(Weak<SceneObject> original, Weak<SceneObject> parent) {
  if (!original) throw NullError("UI Template is NULL");
  if (!parent) ThrowNull("the parent of a copy");
  std::unique_ptr<SceneObject> copy = original->Copy();
  copy->position = glm::vec3(0);
  copy->scale = glm::vec3(1);
  return parent->Adopt(std::move(copy));
}

SceneObject& NewUIObjectInstance(Weak<SceneObject> original) {
  // A missing original passes on a null parent, so the other overload names the template as the
  // fault, not the parent.
  return NewUIObjectInstance(original, original ? original->Parent() : nullptr);
}

void SetLayer(SceneObject& object, int layer) {
  object.layer = layer;
  for (std::size_t i = 0; i < object.ChildCount(); ++i) SetLayer(*object.Child(i), layer);
}

void Replay(Weak<SceneObject> effect, bool isDue) {
  if (!effect) return;
  // Off and on again, so that an effect already active is enabled anew.
  effect->SetActive(false);
  effect->SetActive(isDue);
  for (auto& particles : effect->GetBelow<ParticleEffect>()) {
    // Looping particles are left to the switch above; only single bursts are started by hand.
    if (particles->loop) continue;
    particles->Play();
    particles->playOnAwake = false;   // not again when its page comes back
  }
  for (auto& pictures : effect->GetBelow<SpriteAnimation>()) pictures->ResetToBeginning();
}
