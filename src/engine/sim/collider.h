// Solid bodies of the scene: lines and rays hit them (ray_cast.h). Nothing falls.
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

  void Fit(glm::vec3 low, glm::vec3 high);   // the bounds of a mesh
  WorldBox WorldBounds() const;
  glm::mat4 BoxMatrix() const;   // leads from a cube of -0.5 to 0.5 into the world
  float WorldRadius() const;

  void OnEnable() override;
  void OnDisable() override;
};

const List<Collider*>& RunningColliders();
