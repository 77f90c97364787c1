// Points and curves in the world. Distances are metres, y is up.
#pragma once
#include <glm/glm.hpp>
#include <string_view>

#include "engine/lang/list.h"

namespace PROTO_ARENA_LOGIC {
struct Coordinate3D;
}
namespace PROTO_ARENA_SKILL {
struct Coordinate3D;
}
class Camera;

namespace GameUtil {
// Battle messages tell places as they are.
PROTO_ARENA_LOGIC::Coordinate3D ToServerVec3(glm::vec3 pos);
PROTO_ARENA_SKILL::Coordinate3D ToServerSkillVec3(glm::vec3 pos);
glm::vec3 ToEngineVec3(const PROTO_ARENA_LOGIC::Coordinate3D& pos);
glm::vec3 ToEngineVec3(const PROTO_ARENA_SKILL::Coordinate3D& pos);

glm::vec3 ConvertVector(std::string_view text);   // "(1.5f, 2, -3)"; 0, 0, 0 when there are fewer than three parts
glm::vec3 StringToVector(char separator, std::string_view text, glm::vec3 otherwise = glm::vec3(0));

glm::vec3 RotateAroundAxis(glm::vec3 v, float degrees, glm::vec3 axis);
glm::vec3 CreateVirtualPoint(glm::vec3 startPos, glm::vec3 endPos);   // the middle control point of an arc between them
glm::vec3 CalculateCenter(const List<glm::vec3>& points);             // at the height of the first

// Curves: t runs from 0 to 1.
glm::vec3 CalculateCubicBezierPoint(float t, glm::vec3 p0, glm::vec3 p1, glm::vec3 p2);
glm::vec3 Bezier(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t);
glm::vec3 Bezier(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t);
glm::vec3 Bezier(float t, List<glm::vec3> points);

// Whether a collider of the layers in the mask lies there, and where it was hit first; nowhere: 0, 0, 0. Messages have
// a constant called Camera, hence the colons.
bool RayCast(const ::Camera& cam, glm::vec2 screenPos, std::uint32_t layer);
bool RayCast(const ::Camera& cam, glm::vec2 screenPos, glm::vec3& hitPos, std::uint32_t layer);
bool RayCast(glm::vec3 start, glm::vec3 end, std::uint32_t layer);
bool RayCast(glm::vec3 start, glm::vec3 end, glm::vec3& hitPos, std::uint32_t layer);

bool TouchUI(glm::vec2 screenPos);   // something of the interface lies there
}
