// The quay behind the lobby.
#pragma once
#include "engine/scene/scene_object.h"

void MoveQuayBeside(float heading, glm::vec2 size);   // of the ship that lies there: degrees; beam and length in units
void ClearViewOf(Weak<SceneObject> part, glm::vec3 eye);   // takes away a crane between them; none: all are back
float LookOverSheds(glm::vec3 eye);   // degrees that a camera there must look down at least, to see the ship over them
