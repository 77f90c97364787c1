// Names by number: Pick(type, 1, {"cruiser", "destroyer"}) gives "destroyer" for 2 and nothing for 3.
#pragma once
#include <initializer_list>
#include <string>

#include "engine/lang/localise.h"

inline std::string Pick(int number, int first, std::initializer_list<const char*> names, const char* fallback = "") {
  const bool isListed = number >= first && number < first + int(names.size());
  return isListed ? names.begin()[number - first] : fallback;
}
inline std::string LocaliseAny(const std::string& key) { return key.empty() ? "" : Localise(key); }
