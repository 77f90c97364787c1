// For whoever waits until nobody touches anything.
#pragma once
#include "engine/scene/scene_object.h"

inline int gTouches = 0;              // by fingers, keys and gamepads so far, also of what is dim
inline int gFirstTap = 0;             // of them: since then he has touched one place without a pause
inline bool gIsDoubleClick = false;   // while the second click on the same object is heard
inline Weak<SceneObject> gClicked;    // the object of the last click
inline double gClickedAt = -1;        // seconds of the clock: what changes then, the player has changed
