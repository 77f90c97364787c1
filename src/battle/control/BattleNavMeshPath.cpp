// Asks the scene's ground. Ways leave a long ship room to turn.
#include "battle/control/BattleNavMeshPath.h"

#include "battle/control/angles.h"
#include "engine/sim/ground.h"

constexpr float kRadius = 15;   // units

std::optional<List<glm::vec3>> BattleNavMeshPath::CalcPath(glm::vec3 from, glm::vec3 to) {
  const Path path = ScenePaths(kRadius).FindPath(Flat(from), Flat(to));
  return path.status == Path::Status::Complete ? std::optional(path.corners) : std::nullopt;
}
