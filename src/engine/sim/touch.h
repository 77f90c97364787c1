// Whether colliders touch.
#pragma once
#include "engine/sim/collider.h"

bool Touch(const Collider& one, const Collider& other);
bool TouchesSphere(const Collider& collider, glm::vec3 center, float radius);
