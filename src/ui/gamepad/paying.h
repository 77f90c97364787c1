// Which buttons pay, as a player sees it: a price stands on them, just above them, or beside them in their window.
#pragma once
#include "engine/scene/scene_object.h"

bool HasPrice(const SceneObject& button);
