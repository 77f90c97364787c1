// Who may ram: the other ship alone takes harm.
#include "battle/control/fight_flags.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// The client learns at the start that its ship may ram, and then reports each ram by
// CM_SKILL_CRASH. OnRam checks the report against the places of the ships here before it does
// harm.
class Ramming : public Part {
 public:
  using Part::Part;
  void TellRam(Ship& ship, SeaSkill&) {
    Tell(SM_PROP_CHANGE, {.UnitIndex = ship.index, .flags = {TFightFlag{.id = kRam, .value = true}}});
  }
  void Begin() override {   // her bow is stronger, too
    mBattle.The<Skills>().ForEach(ST_BullCrashSkill, [&](Ship& ship, SeaSkill& skill) { mBattle.Change(ship, skill); });
  }
  void OnRam(Ship& ship, SeaSkill& skill, const TCM_SKILL_CRASH& ram);

 private:
  // The key is the rammer and then the victim, so she may strike another ship at once.
  std::map<std::pair<std::uint32_t, std::uint32_t>, double> mNext;   // when she may strike the same one again
};
const SkillRows kRamming{{ST_BullCrashSkill, OnPress(), AtStart(&Ramming::TellRam)}};
const SkillWords kRamWords{{CM_SKILL_CRASH, &Ramming::OnRam}};
}

void Ramming::OnRam(Ship& ship, SeaSkill& skill, const TCM_SKILL_CRASH& ram) {
  constexpr double kAgain = 5;   // seconds
  constexpr float kLate = 15;    // units that they may have sailed since
  Ship* victim = mBattle.AfloatShip(std::uint32_t(ram.dest_index));
  if (!victim || victim->camp == ship.camp) return;
  // Half of both lengths is the distance of two ships bow to bow: for 20 and 30 that is 25, and 40
  // with the allowance.
  const float reach = (ship.figures.length + victim->figures.length) / 2 + kLate;
  // A new pair starts at 0, so its first ram has no wait. A ram out of reach doesn't start one
  // either.
  double& next = mNext[{ship.index, victim->index}];
  if (mSea.now < next || glm::distance(ship.place, victim->place) > reach) return;
  next = mSea.now + kAgain;
  Tell(SM_SKILL_CRASH,
       {.time = Now(), .skill_stdid = skill.id, .source_index = ship.index, .dest_index = victim->index});
  // Value(1) is a percentage of the victim's hit points by her figures: 10 of 50000 makes 5000. No
  // harm is dealt to the rammer here.
  mBattle.Harm({*victim, &ship, skill.Value(1) / 100 * victim->figures.hitPoints, kMissile});
}
}
