// Circles on the sea where friends are helped, or enemies burn.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace standin {
constexpr std::uint32_t kFalls = 2500;   // ms that things take down from an aircraft

struct Zone {
  float lasts = 15;   // seconds, once it is there
  std::uint32_t by = 0;
  glm::vec2 centre{0};
  float radius = 10;
  std::uint32_t buff = kRepair;
  bool helps = true;
  std::function<void(std::uint32_t unit)> end;   // tells that it is gone; may be none
};

class Zones : public Part {
 public:
  using Part::Part;
  std::uint32_t Add(Zone zone);   // its unit
  void EachSecond() override;

 private:
  std::map<std::uint32_t, std::pair<double, Zone>> mZones;   // by unit, with the time when it is there
  std::uint32_t mNext = 9500;
};
}
