// Parts of a ship's model that always turn: radars ("…_r") about their mast, propellers ("Rotate_LEFT…",
// "Rotate_RIGHT…") about their shaft.
#pragma once
#include "engine/scene/scene_object.h"

class AutoRotater {
 public:
  explicit AutoRotater(SceneObject& model);
  void Update();   // in each frame that the ship is seen

 private:
  List<Weak<SceneObject>> mRotateObjs, mPropellers[2];   // to port, to starboard
};
