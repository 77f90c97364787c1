// The quay behind the lobby.
#pragma once
#include <glm/glm.hpp>

void MoveQuayBeside(float heading, float beam);   // of the ship that lies there; degrees, units of the scene
float LookOverSheds(glm::vec3 eye);   // degrees that a camera there must look down at least, to see the ship over them
