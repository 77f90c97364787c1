// What a commander does for the friends near his ship, too.
#include "battle/skills/skill_types.h"
#include "tools/standin/servers/battle/parts/skills.h"

namespace standin {
namespace {
class SharedSkills : public Part {
 public:
  using Part::Part;
  void Call(Ship& ship, SeaSkill& skill);    // all of them
  void Cover(Ship& ship, SeaSkill& skill);   // the weakest one
};
const SkillRows kSharedSkills{{ST_CatelinaSkill, OnPress(&SharedSkills::Call)},
                              {ST_DallowmereBSkill, OnPress(&SharedSkills::Cover)}};
}

void SharedSkills::Call(Ship& ship, SeaSkill& skill) {
  Give(ship, skill, ship);
  for (Ship* mate : mSea.FriendsOf(ship, kNearby)) Give(*mate, skill, ship);
}
void SharedSkills::Cover(Ship& ship, SeaSkill& skill) {
  Give(ship, skill, ship);
  const List<Ship*> mates = mSea.FriendsOf(ship, kNearby);
  const auto weakest = std::ranges::min_element(mates, {}, &Ship::hitPoints);
  if (weakest != mates.end()) Give(**weakest, skill, ship);
}
}
