// Small pictures by name, painted at the size at which they are shown: drawings, people, animals, places.
#pragma once
#include <string_view>

#include "engine/view/image.h"

namespace view {

// A drawing's name may tell more: chest:violet has another colour, chest.timer carries a mark, which is an icon, too;
// a + or - at the end adds an arrow up or down, and _grey takes the colours away. See art/drawing.h.
bool HasIcon(std::string_view name);
Image DrawIcon(std::string_view name, int edge);   // a name without a picture gives a badge, always the same

}
