// Parts of a ship's model that always turn: radars ("…_r") about their mast, propellers ("Rotate_LEFT…",
// "Rotate_RIGHT…") about their shaft.
#pragma once
#include "engine/scene/scene_object.h"

class AutoRotater {
 public:
  explicit AutoRotater(SceneObject& model, float speed = 200);   // degrees a second
  void Update();                                                 // in each frame that they are seen

 private:
  float mSpeed;
  List<Weak<SceneObject>> mRotateObjs, mPropellers[2];   // to port, to starboard
};
