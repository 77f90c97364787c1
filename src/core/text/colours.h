// Colours of texts, as the game's code and data write them.
#pragma once
#include <string>
#include <string_view>

#include "engine/widgets/widget.h"

constexpr Colour4 ColourOf(int red, int green, int blue, int alpha = 255) {   // 0 to 255
  return {red / 255.f, green / 255.f, blue / 255.f, alpha / 255.f};
}

// A text in the colour of what is enough, met or gained, or else of what lacks or is lost.
inline std::string Marked(bool isGood, const std::string& text) {
  return (isGood ? "[00ff00]" : "[ff0000]") + text + "[-]";
}

namespace GameUtil {
inline constexpr Colour4 SouColor = ColourOf(149, 170, 190), NowColor = ColourOf(134, 243, 239);   // of filter tabs
inline constexpr Colour4 BourseSearchYellowColor = ColourOf(255, 213, 122),
                         BourseSearchNormalColor = ColourOf(171, 218, 240);
Colour4 StringToColor(std::string_view str,
                      char param);   // "255,128,0", and the alpha if there is a fourth part; else white
}
