// What is left where a group has come down: burning pieces that fall, then wreckage on the water. Only its own side
// sees it.
#pragma once
#include <glm/glm.hpp>

namespace AircraftWrecks {
void Fall(int unit, glm::vec3 place);
void End(int unit);   // the server has cleared it away
}
