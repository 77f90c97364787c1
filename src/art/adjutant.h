// The player's adjutant: half figure of the officer who guides newcomers.
#pragma once
#include <string_view>

#include "engine/view/image.h"

namespace view {

// guide_calm, guide_smile, guide_alert and guide_cheer, each also with "_blinks" or "_speaks" behind it. On a clear
// ground, cut off by the lower edge. guide_armourer_smile is a colleague of hers in the home port; the others are there
// as shipwright, merchant, quartermaster, instructor, navigator, chemist and harbourmaster.
bool HasAdjutant(std::string_view name);
Image DrawAdjutant(std::string_view name, int edge);

}
