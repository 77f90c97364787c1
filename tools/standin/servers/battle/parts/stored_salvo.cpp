// A skill with charges in place of a clock.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Gives each ship a store of at most three charges for one type of skill. Press spends one, frees
// the skill's own clock, applies the skill and tells the new count; EachSecond refills and tells
// only when Refill reports something. Allows must be asked before Press, which doesn't look at
// whether Spend succeeded.
class StoredSalvo : public Part {
 public:
  using Part::Part;
  void Press(Ship& ship, SeaSkill& skill);
  void TellCharges(Ship& ship, SeaSkill& skill);
  // Skills of other types pass at once, and no store is made for their ships.
  bool Allows(Ship& ship, const SeaSkill& skill) override {
    return skill.Type() != ST_RavensholtSkill || Of(ship).Count() > 0;
  }
  void EachSecond() override;

 private:
  // Makes the store at the first call; later calls return the same one, so spent charges stay
  // spent.
  Charges& Of(const Ship& ship) {
    constexpr std::uint32_t kMost = 3;
    constexpr double kTakes = 12;   // seconds for each
    return mCharges.try_emplace(ship.index, kMost, kTakes).first->second;
  }
  std::map<std::uint32_t, Charges> mCharges;   // by ship
};
const SkillRows kStoredSalvo{{ST_RavensholtSkill, OnPress(&StoredSalvo::Press), AtStart(&StoredSalvo::TellCharges)}};
}

void StoredSalvo::Press(Ship& ship, SeaSkill& skill) {
  Of(ship).Spend(mSea.now);
  // Ready again now: only the charges decide when she may press next.
  skill.ready = mSea.now;
  mBattle.The<Skills>().Apply(ship, skill);
  TellCharges(ship, skill);
}
void StoredSalvo::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_RavensholtSkill, [&](Ship& ship, SeaSkill& skill) {
    if (Of(ship).Refill(mSea.now)) TellCharges(ship, skill);
  });
}
void StoredSalvo::TellCharges(Ship& ship, SeaSkill& skill) {
  const Charges& charges = Of(ship);
  // Takes() is in seconds, the message in milliseconds: 12 becomes 12000.
  Tell(SM_SKILL_IMPULSEENERGY_INFO, {.time = Now(),
                                     .skill_stdid = skill.id,
                                     .unitindex = ship.index,
                                     .cur_beans = charges.Count(),
                                     .max_beans = charges.Most(),
                                     .beans_cd = charges.Wait(mSea.now),
                                     .beans_cd_max = std::uint32_t(charges.Takes() * 1000),
                                     .energy_state = true});
}
}
