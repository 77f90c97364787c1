// Objects whose scale is on its way to another. Their letters keep the size that they will have in the end, and are
// stretched meanwhile: letters drawn afresh in each frame would tremble.
#pragma once
#include "engine/scene/scene_object.h"

void IsScaling(SceneObject& object, glm::vec3 rest);   // tell it in each frame
glm::vec3 RestScale(const SceneObject& object);        // its scale, unless it is on its way
