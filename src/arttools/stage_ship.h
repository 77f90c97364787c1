// The ship that art is tried on, and windows that float over her.
#pragma once
#include "engine/scene/scene_object.h"

class ShipController;
Weak<ShipController> StageShip();   // the player's in a battle, else the one at the quay; none: neither is there

// Opens that template over everything, or closes it. None: it has closed.
Weak<SceneObject> ToggleWindow(const char* name);
