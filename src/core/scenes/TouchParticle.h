// A ring where a finger comes down, over all screens.
#pragma once
#include "engine/scene/scene_object.h"

class TouchParticle : public Component {
 public:
  static void CreateTouchParticle();   // from then on, in every scene

  void Awake() override;
  void Update() override;

 private:
  List<int> mFingers;   // that were down in the last frame
  Weak<SceneObject> mEffect;
};
