// Puts commas between digits.
#include "engine/lang/figures.h"

#include <string_view>
#include <utility>

static bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

std::string InFours(std::string digits) {
  const std::size_t first = digits.starts_with('-');
  if (digits.find_first_not_of("0123456789", first) != digits.npos) return digits;
  for (std::size_t i = digits.size(); i > first + 4;) digits.insert(i -= 4, ",");
  return digits;
}

// The next letter outside of marks such as "[ff0000]", from there on or before it; 0: none.
static char Beside(const std::string& text, std::size_t at, int step) {
  for (bool isMark = false; at < text.size(); at += std::size_t(step)) {
    if (text[at] == '[' || text[at] == ']')
      isMark = !isMark;
    else if (!isMark && text[at] != ' ')
      return text[at];
  }
  return 0;
}

std::string WithFiguresInFours(const std::string& text) {
  std::string shown;
  for (std::size_t start = 0; start < text.size();) {
    const std::size_t mark = text[start] == '[' ? text.find(']', start) : start;
    if (mark == text.npos) return shown + text.substr(start);
    std::size_t end = mark;
    while (end < text.size() && IsDigit(text[end])) ++end;
    if (mark > start || end == start) {
      shown += text.substr(start, mark + 1 - start), start = mark + 1;
      continue;
    }
    const char before = Beside(text, start - 1, -1), after = Beside(text, end, 1);
    const bool isFigure = before == '/' || before == '+' || before == 'x' || after == '/';
    shown += isFigure ? InFours(text.substr(start, end - start)) : text.substr(start, end - start);
    start = end;
  }
  return shown;
}
