// Reads colours.
#include "core/text/colours.h"

#include "engine/lang/parse.h"

// Splits the text at the separator and builds a colour from the parts; with fewer than three it
// returns the default Colour4, and a missing alpha is 255.
Colour4 GameUtil::StringToColor(std::string_view text, char separator) {
  const List<std::string> parts = Split(text, {&separator, 1});
  if (parts.size() < 3) return {};
  const auto part = [&](std::size_t i) { return i < parts.size() ? int(ParseOrZero<unsigned>(parts[i])) : 255; };
  return ColourOf(part(0), part(1), part(2), part(3));
}
