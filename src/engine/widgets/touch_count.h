// For whoever waits until nobody touches anything.
#pragma once
#include "engine/scene/scene_object.h"

inline int gTouches = 0;             // by fingers, keys and gamepads so far, also of what is dim
inline Weak<SceneObject> gClicked;   // the object of the last click
inline double gClickedAt = -1;       // seconds of the clock: what changes then, the player has changed
inline bool gIsUnread = false;       // what he touches has just changed, or come in the place of something else
inline bool gIsUnchosen = false;     // a page had lit what he presses
inline bool gWasUnread = false, gWasUnchosen = false;   // so it was when he clicked last
