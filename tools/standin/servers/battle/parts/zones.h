// Circles on the sea where friends are helped, or enemies burn.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace standin {
constexpr std::uint32_t kFalls = 2500;   // ms that things take down from an aircraft

struct Zone {
  std::uint32_t falls = kFalls;   // ms until it is there
  float lasts = 15;               // seconds, from then on
  std::uint32_t by = 0;
  glm::vec2 centre{0};
  float radius = 10;
  SeaSkill buff{.id = kRepair};
  bool helps = true;
  std::function<void(std::uint32_t unit)> end;   // tells that it is gone; may be none
};

class Zones : public Part {
 public:
  using Part::Part;
  std::uint32_t Add(Zone zone);   // its unit
  void EachSecond() override;
  void TellState(const SeaCaptain& captain) override;

 private:
  std::map<std::uint32_t, std::pair<double, Zone>> mZones;   // by unit, with the time when it is there
  List<std::function<void()>> mEnds;                         // told already
  std::uint32_t mNext = 9500;
};
}
