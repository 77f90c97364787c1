// Ways round islands for ships that sail to a point by themselves.
#pragma once
#include <glm/glm.hpp>
#include <optional>

#include "engine/lang/list.h"

namespace BattleNavMeshPath {
// The corners from the start on, at sea level; none: she can't get there.
std::optional<List<glm::vec3>> CalcPath(glm::vec3 startPos, glm::vec3 endPos);
}
