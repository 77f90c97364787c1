// The button that Enter in a field presses: the nearest of that name. `input enter=Send` in templates.
#pragma once
#include "engine/scene/scene_object.h"

struct EnterButton : Component {
  std::string name;
};
