// Finds faults that a player would see: texts that don't fit, buttons over buttons, things outside of the screen.
#pragma once
#include "engine/scene/scene_object.h"

// Of all that is visible below the object, which must stand in a scene with its camera. One line a fault.
List<std::string> CheckLayout(const SceneObject& root);
// Whatever can be pressed must hear of a finger at its middle, or something that stands on it must.
List<std::string> CheckReach(const SceneObject& root);
// Texts that end in dots. A player's name may be too long for a list; the name of what he gets may not.
List<std::string> CheckCuts(const SceneObject& root);
