// What they ask for.
#include "battle/skills/paired_skills.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/locked_skills.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_SKILL;

static float Now() { return float(gClock.seconds); }
static std::uint32_t IdOf(const SkillBase& skill) { return std::uint32_t(skill.Id()); }

static void FireSwitch(const SkillBase& skill) {   // it remembers which of the two was used
  // A ship without the switch skill is no error: then nothing more is sent.
  if (const auto other = skill.Owner()->ASkillManager().GetSkillByType(ST_ChangeABSkill)) SendToServerSkillFire(*other);
}

namespace {
class MoraleGroupSkill : public PairedSkill {
 protected:
  // The skill itself goes out first and the switch after it. Remote copies send neither.
  void Fire() override {
    if (IsRemote()) return;
    SendToServerSkillFire(*this);
    FireSwitch(*this);
  }
};
class SurpriseAttackSingleSkill : public PairedSkill {
 public:
  SurpriseAttackSingleSkill() : PairedSkill({.fireFirst = true, .askOwner = false}) {}

 protected:
  std::string Hint() const override { return HintAtFoe(*this); }
  // The base compares the chosen id with its own. That id is 0 until SetSkillInfo is called, so
  // the skill waits for the server's choice even with a foe in range.
  bool Allowed() const override { return PairedSkill::Allowed() && IsFoeInRange(*this); }
  void Fire() override {
    const auto target = Owner()->GetTarget();
    if (IsRemote() || !target) return;
    const auto whom = std::uint32_t(target->RemoteIndex);
    // Up to three messages leave for one press: this skill with its target, the second skill under
    // its own id with the same target if the ship has it, and the switch.
    Send(CM_SKILL_ADDBUUF_HPCOMPARE, {Now(), IdOf(*this), whom});
    if (const auto other = Owner()->ASkillManager().GetSkillByType(ST_SurpriseAttackSingleSkill_1))
      Send(CM_SKILL_ADDBUUF_BYPROPO, {Now(), IdOf(*other), whom});
    FireSwitch(*this);
  }
};
}   // namespace

// Marks

bool RallyInfoSkill::Allowed() const { return IsFoeInRange(*this); }
std::string RallyInfoSkill::Hint() const { return HintAtFoe(*this); }
// The old mark goes before the new one is set, so there is at most one. With 3 marked, (5, true)
// clears 3 and marks 5. With false, whichever unit was marked is cleared, whatever the index says,
// and mIndex becomes -1, which the helper skips.
void RallyInfoSkill::SetMark(int index, bool status) {
  const auto show = [](int unit, bool marked) {
    if (const auto ship = unit >= 0 ? Battle().GetShipController(unit) : nullptr) ship->Signs.isRallyPoint = marked;
  };
  show(mIndex, false);
  mIndex = status ? index : -1;
  show(mIndex, true);
}
void RallyInfoSkill::Fire() {
  const auto target = Owner()->GetTarget();
  if (IsRemote() || !target) return;
  // A press on the marked ship takes the mark off: with mIndex 5 and target 5 this is false. It
  // must be worked out before SetMark, which changes mIndex, and the server is sent the same
  // value.
  const bool marks = target->RemoteIndex != mIndex;
  SetMark(target->RemoteIndex, marks);
  Send(CM_SKILL_RALLY_FIRE, {Now(), IdOf(*this), std::uint32_t(target->RemoteIndex), marks});
}

const SkillKind kMorale{ST_MoraleGroupSkill, &NewSkill<MoraleGroupSkill>},
    kSurprise{ST_SurpriseAttackSingleSkill, &NewSkill<SurpriseAttackSingleSkill>},
    kRally{ST_RallyInfoSkill, &NewSkill<RallyInfoSkill>};
