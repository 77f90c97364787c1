// Key art for all that announces something: events, draws, passes, gifts, shops, modes of battle, waits.
#pragma once
#include <string_view>

#include "art/ships.h"
#include "engine/view/canvas.h"

namespace view {

bool HasPoster(std::string_view name);   // a line in poster_kit.cpp
Rect PosterRoom(vec2 size);              // where a poster of this size is calm, for texts
// Any size from banners of 3:1 to tall cards. `hero` takes the place of the poster's own ship.
PictureId PosterPicture(const std::string& name, ivec2 size, const ShipSpec* hero = nullptr);
// The picture, its title in large letters, and a line on a ribbon below.
void DrawPoster(Canvas& canvas, const Rect& rect, const std::string& name, const std::string& title,
                const std::string& line = {}, float radius = 0, const ShipSpec* hero = nullptr);

}
