/*
 * Sorts letters by code point: WithoutControls turns the bytes into 32-bit letters, swaps unwanted
 * ones for blanks and writes bytes again, while IsBlank answers for single letters.
 */
#include "engine/lang/controls.h"

#include <algorithm>

#include "engine/lang/letters.h"

static bool IsControl(char32_t letter) {
  return letter < 32 || (letter >= 127 && letter < 160) || (letter >= 0x2028 && letter <= 0x202e) ||
         (letter >= 0x2066 && letter <= 0x2069);
}

// Tab and line end are not among them; those are controls.
bool IsBlank(char32_t letter) {
  constexpr std::u32string_view kOthers =
      U"\u00a0\u00ad\u034f\u061c\u115f\u1160\u1680\u180e\u202f\u205f\u2800\u3000\u3164\ufeff\uffa0";
  return letter == ' ' || (letter >= 0x2000 && letter <= 0x200f) || (letter >= 0x2060 && letter <= 0x2064) ||
         kOthers.find(letter) != kOthers.npos;
}

// With a line feed in but, line ends stay and tabs still go.
std::string WithoutControls(std::string_view text, std::u32string_view but) {
  std::u32string letters = ToLetters(text);
  const auto isUnwanted = [&](char32_t letter) { return IsControl(letter) && but.find(letter) == but.npos; };
  std::ranges::replace_if(letters, isUnwanted, U' ');
  return ToBytes(letters);
}
