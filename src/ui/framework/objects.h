// What screens do with whole objects: copies of template nodes, layers, effects that play anew.
#pragma once
#include "engine/scene/scene_object.h"

// Stands at its parent's place, as large as drawn; as active as the original is.
SceneObject& NewUIObjectInstance(Weak<SceneObject> original, Weak<SceneObject> parent);
SceneObject& NewUIObjectInstance(Weak<SceneObject> original);   // beside the original

void SetLayer(SceneObject& object, int layer);   // and of all below it
// From its beginning, as the effect may still be running; not due: it is hidden. Without one, nothing happens. What
// bursts once is changed for good: SetActive(true) no longer plays it.
void Replay(Weak<SceneObject> effect, bool isDue = true);
