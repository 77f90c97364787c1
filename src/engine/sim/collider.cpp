// Places of colliders.
#include "engine/sim/collider.h"

#include <glm/gtc/matrix_transform.hpp>

// Works out colliders' places in the world anew at each call, from their fields and their object's
// matrix, and keeps the list of running ones, which OnEnable and OnDisable fill and empty.
static List<Collider*>& Running() {
  static List<Collider*> running;
  return running;
}
const List<Collider*>& RunningColliders() { return Running(); }

bool WorldBox::Overlaps(const WorldBox& other) const {
  return glm::all(glm::lessThanEqual(low, other.high)) && glm::all(glm::lessThanEqual(other.low, high));
}

void Collider::Fit(glm::vec3 low, glm::vec3 high) {
  center = (low + high) / 2.f;
  size = high - low;
}

glm::mat4 Collider::BoxMatrix() const { return glm::scale(glm::translate(Object().WorldMatrix(), center), size); }

float Collider::WorldRadius() const {
  const glm::mat3 axes(Object().WorldMatrix());
  return radius * std::max({glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])});
}

WorldBox Collider::WorldBounds() const {
  const glm::mat4 box = BoxMatrix();
  const glm::vec3 middle = box[3];
  // The first three columns are the box's edges in the world; half the sum of their absolute
  // values reaches its farthest corner. A unit square turned by 45 degrees gets 0.71 each way.
  const glm::vec3 half = shape == Shape::Sphere
                             ? glm::vec3(WorldRadius())
                             : glm::vec3(glm::abs(box[0]) + glm::abs(box[1]) + glm::abs(box[2])) / 2.f;
  return {middle - half, middle + half};
}

void Collider::OnEnable() { Running().push_back(this); }
void Collider::OnDisable() { std::erase(Running(), this); }
