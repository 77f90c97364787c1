// The button of a gamepad, or the key of a keyboard, as pictures of its controls show it.
#pragma once
#include <string>

#include "engine/scene/scene_object.h"

void ShowPadMark(SceneObject& mark, const std::string& button);   // "A", "L2+Up"; "": hides it
void ShowKeyMark(SceneObject& mark, const std::string& key);      // "1", "Space"
