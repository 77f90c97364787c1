// Skills that a ship gets for one use: offered by luck, taken from an enemy.
#pragma once
#include "tools/standin/servers/battle/parts/skills.h"

namespace standin {
class LentSkills : public Part {
 public:
  using Part::Part;
  static constexpr double kLent = 40;   // seconds, unless it is used before
  enum Tells { kTells, kIsTold };       // that she has it: by the part itself, or by whoever lends it
  void Lend(Ship& ship, SeaSkill skill, Tells tells = kTells);
  void EachSecond() override;
  void OnSunk(Ship& victim, Ship*) override;

 private:
  struct Loan {
    std::uint32_t ship = 0, skill = 0;
    double until = 0;
  };
  void End(const Loan& loan);
  List<Loan> mLoans;
};
}
