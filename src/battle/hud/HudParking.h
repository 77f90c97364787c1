// Takes the rest of the battle's screen out of view while something large covers it. Several may do so at once.
#pragma once
#include "engine/scene/scene_object.h"

class HudParking {
 public:
  void Park(const SceneObject& covering) { Take(*covering.Parent(), &covering); }   // its neighbours leave
  void ParkAll(const SceneObject& screen) { Take(screen, nullptr); }
  void Return() {
    for (const Weak<SceneObject>& node : std::exchange(mParked, {}))
      if (node) node->position.y -= kAway;
  }

 private:
  void Take(const SceneObject& screen, const SceneObject* staying) {
    if (!mParked.empty()) return;
    for (auto& node : screen.Children())
      if (node.get() != staying) {
        mParked.push_back(node.get());
        node->position.y += kAway;
      }
  }
  static constexpr float kAway = 3000;
  List<Weak<SceneObject>> mParked;
};
