// What the server is asked for, and what flies then.
#include "battle/skills/pulse_skills.h"

#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/lobs.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Only a player's ship has this display. For other owners the cast gives null and nothing is
// drawn.
static void ShowCircle(const SkillBase& skill, bool show, float radii) {
  if (const auto ship = dynamic_cast<PlayerShipController*>(skill.OwnerShip().Get()))
    ship->GetHeadFollow().ShowTargetCircle(show, Across(radii), kAimGreen);
}
// With 8 seconds since 100 it gives 5 at 103 and 0 from 108 on. The difference is taken in double
// and only then made a float, so a clock that has run for long costs no precision.
static float Left(float seconds, double since) { return std::max(seconds - float(gClock.seconds - since), 0.f); }
static ShellInfo ShellOf(const ShipController& ship) {
  return {.StartPosition = GameUtil::ToServerSkillVec3(ship.GetPosition()),
          .AttackPosition = GameUtil::ToServerSkillVec3(ship.GetFireTargetPos(false))};
}

// Pulses

static PulseMode ModeOf(const TSM_SKILL_EMP_INFO& info) {
  // Only state 1 means on; other values count as off.
  return {info.skill_state == 1, info.shell_max, info.shell_count, info.radii};
}
bool EMPActiveSkill::Allowed() const { return !OwnerShip()->IsHangMu() && !OwnerShip()->IsQianTing(); }
float EMPActiveSkill::EffectTime() const { return Left(mSeconds, mSince); }
void EMPActiveSkill::SetSkillInfo(const TSM_SKILL_EMP_INFO& info) {
  // This compares the news with the old mode, so it must stand before mMode is overwritten.
  const bool begins = info.skill_state == 1 && !mMode.isOn;   // further news don't prolong it
  mMode = ModeOf(info);
  ShowCircle(*this, mMode.isOn, mMode.radii);
  // News during a running time update the counts and the circle but leave the clock alone. It
  // starts again when the mode has just come on, or when the old time is used up: an effect_time
  // of 6000 then gives 6 seconds from now.
  if (begins || EffectTime() <= 0) {
    mSeconds = mMode.isOn ? info.effect_time / 1000 : 0;
    mSince = gClock.seconds;
  }
}

bool EMPAttackSkill::Allowed() const { return OwnerShip()->InBatteryRange(); }
// This copy of the mode is the one that CanTrigger reads. It is separate from that of
// EMPActiveSkill, so both skills have to be told.
void EMPAttackSkill::SetSkillInfo(const TSM_SKILL_EMP_INFO& info) { mMode = ModeOf(info); }
void EMPAttackSkill::Fire() {
  // The id that is sent belongs to the skill found by AskedFor, not to this one: the opening skill
  // for ordinary ships, the boss's own for a boss. If the ship doesn't have it, nothing is sent.
  const auto asked = Owner()->ASkillManager().GetSkillByType(AskedFor());
  if (!IsRemote() && asked)
    Send(
        CM_SKILL_EMP_ATTACK,
        {.CltTime = float(gClock.seconds), .Skill_Stdid = std::uint32_t(asked->Id()), .Shells = ShellOf(*OwnerShip())});
}
void EMPAttackSkill::DoSkill(const TSM_SKILL_EMP_ATTACK& attack) { ThrowFromDeck(*this, LobOf(*this, attack)); }

// Shocks

std::string DeathChainAOEAttackSkill::SkillName() const { return mIsAiming ? SkillInfo()->name1 : SkillInfo()->name; }
float DeathChainAOEAttackSkill::EffectTime() const { return mIsAiming ? Left(mSeconds, mSince) : 0; }
// Each report starts the time to aim anew, unlike that of EMPActiveSkill. An aim_time of 4500
// gives 4.5 seconds. Only here does mIsAiming change, so a press has no effect on it until the
// server answers.
void DeathChainAOEAttackSkill::SetSkillInfo(const TSM_SKILL_DEATH_CHAIN_RNAGE_INFO& info) {
  mIsAiming = info.skill_status == 1;
  ShowCircle(*this, mIsAiming, float(info.radii));
  mSeconds = info.aim_time / 1000.f;
  mSince = gClock.seconds;
}
bool DeathChainAOEAttackSkill::OnTriggerSkill(bool all) {
  // A press while aiming is the shot, and goes the usual way of CycleSkill. Only the first press
  // of the ship's own client takes the path below.
  if (mIsAiming || IsRemote()) return CycleSkill::OnTriggerSkill(all);
  if (!IsAngerFull()) return false;
  // The press is used up by the evolution. False tells the caller that the skill itself wasn't
  // triggered.
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (!CanTrigger()) return false;
  TellBarIfMoved();
  Fire();   // neither its clock nor a use
  return true;
}
// It calls SkillBase directly, past CycleSkill, and takes the use itself.
void DeathChainAOEAttackSkill::ResetSkill() {
  SkillBase::ResetSkill();
  --Times;
}
void DeathChainAOEAttackSkill::Fire() {
  if (IsRemote()) return;
  // One message serves both presses, and status tells them apart: false asks for time to aim, true
  // fires. Only the second carries a shell, with the ship's place and the aim of that moment.
  TCM_SKILL_DEATH_CHAIN_RNAGE_ATK attack{
      .CltTime = float(gClock.seconds), .Skill_Stdid = std::uint32_t(Id()), .status = mIsAiming};
  if (mIsAiming) attack.Shells = ShellOf(*OwnerShip());
  Send(CM_SKILL_DEATH_CHAIN_RNAGE_ATK, attack);
}
void DeathChainAOEAttackSkill::DoSkill(const TSM_SKILL_DEATH_CHAIN_RNAGE_ATK& attack) {
  ThrowFromDeck(*this, {.bullet = BulletInfo(),
                        .aim = GameUtil::ToEngineVec3(*attack.AttackPos),
                        .speed = attack.Speed,
                        .guid = int(attack.UID),
                        .time = attack.time});
}

const SkillKind kMode{ST_EMPActiveSkill, &NewSkill<EMPActiveSkill>},
    kPulse{ST_EMPAttackSkill, &NewSkill<EMPAttackSkill>},
    kBossPulse{ST_EMPBossAttackSkill, &NewSkill<EmpBossMissileAttackSkill>},
    kShock{ST_DeathChainAOESkill, &NewSkill<DeathChainAOEAttackSkill>};
