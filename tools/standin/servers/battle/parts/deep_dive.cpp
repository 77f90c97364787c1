// Below crush depth no torpedo, charge or mine reaches a submarine, and her air lasts half as long.
#include "battle/control/fight_flags.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// The flag kSuperDeepDiving carries the protection. Dive sets it together with the buff, OnHarm
// reads it, and OnBuffOver clears it.
class DeepDive : public Part {
 public:
  using Part::Part;
  void Dive(Ship& ship, SeaSkill& skill);
  void TellAir(Ship& ship, SeaSkill& skill);
  void OnHarm(Blow& blow) override;
  void OnBuffOver(Ship& ship, std::uint32_t buff) override;
  void EachSecond() override;
};
const SkillRows kDeepDive{{ST_DeepDivingSkil, OnPress(&DeepDive::Dive), AtStart(&DeepDive::TellAir)}};
}

void DeepDive::TellAir(Ship& ship, SeaSkill& skill) {
  constexpr std::uint32_t kNeeds = 5;   // seconds of air
  Tell(SM_SKILL_DEPTHDIVE, {.time = Now(), .skill_stdid = skill.id, .unitindex = ship.index, .param = kNeeds});
}
void DeepDive::Dive(Ship& ship, SeaSkill& skill) {
  Give(ship, skill, ship);
  mBattle.SetFlag(ship, kSuperDeepDiving, true);
}
void DeepDive::OnHarm(Blow& blow) {
  const bool isFromAbove =
      blow.kind == kTorpedo || blow.kind == kTorpedoPlane || blow.kind == kMine || blow.kind == kBomber;
  // Only the damage becomes zero, and only for these four kinds; a blow of another kind keeps its
  // full damage.
  if (isFromAbove && blow.victim.flags.contains(kSuperDeepDiving)) blow.damage = 0;
}
void DeepDive::OnBuffOver(Ship& ship, std::uint32_t buff) {
  // Just the id of the buff is known here, so a bare SeaSkill is made of it to ask for its type.
  // Other buffs leave the flag alone.
  if (SeaSkill{.id = buff}.Type() == ST_DeepDivingSkil) mBattle.SetFlag(ship, kSuperDeepDiving, false);
}
void DeepDive::EachSecond() {   // who comes up gives it up
  mBattle.The<Skills>().ForEach(ST_DeepDivingSkil, [&](Ship& ship, SeaSkill& skill) {
    // Without the buff there is nothing to take, so ships that never pressed the skill are passed
    // over.
    if (!ship.isDived && ship.buffs.contains(skill.id)) mBattle.Take(ship, {skill.id});
  });
}
}
