// What lies under the light of keys and gamepads (gKeyFocus).
#pragma once
#include "engine/scene/scene_object.h"

inline bool gIsKeyLightPale = false;   // a press would only wake it
inline Weak<SceneObject> gChosenRow;   // of the open drop-down list, where it begins; the first one if none is chosen
