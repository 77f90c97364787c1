// What stands on deck for missiles: a box of launch cells, with a lid over each.
#pragma once
#include "engine/scene/scene_object.h"

constexpr const char* kLid = "Lid";

// Below the weapon's model; metres. Its cells' muzzles are named as those of guns, from starboard to port.
void AddLaunchCells(SceneObject& weapon, int cells);
