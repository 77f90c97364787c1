// A ship that is still being built.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class ShipController;

// What is done of her stands there, the rest is a shape of light in that colour, and guns that aren't done are missing.
// `done` names parts of her hull ("ShipBody", "ShipBody_JQ" …) and the mounts of her guns. To be called again after she
// was given another look. She wears no paint yet.
constexpr glm::vec4 kUnfinishedLight{189 / 255.f, 214 / 255.f, 1, 0.5f};
void SetSuperShipStatus(const ShipController& ship, const List<std::string>& done, glm::vec4 colour);
