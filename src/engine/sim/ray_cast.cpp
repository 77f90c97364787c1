// Lines against boxes and spheres. A scene has some hundred colliders at most: each is simply tried.
#include "engine/sim/ray_cast.h"

#include <cmath>

#include <LinearMath/btAabbUtil2.h>

#include "engine/sim/touch.h"

static btVector3 ToBullet(glm::vec3 v) { return {v.x, v.y, v.z}; }

// Most lines pass far from most boxes. `place`: the object's.
static bool MayReach(const Collider& box, const glm::mat4& place, glm::vec3 from, glm::vec3 to) {
  const glm::vec3 middle = place * glm::vec4(box.center, 1), way = to - from;
  float radius = 0;
  // Half the lengths of the three edges, added up, reach at least as far as any corner, even if
  // the box is turned or skewed. A cube with edges of 2 gets 3, while its corners are 1.73 away.
  for (int axis = 0; axis < 3; ++axis) radius += glm::length(glm::vec3(place[axis]) * box.size[axis]) / 2;
  // The nearest point is kept between the two ends. The division needs ends that differ, which
  // AllHits sees to.
  const float part = glm::clamp(glm::dot(middle - from, way) / glm::dot(way, way), 0.f, 1.f);
  return glm::distance(middle, from + way * part) <= radius;
}

// In the object's own units, where the box is straight.
static RayHit HitBox(const Collider& box, glm::vec3 from, glm::vec3 to) {
  const glm::mat4 place = box.Object().WorldMatrix();
  if (!MayReach(box, place, from, to)) return {};
  const glm::mat4 inverse = glm::inverse(place);
  const btVector3 start = ToBullet(inverse * glm::vec4(from, 1)), end = ToBullet(inverse * glm::vec4(to, 1));
  const btVector3 middle = ToBullet(box.center), half = ToBullet(glm::abs(box.size) / 2.f);
  btVector3 normal(0, 0, 0);
  btScalar part = 1;
  // Bullet takes the farthest part allowed, here 1 for the line's end, and puts the part where the
  // line enters in its place.
  const bool isHit = btRayAabb(start, end, middle - half, middle + half, part, normal);
  // A line that starts in the box enters through no face, so its normal stays zero and it doesn't
  // count.
  if (!isHit || normal.isZero()) return {};
  // The transposed inverse keeps the normal upright on its face even where an unevenly scaled
  // parent skews the box. It changes the length, so the result is normalized.
  const glm::vec3 outward = glm::transpose(glm::mat3(inverse)) * glm::vec3(normal.x(), normal.y(), normal.z());
  // The part is the same in the world as in the object's units: 0.25 of a line of 40 is a hit at
  // 10.
  return {&box.Object(), glm::mix(from, to, part), glm::normalize(outward), part * glm::distance(from, to)};
}

static RayHit HitSphere(const Collider& sphere, glm::vec3 from, glm::vec3 to) {
  const glm::vec3 middle = sphere.BoxMatrix()[3], direction = glm::normalize(to - from);
  const float radius = sphere.WorldRadius(), ahead = glm::dot(middle - from, direction);
  const glm::vec3 aside = from + direction * ahead - middle;
  const float depth = radius * radius - glm::dot(aside, aside);
  // The root of the depth is half the way through the sphere. It is kept from going below 0
  // because a miss is sorted out only afterwards.
  const float distance = ahead - std::sqrt(std::max(depth, 0.f));
  // With the middle 6 ahead and a radius of 2, a line through the middle hits at 4. Started from 5
  // it has the middle 1 ahead and gets -1: it starts inside, so there is no hit. A sphere behind
  // the start drops out the same way.
  if (depth < 0 || distance < 0 || distance > glm::distance(from, to)) return {};
  const glm::vec3 point = from + direction * distance;
  return {&sphere.Object(), point, (point - middle) / radius, distance};
}

static bool IsAskedFor(const Collider& collider, std::uint32_t layerMask) {
  // Layer 3 needs the mask's bit of value 8. The 31 keeps the shift within the mask's 32 bits.
  return layerMask >> (collider.Object().layer & 31) & 1;
}

static List<RayHit> AllHits(glm::vec3 from, glm::vec3 to, std::uint32_t layerMask) {
  List<RayHit> hits;
  // Without a length there is no direction: HitSphere would normalize zero and MayReach divide by
  // it. End returns the origin for a zero direction, so such rays stop here too.
  if (from == to) return hits;
  for (const Collider* collider : RunningColliders()) {
    if (!IsAskedFor(*collider, layerMask)) continue;
    const RayHit hit = (collider->shape == Collider::Shape::Box ? HitBox : HitSphere)(*collider, from, to);
    if (hit) hits.push_back(hit);
  }
  // LineCast takes the first hit and RayCastAll cuts off the tail, so both rely on this order.
  Sort(hits, [](const RayHit& one, const RayHit& other) { return one.distance < other.distance; });
  return hits;
}

RayHit LineCast(glm::vec3 from, glm::vec3 to, std::uint32_t layerMask) {
  const List<RayHit> hits = AllHits(from, to, layerMask);
  return hits.empty() ? RayHit{} : hits[0];
}

static glm::vec3 End(glm::vec3 origin, glm::vec3 direction, float distance) {
  // The limit also makes an endless distance finite: infinity times a direction's zero would be no
  // number.
  return direction == glm::vec3(0) ? origin : origin + glm::normalize(direction) * std::min(distance, kNoRayLimit);
}

RayHit RayCast(glm::vec3 origin, glm::vec3 direction, float distance, std::uint32_t layerMask) {
  return LineCast(origin, End(origin, direction, distance), layerMask);
}

List<RayHit> RayCastAll(glm::vec3 origin, glm::vec3 direction, std::size_t most, float distance,
                        std::uint32_t layerMask) {
  List<RayHit> hits = AllHits(origin, End(origin, direction, distance), layerMask);
  if (hits.size() > most) hits.resize(most);
  return hits;
}

bool CheckSphere(glm::vec3 center, float radius, std::uint32_t layerMask) {
  for (const Collider* collider : RunningColliders())
    if (IsAskedFor(*collider, layerMask) && TouchesSphere(*collider, center, radius)) return true;
  return false;
}
