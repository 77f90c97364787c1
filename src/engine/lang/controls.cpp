#include "engine/lang/controls.h"

#include <algorithm>

#include "engine/lang/letters.h"

static bool IsControl(char32_t letter) {
  return letter < 32 || (letter >= 127 && letter < 160) || (letter >= 0x2028 && letter <= 0x202e) ||
         (letter >= 0x2066 && letter <= 0x2069);
}

std::string WithoutControls(std::string_view text, std::u32string_view but) {
  std::u32string letters = ToLetters(text);
  const auto isUnwanted = [&](char32_t letter) { return IsControl(letter) && but.find(letter) == but.npos; };
  std::ranges::replace_if(letters, isUnwanted, U' ');
  return ToBytes(letters);
}
