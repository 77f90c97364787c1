// Whether a collider is touched.
#pragma once
#include "engine/sim/collider.h"

bool TouchesSphere(const Collider& collider, glm::vec3 center, float radius);
