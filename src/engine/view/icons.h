// The icon kit: small vector drawings by name, rasterised at the size at which they are shown.
#pragma once
#include <string_view>

#include "engine/view/image.h"

namespace view {

bool HasIcon(std::string_view name);
// `edge` pixels wide and high. A trailing '+' or '-' adds an arrow up or down. A name without a drawing gives a badge
// in a colour of its own, always the same.
Image DrawIcon(std::string_view name, int edge);

}
