#include "core/text/typed_text.h"

#include <algorithm>

#include "engine/lang/controls.h"
#include "engine/lang/letters.h"
#include "engine/view/pictograms.h"

static bool IsBlank(char32_t letter) {   // also what is drawn as nothing
  constexpr std::u32string_view kOthers =
      U"\u00a0\u00ad\u034f\u061c\u115f\u1160\u1680\u180e\u202f\u205f\u2800\u3000\u3164\ufeff\uffa0";
  return letter == ' ' || (letter >= 0x2000 && letter <= 0x200f) || (letter >= 0x2060 && letter <= 0x2064) ||
         kOthers.find(letter) != kOthers.npos;
}
static bool AreBlanks(char32_t letter, char32_t next) {
  return IsBlank(letter) && (IsBlank(next) || next == view::kNothingLetter);
}

std::string OnOneLine(std::string_view text, std::size_t most) {
  std::u32string letters = ToLetters(WithoutControls(text));
  letters.erase(std::ranges::unique(letters, AreBlanks).begin(), letters.end());
  return ToBytes(letters.substr(0, most));
}
