// From the lobby into the home port and back. Both stand in the same scene: one of them sleeps while the other is
// shown, and clouds hide the change.
#pragma once
#include "engine/scene/scene_object.h"

namespace NavalPortTransitions {
bool IsNavalPort();               // the port is shown
SceneObject& GetCachedCamera();   // the port's
}
