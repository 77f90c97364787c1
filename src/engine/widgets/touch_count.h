// For whoever waits until nobody touches anything.
#pragma once
#include "engine/scene/scene_object.h"

inline int gTouches = 0;             // by fingers, keys and gamepads so far, also of what is dim
inline Weak<SceneObject> gClicked;   // the object of the last click
inline bool gIsUnread = false;       // he can't have read what the latest touch does
inline double gClickedAt = -1;       // seconds of the clock: what changes then, the player has changed
