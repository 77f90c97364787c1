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
}
