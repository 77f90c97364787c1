// Where something small can drift in the lobby.
#pragma once
#include <optional>

#include <glm/glm.hpp>

// On the sea, in full view and under no button: `now`, or else the nearest such place. None: the view has none.
std::optional<glm::vec3> OpenWater(glm::vec3 now);
