// Copies of template nodes.
#include "ui/framework/new_object.h"

// Copies a template node, sets the copy to its parent's origin at scale one and hands it to that
// parent, which owns it from then on.
SceneObject& NewUIObjectInstance(Weak<SceneObject> original, Weak<SceneObject> parent) {
  if (!original) throw NullError("UI Template is NULL");
  if (!parent) ThrowNull("the parent of a copy");
  std::unique_ptr<SceneObject> copy = original->Copy();
  copy->position = glm::vec3(0), copy->scale = glm::vec3(1);
  return parent->Adopt(std::move(copy));
}

SceneObject& NewUIObjectInstance(Weak<SceneObject> original) {
  return NewUIObjectInstance(original, original ? original->Parent() : nullptr);
}
