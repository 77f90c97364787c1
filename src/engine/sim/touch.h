// Whether two colliders touch.
#pragma once
#include "engine/sim/collider.h"

bool Touch(const Collider& one, const Collider& other);
