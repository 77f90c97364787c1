// Gives each icon a letter of the private plane, in the order in which they are asked for.
#include "engine/view/pictograms.h"

#include <deque>

namespace view {
constexpr char32_t kFirst = 0xF0000;

static std::deque<std::string>& Icons() {   // names stay where they are
  static std::deque<std::string> icons;
  return icons;
}
std::string Pictogram(const std::string& icon) {
  std::deque<std::string>& icons = Icons();
  std::size_t at = 0;
  while (at < icons.size() && icons[at] != icon) ++at;
  if (at == icons.size()) icons.push_back(icon);
  const char32_t letter = kFirst + char32_t(at);
  return {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 63)), char(0x80 | (letter >> 6 & 63)),
          char(0x80 | (letter & 63))};
}
const std::string* PictogramOf(char32_t letter) {
  const bool isOne = letter >= kFirst && letter < kFirst + Icons().size();
  return isOne ? &Icons()[letter - kFirst] : nullptr;
}
}
