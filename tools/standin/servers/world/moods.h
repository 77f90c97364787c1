// What a scenario can order of a single feature, or who types it, as `store refused`; a table beside that feature:
//   const Moods kStore{{"store", [](Room& anyone, const std::string& text) { … }}};
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
using MoodCall = void (*)(Room& anyone, const std::string& text);
std::map<std::string, MoodCall>& AllMoods();   // by their first word
struct Moods {
  Moods(std::initializer_list<std::pair<const std::string, MoodCall>> moods) { AllMoods().insert(moods); }
};
}
