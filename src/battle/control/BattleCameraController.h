// A camera that the player flies over the sea by himself: a point that he steers, and the battle's camera follows.
#pragma once
#include "battle/control/CameraSmoothFollow.h"
#include "battle/projectiles/Attached.h"

class BattleCameraController : public ActorController {
 public:
  static constexpr CameraView kView{
      .follow = ControlTheCamera_Type, .offset = 0.4f, .distance = 20, .height = 8, .damping = 12};

  explicit BattleCameraController(ShipController& ship);   // begins over her
  ~BattleCameraController() override;
  Weak<SceneObject> GetTransform() const override { return mControlTarget; }
  glm::vec3 GetBodyRotation() const override { return mControlTarget->Angles(); }
  bool IsVisibleOnMap() const override { return true; }
  void OnMove(glm::vec2 Offset) { mCachedOffset = Offset; }   // for this frame; x: 1 to the left; y: ahead or back

 protected:
  void OnUpdate() override;

 private:
  Weak<SceneObject> mControlTarget;
  glm::vec2 mCachedOffset{0};
  float mControlTime = 0, mRotateAccSpeed = 0;
  Attached mIndicator;   // on the water, before it
};
