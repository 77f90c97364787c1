// What a list shows by itself when it has no rows.
#pragma once
#include "engine/scene/scene_object.h"

// For one that stands in a scroll view. The list keeps its `sign`.
void MarkEmptyList(SceneObject& list, bool isEmpty, Weak<SceneObject>& sign);
