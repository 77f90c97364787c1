// Solid bodies of the scene: lines and rays hit them (ray_cast.h), triggers report whom they meet. Nothing falls.
#pragma once
#include "engine/scene/scene_object.h"

struct WorldBox {
  glm::vec3 low{0}, high{0};
  bool Overlaps(const WorldBox& other) const;
};

// Stands, turns and grows with its object, and has its object's layer.
class Collider : public Component {
 public:
  enum class Shape { Box, Sphere };

  Shape shape = Shape::Box;
  glm::vec3 center{0}, size{1};   // of a box, in the object's own units; it may be flat
  float radius = 0.5f;            // of a sphere: the largest scale counts
  bool isTrigger = false;         // reports whom it meets

  void Fit(glm::vec3 low, glm::vec3 high);   // the bounds of a mesh
  WorldBox WorldBounds() const;
  glm::mat4 BoxMatrix() const;   // leads from a cube of -0.5 to 0.5 into the world
  float WorldRadius() const;

  // Of a trigger, once each; also when the other one is switched off, but not when it is destroyed.
  Notification<Collider&> OnTriggerEnter, OnTriggerExit;

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;   // looks for meetings after all have moved

 private:
  List<Weak<Collider>> Touching() const;
  void LeaveAllBut(const List<Weak<Collider>>& touching);
  List<Weak<Collider>> mMet;
};

const List<Collider*>& RunningColliders();   // may change with every callback

// Which layers meet each other; at first all do.
class LayerCollisions {
 public:
  void Ignore(int layer, int other, bool ignore = true);
  bool Meet(int layer, int other) const { return !(mIgnored[layer & 31] >> (other & 31) & 1); }

 private:
  std::uint32_t mIgnored[32] = {};
};
inline LayerCollisions gLayerCollisions;
