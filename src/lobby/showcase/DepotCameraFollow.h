// The camera round the ship on show: a finger turns it, two fingers or the wheel bring it nearer.
#pragma once
#include "engine/scene/scene_object.h"

class Camera;
class DepotShipController;

class DepotCameraFollow {
 public:
  explicit DepotCameraFollow(DepotShipController& Controller);
  void ResetCameraFollow();                             // distances that suit the ship
  void RetCameraPosition();                             // and back to where it began
  void UpdateCamera();                                  // in each frame

 private:
  void TakeStartPose();
  void Orbit(float seconds);
  void SlidePivot();
  void KeepDistance(float seconds);
  void Pitch(float seconds);

  DepotShipController& mController;
  SceneObject& mCameraTram;
  Weak<SceneObject> mTargetPos;                         // that it turns round
  float mDefualtDistance = 1, mDistance = 3.5f;         // the ship's, and the wanted one
  glm::vec3 mOffsetS{0}, mOffsetE{0};                   // bow and stern: the pivot slides between them
  glm::vec2 mCachedMoveDetal{0};                        // the smoothed drag
  float mDetlaTimeFactor = 0;                           // how eagerly it follows, 0 to 30
};
