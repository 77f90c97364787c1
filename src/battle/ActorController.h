// What acts in a battle: ships, their weapons, aircraft. Its model in the scene leads back to it.
#pragma once
#include "engine/scene/scene_object.h"

class Camera;
class ShipController;

class ActorController : public Tracked {
 public:
  virtual void Init(Weak<ShipController> Owner, Weak<SceneObject> Obj, const std::string& ResPath);
  virtual void DestroyController();
  bool IsDestoryed() const { return bIsDestoryed; }

  // In each frame, the second after all updates.
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}

  virtual Weak<SceneObject> GetTransform() const { return nullptr; }   // the model's root
  virtual Weak<SceneObject> GetActorBody() const { return GetTransform(); }
  Weak<SceneObject> GetSubTransform(const std::string& Name) const;   // a part of the model, by name
  virtual void SetPosition(glm::vec3 NewPos);
  virtual void SetRotation(glm::vec3 LocRot);   // degrees
  virtual glm::vec3 GetPosition() const;
  virtual glm::vec3 GetCenterPos() const { return glm::vec3(0); }
  virtual float GetBodySize() const { return 0; }   // from bow to stern

  virtual bool IsTeam() const { return false; }   // on the player's side

  static constexpr float CameraFOV = 45;   // degrees
  static Camera& GetCachedCamera();        // the main one, set up for actors

 private:
  Weak<ShipController> mOwner;
  bool bIsDestoryed = false;
};

// On the model's root: where a hit or a click on the model finds who acts.
class ActorVisualComponent : public Component {
 public:
  virtual void Init(ActorController& Controller) { mController = &Controller; }
  Weak<ActorController> GetController() const { return mController; }

 private:
  Weak<ActorController> mController;
};
