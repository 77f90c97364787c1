// A zone of the sea that both sides fight over: it falls to the side that is alone in it for long enough.
#pragma once
#include <set>

#include <glm/glm.hpp>

namespace standin {
struct FlagZone {
  static constexpr float kRange = 45, kTime = 12;   // units; seconds
  const char* name;
  glm::vec2 centre;
  int owner = 0;              // a camp, 0: nobody's yet
  int taker = 0;              // who is about to take it; 0: nobody
  float taken = 0;            // seconds
  bool isContested = false;   // time stands still
  float time = kTime;         // that a side must be alone in it
  int stages = 0;             // each takes its time; 0: it falls at once and may be taken back
  int stage = 0;              // that have fallen

  // `camps`: whose ships are in it. True: it has a new owner.
  bool Pass(const std::set<int>& camps, float seconds) {
    isContested = camps.size() > 1;
    if (isContested) return false;
    const int camp = camps.empty() || *camps.begin() == owner ? 0 : *camps.begin();
    taken = camp && camp == taker ? taken + seconds : 0;
    taker = camp;
    if (taken < time) return false;
    taken = 0;
    if (stages && ++stage < stages) return false;
    owner = taker;
    taker = 0;
    return true;
  }
};
}
