// What a texture's path leads to: a poster, a ship, a sea, somebody's portrait, an icon.
#pragma once
#include <optional>

#include "art/ships.h"
#include "engine/widgets/picture.h"

void DrawNamedTexture(view::Canvas& canvas, const view::Rect& place, const Texture& texture);
// How the ship of a picture looks, by the picture's name; the game knows. None: by her number.
inline std::optional<view::ShipSpec> (*gShipLook)(const std::string& name) = nullptr;
