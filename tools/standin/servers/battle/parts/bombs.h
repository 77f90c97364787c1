// What comes down on a strip of sea after a while, and harms the enemies below.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace standin {
struct Strip {
  std::uint32_t by = 0;
  glm::vec2 centre{0}, half{0};   // units, across and along
  float heading = 0;
  float damage = 0;     // to each enemy below, in hit points
  int kind = kBomber;   // of weapon, by which reports count it
};

class Bombs : public Part {
 public:
  using Part::Part;
  void Drop(const Strip& strip, double seconds);   // until then
  void Step(float) override;

 private:
  List<std::pair<double, Strip>> mFalling;   // with the time when they are down
};
}
