// For whoever must know what has just come into view.
#pragma once

class SceneObject;

inline void (*gOnWoken)(SceneObject& object) = nullptr;   // with all that is active below it
