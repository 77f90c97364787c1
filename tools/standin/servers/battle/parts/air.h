// Submarines use up their air below; without any they come up.
#pragma once
#include "tools/standin/servers/battle/part.h"

namespace standin {
class Air : public Part {
 public:
  using Part::Part;
  bool IsFull(const Ship& ship) { return mUsed[ship.index] <= 0; }
  void Fill(Ship& ship, float seconds);
  void FillShare(Ship& ship, float share);   // of all that she can have
  void EachSecond() override;
  void OnRaised(Ship& ship) override { mUsed.erase(ship.index); }

 private:
  void TellLeft(const Ship& ship);
  std::map<std::uint32_t, float> mUsed;   // seconds, by ship
};
}
