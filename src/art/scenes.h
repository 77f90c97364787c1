// Scenes of the small games, and what moves in them.
#pragma once
#include <string_view>

#include "engine/view/canvas.h"

namespace view {

// Holds an icon at `at`: there it stands, hangs or turns. `size` is the edge of its whole picture; each size is painted
// anew, so let things grow by Canvas::Push.
void DrawProp(Canvas& canvas, vec2 at, float size, const std::string& name, float turn = 0, float alpha = 1);

bool HasScenery(std::string_view name);   // see scenery_kit.cpp
Image DrawScenery(std::string_view name, ivec2 size);
void DrawScenery(Canvas& canvas, const Rect& rect, const std::string& name);   // wide ones show more at the sides

}
