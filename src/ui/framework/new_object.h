// Copies of template nodes, for lists and marks that a screen makes itself.
#pragma once
#include "engine/scene/scene_object.h"

// Stands at its parent's place, as large as drawn; as active as the template is.
SceneObject& NewUIObjectInstance(Weak<SceneObject> original, Weak<SceneObject> parent);
SceneObject& NewUIObjectInstance(Weak<SceneObject> original);   // beside the original
