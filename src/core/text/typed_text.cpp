/*
 * Makes typed text fit for one line: WithoutControls runs first, then repeated blanks go, and the
 * cut to `most` comes last, so dropped letters don't count.
 */
#include "core/text/typed_text.h"

#include <algorithm>

#include "engine/lang/controls.h"
#include "engine/lang/letters.h"
#include "engine/view/pictograms.h"

// `letter` is the one that stays: a kNothingLetter goes only after a blank.
static bool AreBlanks(char32_t letter, char32_t next) {
  return IsBlank(letter) && (IsBlank(next) || next == view::kNothingLetter);
}

std::string OnOneLine(std::string_view text, std::size_t most) {
  std::u32string letters = ToLetters(WithoutControls(text));
  letters.erase(std::ranges::unique(letters, AreBlanks).begin(), letters.end());
  return ToBytes(letters.substr(0, most));
}
