// Chance that is the same every time, and smooth: heights of land, waves, stains.
#pragma once
#include <glm/glm.hpp>

namespace land {
float Noise(glm::vec2 p);   // -1 to 1
float Layered(glm::vec2 p, int octaves);
}
