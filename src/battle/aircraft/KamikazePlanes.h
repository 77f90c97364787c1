// Aircraft that the server sends against ships, down to the last: they cruise, then dive at their target and burst.
#pragma once
#include "engine/scene/scene_object.h"

class KamikazePlanes : public Component {
 public:
  static KamikazePlanes& Here();                                       // made anew in each battle's scene
  void FlyMove(int plane, int target, glm::vec3 from, glm::vec3 to);   // the first time it appears there
  void FlyAttack(int plane, int target);
  void Forget();                      // all of them
  List<glm::vec3> AtPlayer() const;   // where those are that come for the player's own ship
  void Update() override;

 private:
  struct Plane {
    Weak<SceneObject> model;
    int target = 0;
    glm::vec3 goal{0};   // while it dives: where the target was seen last
    bool isDiving = false, isAtPlayer = false;
  };
  void Burst(int plane);
  void WarnPlayer();
  std::map<int, Plane> mPlanes;
  bool mIsWarned = false;
};
