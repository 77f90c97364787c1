// The quay behind the lobby.
#pragma once
#include <glm/glm.hpp>

void MoveQuayBeside(float heading, glm::vec2 size);   // of the ship that lies there: degrees; beam and length in units
float LookOverSheds(glm::vec3 eye);   // degrees that a camera there must look down at least, to see the ship over them
