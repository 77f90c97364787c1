// Things that stand about on a map: points to sail to, marks of mines, and what topples when a ship strikes it.
#pragma once
#include "engine/scene/scene_object.h"

class Collider;

// At most three hold a point at a time; each gives it back with DecalWeight.
class PathNode : public Component {
 public:
  static Weak<PathNode> GetRandomNode();   // none: all are taken
  glm::vec3 GetPos() const { return Object().WorldPosition(); }
  int Weight() const { return mWeight; }
  void AddWeight() { ++mWeight; }
  void DecalWeight() { --mWeight; }

 private:
  int mWeight = 0;
};

// A mine, with the disc "Radius" that shows how far it reaches.
class Mine : public Component {
 public:
  void SetRadius(float radius);
  void SetVisible(bool visible);
};

namespace ObjManager {
void AddFalldownObj(Collider& fallObj, const SceneObject& hit);   // falls away from what struck it, and stays there
void AddDestoryObj(Collider& destoryObj);                         // is gone at once
}
