// Missiles of ships' launchers. Each launch empties a cell; the last one sends the launcher back to be loaded.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace standin {
class Missiles : public Part {
 public:
  using Part::Part;
  // Also without a target: then it comes down where it was aimed.
  void Launch(Ship& ship, const Weapon& weapon, const ShellInfo& missile, int target);
  void Show(const SeaCaptain& captain) override;
  void LaunchAtWill(Ship& ship);   // the computer's: one after the other, while their target lies abeam

 private:
  std::map<std::pair<std::uint32_t, int>, int> mSpent;   // cells, by ship and slot
  std::uint32_t mLaunched = 0;
};
}
