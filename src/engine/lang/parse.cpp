// Cutting texts up.
#include "engine/lang/parse.h"

// Cuts and rebuilds texts around each match, from left to right. An empty separator or search text
// matches nothing, so the text stays whole; without that check the loops would never end.
List<std::string> Split(std::string_view text, std::string_view separator) {
  List<std::string> parts;
  for (std::size_t start = 0;;) {
    const std::size_t end = separator.empty() ? text.npos : text.find(separator, start);
    parts.emplace_back(text.substr(start, end == text.npos ? end : end - start));
    if (end == text.npos) return parts;
    start = end + separator.size();
  }
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to) {
  std::string result;
  for (std::size_t start = 0;;) {
    const std::size_t found = from.empty() ? text.npos : text.find(from, start);
    result += text.substr(start, found == text.npos ? found : found - start);
    if (found == text.npos) return result;
    result += to;
    // Goes on behind the match in the source, so inserted text isn't searched: "aaa" with "aa"
    // made "a" gives "aa".
    start = found + from.size();
  }
}
