// Captains whose commander brings both of their skill teams: one of them is open at a time.
#pragma once
#include "tools/standin/servers/battle/parts/skills.h"

namespace standin {
bool ChangesSets(const SeaSkill& skill);

class SkillSets : public Part {
 public:
  using Part::Part;
  void Change(Ship& ship, SeaSkill& by);   // to the other one
  void TellOpen(Ship& ship, SeaSkill& by);
  void Attack(Ship& ship, SeaSkill& skill) {
    mBattle.The<Skills>().Apply(ship, skill);
    Change(ship, skill);
  }
  bool Allows(Ship& ship, const SeaSkill& skill) override;

 private:
  struct Sets {
    List<int> teams;   // StdSkill.skill_team, the chosen one first; fewer than two: he has no other
    std::size_t open = 0;
  };
  Sets& Of(const Ship& ship);
  List<std::uint32_t> SkillsOf(const Ship& ship, int team);
  std::map<std::uint32_t, Sets> mSets;   // by ship
};
}
