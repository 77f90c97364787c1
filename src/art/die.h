// A die that rolls.
#pragma once
#include <string_view>

#include "engine/view/canvas.h"

namespace view {

bool HasDie(std::string_view name);   // "dice1" to "dice6", or "dice"
Image DrawDie(std::string_view name, int edge);

// It tumbles while `roll` goes from 0 to 1, then shows its face.
Image DrawDie(int edge, int face, float roll = 1);
void DrawDie(Canvas& canvas, const Rect& rect, int face, float roll = 1);

}
