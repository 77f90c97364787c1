// Finds room among what the player looks at.
#pragma once
#include <glm/glm.hpp>

class SceneObject;

// Moves a small sign that is shown over everything to the place nearest to the middle where it covers no text, picture
// or control. Where there is none it becomes small.
void StandBeside(SceneObject& sign);

// The same for a larger sign, nearest to where it would be best; that itself, where there is no room.
glm::vec2 FreePlaceNear(glm::vec2 wanted, const SceneObject& sign, glm::vec2 halfOfIt);
// Only to the left or right of that. It may lie across the edge of a picture.
glm::vec2 FreePlaceInRow(glm::vec2 wanted, const SceneObject& sign, glm::vec2 halfOfIt);
