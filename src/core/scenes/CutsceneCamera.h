// Films a cutscene while it plays: the scene's own camera gives way to it. Templates name the shots below the cutscene,
//   CutsceneShot(begin=2.5 from=12,3,20 to=6,5,22 at=0,1,0)
// Each lasts until the next one begins. Places are those of the cutscene's object.
#pragma once
#include "engine/scene/scene_object.h"

class CutsceneShot : public Component {
 public:
  float begin = 0;   // seconds
  glm::vec3 from{0}, to{0}, at{0};
};

class CutsceneCamera : public Component {
 public:
  void Awake() override;
  void LateUpdate() override;
  void OnDestroy() override;   // the scene's camera is back

 private:
  List<Weak<CutsceneShot>> mShots;   // in order
  Weak<SceneObject> mCamera, mOther;
};
