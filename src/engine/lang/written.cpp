// Keeps brackets from being read as marks.
#include "engine/lang/written.h"

// Puts kNoMark behind each "[" and takes it out again.
std::string AsWritten(std::string_view text) {
  std::string written;
  for (const char letter : text) {
    written += letter;
    if (letter == '[') written += kNoMark;
  }
  return written;
}

std::string WithoutNoMarks(std::string_view written) {
  std::string text(written);
  // The position stays after erasing, so a kNoMark that moves up is found, too.
  for (std::size_t at = 0; (at = text.find(kNoMark, at)) != text.npos;) text.erase(at, kNoMark.size());
  return text;
}
