// Those whom nobody plays have names and words that the client who asks can read.
#pragma once
#include <string>

namespace standin {
inline bool gAsksInEnglish = false;   // else in Chinese; by the client's login, under the servers' lock

inline std::string Spoken(const std::string& words) {   // "Chinese|English", or what both read
  const std::size_t bar = words.find('|');
  if (bar == words.npos) return words;
  return gAsksInEnglish ? words.substr(bar + 1) : words.substr(0, bar);
}
// Of what scenarios say: each "$(Chinese|English)" in it
inline std::string SpokenWithin(std::string text) {
  for (std::size_t start; (start = text.find("$(")) != text.npos;) {
    const std::size_t end = text.find(')', start);
    if (end == text.npos) break;
    text.replace(start, end + 1 - start, Spoken(text.substr(start + 2, end - start - 2)));
  }
  return text;
}
}
