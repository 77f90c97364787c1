// Between UTF-8 and single letters.
#include "engine/lang/letters.h"

// Decodes UTF-8 into code points and encodes them again. NextLetter reads one letter and moves the
// position past it, which ToLetters repeats up to the end; the position must lie inside the text
// at the call. ToBytes picks one to four bytes by the size of the code.
char32_t NextLetter(std::string_view text, std::size_t& at) {
  const auto lead = static_cast<unsigned char>(text[at++]);
  if (lead < 0x80) return lead;
  const int more = lead < 0xc2 ? 0 : lead < 0xe0 ? 1 : lead < 0xf0 ? 2 : lead < 0xf5 ? 3 : 0;
  // Keeps the lead's own bits: C3 A9 gives 3, then 3 << 6 | 0x29, which is U+00E9.
  char32_t code = lead & (0x3f >> more);
  for (int i = 0; i < more; ++i) {
    // The byte that breaks a sequence is not consumed, so it begins the next letter.
    if (at >= text.size() || (text[at] & 0xc0) != 0x80) return 0xfffd;
    code = code << 6 | (text[at++] & 0x3f);
  }
  return more ? code : 0xfffd;
}

std::u32string ToLetters(std::string_view text) {
  std::u32string letters;
  for (std::size_t at = 0; at < text.size();) letters += NextLetter(text, at);
  return letters;
}

std::string ToBytes(std::u32string_view letters) {
  std::string bytes;
  for (const char32_t letter : letters) {
    if (letter < 0x80)
      bytes += char(letter);
    else if (letter < 0x800)
      bytes += {char(0xc0 | letter >> 6), char(0x80 | (letter & 63))};
    else if (letter < 0x10000)
      bytes += {char(0xe0 | letter >> 12), char(0x80 | (letter >> 6 & 63)), char(0x80 | (letter & 63))};
    else
      bytes += {char(0xf0 | letter >> 18), char(0x80 | (letter >> 12 & 63)), char(0x80 | (letter >> 6 & 63)),
                char(0x80 | (letter & 63))};
  }
  return bytes;
}
