// Whoever is near a dreaded ship hits less hard.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Nothing is remembered here: who is afraid is worked out afresh for each blow, from where the
// ships are at that moment.
class Dread : public Part {
 public:
  using Part::Part;
  void ShowCircle(Ship& ship, SeaSkill& skill);
  void OnHarm(Blow& blow) override;
};
const SkillRows kDread{{ST_CircleSkill, OnPress(), AtStart(&Dread::ShowCircle)}};
}

void Dread::ShowCircle(Ship& ship, SeaSkill& skill) {
  // The circle shown has the same radius, kNearby, that OnHarm measures with; the message wants it
  // in hundredths of a unit.
  constexpr std::uint32_t kOfDread = 9;   // StdBattleCircleEffects
  Tell(SM_SKILL_BUFF_EFFECTS_CIRCLE, {.time = Now(),
                                      .skill_stdid = skill.id,
                                      .unitindex = ship.index,
                                      .Circles = {TBuffEffectsCircle{.circle_type = kOfDread,
                                                                     .radii = std::uint32_t(kNearby * 100),
                                                                     .is_show = true,
                                                                     .is_distinguish_camp = true}}});
}
void Dread::OnHarm(Blow& blow) {
  constexpr float kLess = 0.1f;
  const Ship* by = blow.by;
  // A blow that nobody struck has no place to measure from and stays as it is.
  if (!by) return;
  // A yes or no, not a count: two dreaded ships nearby still turn 1000 into 900, not 810.
  bool isAfraid = false;
  mBattle.The<Skills>().ForEach(ST_CircleSkill, [&](Ship& ship, SeaSkill&) {
    // What counts is how near the striking ship is to an enemy with this skill, whoever the victim
    // may be.
    isAfraid |= ship.camp != by->camp && glm::distance(ship.place, by->place) < kNearby;
  });
  if (isAfraid) blow.damage *= 1 - kLess;
}
}
