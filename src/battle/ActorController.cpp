// What all actors share.
#include "battle/ActorController.h"

#include "battle/ShipController.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"

void ActorController::Init(Weak<ShipController> owner, Weak<SceneObject>, const std::string&) { mOwner = owner; }
// Only sets the mark. Whoever has a model must also destroy it, as ShipController does.
void ActorController::DestroyController() { bIsDestoryed = true; }

Weak<SceneObject> ActorController::GetSubTransform(const std::string& name) const {
  Weak<SceneObject> found;
  if (const auto root = GetTransform())
    root->Walk([&](const SceneObject& object) {
      // Spaces round a part's name in the model don't count, but those in the name asked for do.
      // Of several parts with one name the first on the walk wins.
      if (!found && Trim(object.name) == name) found = const_cast<SceneObject*>(&object);
      return !found;
    });
  return found;
}

void ActorController::SetPosition(glm::vec3 place) {
  if (const auto root = GetTransform()) root->SetWorldPosition(place);
}
// Turning has no common meaning for all actors: a class whose actors turn must override this.
void ActorController::SetRotation(glm::vec3) { throw GameError("Set Rotation Not override"); }
glm::vec3 ActorController::GetPosition() const {
  const auto root = GetTransform();
  // Without a model the answer is the origin, which looks just like a real place there.
  return root ? root->WorldPosition() : glm::vec3(0);
}

Camera& ActorController::GetCachedCamera() {
  static Weak<Camera> camera;   // a change of scene ends it
  if (camera) return *camera;
  camera = Camera::Main();
  if (!camera) {
    SceneObject& object = Scene().NewObject("Main Camera");
    object.tag = "MainCamera";
    camera = &object.Add<Camera>();
  }
  // Reached only when a camera is newly found or made. While it lives, later calls return it above
  // and leave its settings alone.
  camera->depth = -1, camera->fieldOfView = CameraFOV, camera->nearPlane = 0.25f, camera->farPlane = 3000;
  return *camera;
}
