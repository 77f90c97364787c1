// Posters with ships take half a second each, so finished ones are kept in the player's folder for the next start.
#pragma once
#include <string>

#include "engine/view/pictures.h"

namespace view {

PictureSource Kept(const std::string& name, PictureSource poster);

}
