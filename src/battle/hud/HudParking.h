// Takes the rest of the battle's screen out of view while something large covers it. Several may do so at once.
#pragma once
#include "engine/scene/scene_object.h"

class HudParking {
 public:
  void Park(const SceneObject& covering) {   // whose neighbours leave
    if (!mParked.empty()) return;
    for (auto& node : covering.Parent()->Children())
      if (node.get() != &covering) mParked.push_back(node.get()), node->position.y += kAway;
  }
  void Return() {
    for (const Weak<SceneObject>& node : std::exchange(mParked, {}))
      if (node) node->position.y -= kAway;
  }

 private:
  static constexpr float kAway = 3000;
  List<Weak<SceneObject>> mParked;
};
