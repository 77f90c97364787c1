// A bomber that a skill has called: it comes straight on, drops one bomb, and is gone. The server settles the damage.
#pragma once
#include <glm/glm.hpp>

// From so many seconds away, on the side of `caller`. A diameter of 0: without a circle round the place.
void FlyBomber(glm::vec3 caller, glm::vec3 aim, float seconds, float diameter, bool isRemote);
