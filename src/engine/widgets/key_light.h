// What lies under the light of keys and gamepads (gKeyFocus).
#pragma once
#include "engine/scene/scene_object.h"

inline bool gIsKeyLightOn = false;     // until he touches the screen, or clicks
inline bool gIsKeyLightPale = false;   // the page has lit it, and not he
inline Weak<SceneObject> gAgreedTo;    // he was asked whether he means this button, and has said yes

// A page begins there, and not at its golden button. On words or a mark a press means what lies beneath them.
struct PadStart : Component {};
struct PadPage : Component {};   // while it is in view, nothing beside it is meant
struct PadTab : Component {      // a page without anything golden begins at the chosen one
  bool isChosen = false;
};
