#include "core/text/typed_text.h"

#include "engine/lang/controls.h"
#include "engine/lang/letters.h"

std::string OnOneLine(std::string_view text, std::size_t most) {
  return ToBytes(ToLetters(WithoutControls(text)).substr(0, most));
}
