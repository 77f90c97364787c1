// Colours by name.
#pragma once
#include <cstdint>
#include <map>
#include <string_view>

#include "engine/view/shape.h"

namespace view {

struct Tone {   // 0xRRGGBB at the top and at the bottom
  std::uint32_t top = 0, bottom = 0;
  constexpr Tone(std::uint32_t both) : top(both), bottom(both) {}
  constexpr Tone(std::uint32_t top, std::uint32_t bottom) : top(top), bottom(bottom) {}
};
using Tones = std::map<std::string_view, Tone>;
bool HasTone(std::string_view name);            // one that every picture knows
const Tone& ToneNamed(std::string_view name);   // throws where there is none
vec3 Rgb(std::uint32_t colour);                 // 0xRRGGBB
vec3 Mean(const Tone& tone);

}
