// Reserve Buoyancy: a third of the damage is stored, and a press gives it back bit by bit.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;
using PROTO_ARENA_LOGIC::SM_SKILL_USE_STATE;

namespace standin {
namespace {
// A Reserve is closed and fills by OnHarm, or is open and drains by EachSecond; eachSecond above 0
// marks it as open. Open fixes the rate, and Close, by the captain or when it runs dry, starts the
// skill's wait.
class Reserves : public Part {
 public:
  using Part::Part;
  void OnHarm(Blow& blow) override;
  bool Allows(Ship& ship, const SeaSkill& skill) override;
  void Open(Ship& ship, SeaSkill& skill);
  // The form that kReserveWords needs: the message itself says nothing that is used, so it goes on
  // to the private one.
  void Close(Ship& ship, SeaSkill& skill, const TCM_SKILL_BLOOD_GROOVE_CANCAL&) { Close(ship, skill); }
  void TellStored(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  struct Reserve {
    float stored = 0, eachSecond = 0;   // hit points; 0: it is closed
  };
  void Close(Ship& ship, SeaSkill& skill);
  std::map<std::uint32_t, Reserve> mReserves;   // by ship
};
const SkillRows kReserves{{ST_ReserveHPSkill, OnPress(&Reserves::Open), AtStart(&Reserves::TellStored)}};
const SkillWords kReserveWords{{CM_SKILL_BLOOD_GROOVE_CANCAL, &Reserves::Close}};
}

void Reserves::TellStored(Ship& ship, SeaSkill& skill) {
  const Reserve& reserve = mReserves[ship.index];
  Tell(SM_SKILL_UPDATE_BLOOD_GROOVE_INFO, {.time = Now(),
                                           .skill_stdid = skill.id,
                                           .unitindex = ship.index,
                                           .blood_max = std::uint32_t(skill.Figure()),
                                           .blood_value = std::uint32_t(reserve.stored)});
  Tell(SM_SKILL_BLOOD_GROOVE_INFO,
       {.time = Now(), .skill_stdid = skill.id, .unitindex = ship.index, .skill_state = reserve.eachSecond > 0});
}

void Reserves::OnHarm(Blow& blow) {
  constexpr float kStored = 1 / 3.f;
  // Only a closed reserve takes its share, so an open one can't refill. A blow of 3000 stores
  // 1000, up to the skill's figure; the blow itself isn't lessened here.
  for (const SeaSkill& skill : mBattle.The<Skills>().Of(blow.victim))
    if (Reserve& reserve = mReserves[blow.victim.index]; skill.Type() == ST_ReserveHPSkill && !reserve.eachSecond)
      reserve.stored = std::min(reserve.stored + blow.damage * kStored, skill.Figure());
}

bool Reserves::Allows(Ship& ship, const SeaSkill& skill) {
  // The same limit of one hit point at which EachSecond closes it, so a press can't open an empty
  // reserve.
  return skill.Type() != ST_ReserveHPSkill || mReserves[ship.index].stored >= 1;
}
void Reserves::Open(Ship& ship, SeaSkill& skill) {
  constexpr float kLasts = 10;
  Reserve& reserve = mReserves[ship.index];
  // Fixed at the press: 5000 stored give 500 a second for ten seconds.
  reserve.eachSecond = reserve.stored / kLasts;
  TellStored(ship, skill);
}
void Reserves::Close(Ship& ship, SeaSkill& skill) {   // its clock begins now
  // Zeroes the rate and looks at the old one. A cancel of a closed reserve ends here and so can't
  // restart the clock.
  if (!std::exchange(mReserves[ship.index].eachSecond, 0)) return;
  skill.ready = mSea.now + skill.Takes();
  Tell(SM_SKILL_USE_STATE, {.UnitIndex = ship.index, .SkillId = skill.id});
  TellStored(ship, skill);
}

void Reserves::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_ReserveHPSkill, [&](Ship& ship, SeaSkill& skill) {
    Reserve& reserve = mReserves[ship.index];
    // OnHarm sends nothing, so this is how the captain sees his store grow.
    if (!reserve.eachSecond) return TellStored(ship, skill);
    // Mend is given a share and not points: 500 of 50000 is 0.01.
    mBattle.Mend(ship, reserve.eachSecond / ship.figures.hitPoints);
    reserve.stored = std::max(reserve.stored - reserve.eachSecond, 0.f);
    // Less than a point, such as what rounding leaves, counts as empty. Both branches tell the new
    // state.
    reserve.stored < 1 ? Close(ship, skill) : TellStored(ship, skill);
  });
}
}
