// Vectors, curves and arcs.
#include "core/scenes/geometry.h"

#include <glm/gtc/quaternion.hpp>

#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "engine/lang/parse.h"
#include "engine/sim/ray_cast.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"

using glm::vec3;

PROTO_ARENA_LOGIC::Coordinate3D GameUtil::ToServerVec3(vec3 place) {
  return {.px = place.x, .py = place.y, .pz = place.z};
}
PROTO_ARENA_SKILL::Coordinate3D GameUtil::ToServerSkillVec3(vec3 place) {
  return {.px = place.x, .py = place.y, .pz = place.z};
}
vec3 GameUtil::ToEngineVec3(const PROTO_ARENA_LOGIC::Coordinate3D& place) { return {place.px, place.py, place.pz}; }
vec3 GameUtil::ToEngineVec3(const PROTO_ARENA_SKILL::Coordinate3D& place) { return {place.px, place.py, place.pz}; }

vec3 GameUtil::ConvertVector(std::string_view text) { return StringToVector(',', text); }
vec3 GameUtil::StringToVector(char separator, std::string_view text, vec3 otherwise) {
  std::string plain(Trim(text));
  // Numbers may be written as in code: "(1.5f, 2, -3)" becomes "1.5, 2, -3" before it is split.
  std::erase_if(plain, [](char letter) { return letter == 'f' || letter == '(' || letter == ')'; });
  const List<std::string> parts = Split(plain, {&separator, 1});
  // Parts after the third are ignored.
  if (parts.size() < 3) return otherwise;
  return {ParseOrZero<float>(parts[0]), ParseOrZero<float>(parts[1]), ParseOrZero<float>(parts[2])};
}

vec3 GameUtil::RotateAroundAxis(vec3 v, float degrees, vec3 axis) {
  // An axis of length zero can't be normalized; the vector then comes back as it was.
  return glm::length(axis) > 0 ? glm::angleAxis(glm::radians(degrees), glm::normalize(axis)) * v : v;
}

vec3 GameUtil::CreateVirtualPoint(vec3 start, vec3 end) {
  const vec3 way = end - start;
  const float length = glm::length(way);
  // Half the way across, and raised above the start by half the distance: from 0,0,0 to 6,0,8 the
  // distance is 10 and the point 3,5,4. The height of the end counts only through that distance.
  return start + vec3(way.x / 2, length / 2, way.z / 2);
}

vec3 GameUtil::CalculateCenter(const List<vec3>& points) {
  if (points.empty()) return vec3(0);
  vec3 sum(0);
  for (const vec3& point : points) sum += point;
  return {sum.x / float(points.size()), points[0].y, sum.z / float(points.size())};
}

// Three points make a curve of the second degree, the same as the next overload gives.
vec3 GameUtil::CalculateCubicBezierPoint(float t, vec3 p0, vec3 p1, vec3 p2) { return Bezier(t, {p0, p1, p2}); }
vec3 GameUtil::Bezier(vec3 p0, vec3 p1, vec3 p2, float t) { return Bezier(t, {p0, p1, p2}); }
vec3 GameUtil::Bezier(vec3 p0, vec3 p1, vec3 p2, vec3 p3, float t) { return Bezier(t, {p0, p1, p2, p3}); }
// Each round blends every point with its neighbour and leaves one point fewer, until a single one
// remains. Heights 0, 10, 0 at t = 0.5 become 5, 5 and then 5. The list is taken by value because
// the rounds overwrite it.
vec3 GameUtil::Bezier(float t, List<vec3> points) {
  for (std::size_t left = points.size(); left > 1; --left)
    for (std::size_t i = 0; i + 1 < left; ++i) points[i] = glm::mix(points[i], points[i + 1], t);
  return points.empty() ? vec3(0) : points[0];
}

static bool Report(const RayHit& hit, vec3& place) {
  // The place is written on a miss, too, so callers must go by the result and not by the place.
  place = hit.point;
  return bool(hit);
}

bool GameUtil::RayCast(const Camera& camera, glm::vec2 point, vec3& place, std::uint32_t layerMask) {
  const Ray ray = camera.ScreenPointToRay(point);
  // The leading colons reach the engine's function; without them the name would find the overloads
  // of GameUtil. The ray has no limit, unlike the line between two points below.
  return Report(::RayCast(ray.origin, ray.direction, kNoRayLimit, layerMask), place);
}
bool GameUtil::RayCast(const Camera& camera, glm::vec2 point, std::uint32_t layerMask) {
  vec3 place;
  return RayCast(camera, point, place, layerMask);
}
bool GameUtil::RayCast(vec3 start, vec3 end, vec3& place, std::uint32_t layerMask) {
  return Report(LineCast(start, end, layerMask), place);
}
bool GameUtil::RayCast(vec3 start, vec3 end, std::uint32_t layerMask) { return bool(LineCast(start, end, layerMask)); }

bool GameUtil::TouchUI(glm::vec2 point) {
  const Weak<SceneObject> object = ObjectAt(point);
  // An object of any other layer at that point doesn't count.
  return object && object->layer == LAYER_UI;
}
