// Places of colliders, and the meetings of triggers.
#include "engine/sim/collider.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/sim/touch.h"

static List<Collider*>& Running() {
  static List<Collider*> running;
  return running;
}
const List<Collider*>& RunningColliders() { return Running(); }

bool WorldBox::Overlaps(const WorldBox& other) const {
  return glm::all(glm::lessThanEqual(low, other.high)) && glm::all(glm::lessThanEqual(other.low, high));
}

void LayerCollisions::Ignore(int layer, int other, bool ignore) {
  for (const auto& [one, two] : {std::pair(layer & 31, other & 31), std::pair(other & 31, layer & 31)})
    mIgnored[one] = ignore ? mIgnored[one] | 1u << two : mIgnored[one] & ~(1u << two);
}

void Collider::Fit(glm::vec3 low, glm::vec3 high) { center = (low + high) / 2.f, size = high - low; }

glm::mat4 Collider::BoxMatrix() const { return glm::scale(glm::translate(Object().WorldMatrix(), center), size); }

float Collider::WorldRadius() const {
  const glm::mat3 axes(Object().WorldMatrix());
  return radius * std::max({glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])});
}

WorldBox Collider::WorldBounds() const {
  const glm::mat4 box = BoxMatrix();
  const glm::vec3 middle = box[3];
  const glm::vec3 half = shape == Shape::Sphere
                             ? glm::vec3(WorldRadius())
                             : glm::vec3(glm::abs(box[0]) + glm::abs(box[1]) + glm::abs(box[2])) / 2.f;
  return {middle - half, middle + half};
}

void Collider::OnEnable() {
  mMet.clear();   // a copy has met nobody yet
  Running().push_back(this);
}

void Collider::OnDisable() {
  std::erase(Running(), this);
  LeaveAllBut({});
}

void Collider::LateUpdate() {
  const List<Weak<Collider>> touching = isTrigger ? Touching() : List<Weak<Collider>>();
  LeaveAllBut(touching);
  for (const Weak<Collider>& other : touching)
    if (IsRunning() && other && !mMet.Contains(other)) mMet.push_back(other), OnTriggerEnter(*other);
}

List<Weak<Collider>> Collider::Touching() const {
  List<Weak<Collider>> touching;
  for (Collider* other : Running())
    if (&other->Object() != &Object() && gLayerCollisions.Meet(Object().layer, other->Object().layer) &&
        Touch(*this, *other))
      touching.push_back(other);
  return touching;
}

// A listener may switch the trigger off, which comes back here: who is gone from the list has been told.
void Collider::LeaveAllBut(const List<Weak<Collider>>& touching) {
  for (const Weak<Collider>& other : List<Weak<Collider>>(mMet))
    if (!touching.Contains(other) && std::erase(mMet, other) && other) OnTriggerExit(*other);
}
