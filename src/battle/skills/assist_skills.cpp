// Whom they fall on, and how fast.
#include "battle/skills/assist_skills.h"

#include "battle/projectiles/HomingBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Drops shells on a locked ship from above, as support or as chains. For support, a press while it
// is off asks the server to begin, SetSkillInfo takes in the answer, and later presses fire
// through LockedSkill, for which BulletAt, Prepare and Ask choose the shell, set its fall and tell
// the server. Chains go the other way: Fire sends only the target, and DoSkill throws the chain
// when the server's message comes.
static float Now() { return float(gClock.seconds); }

// Support

void KestrovaneSkill::SetSkillInfo(const TSM_SKILL_FRIENDLYASSIST_INFO& info) {
  // The old state is kept to notice the moment when support ends, which is acted on below.
  const bool wasOn = std::exchange(mIsOn, info.state == 1);
  mEffect.Report(info.endtime);
  mNext.Report(info.cd_add_beans);
  CurBeans = info.cur_beans;
  MaxBeans = info.max_beans;
  CostBeans = info.cost_beans;
  LockRange(mIsOn && info.is_range == 1 ? float(info.range) : 0);
  const auto own = IsRemote() ? nullptr : PlayerShipController::GetMainPlayerController();
  // While support lasts a friend can be the target. When it ends she is let go, whereas a locked
  // enemy stays.
  if (wasOn && !mIsOn && own && own->GetTarget() && own->GetTarget()->IsTeam()) own->SetTarget(nullptr, glm::vec3(0));
}
void KestrovaneSkill::LockRange(float range) const {
  const auto ship = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  if (!ship) return;
  // A range of 0, which SetSkillInfo passes when support is off or has no range of its own, lifts
  // the lock.
  range > 0 ? ship->Player().LockFiringRange(range) : ship->Player().UnLockFiringRange();
  ship->OnLockFiringRange();
}
std::string KestrovaneSkill::SkillName() const { return mIsOn ? SkillInfo()->name1 : SkillInfo()->name; }
float KestrovaneSkill::RecoverProgress() const {
  const float period = SkillInfo()->propid7_par1 / 1000;
  // With a period of 20 seconds and 5 left this gives 1 - 5 / 20 = 0.75. When the charges are full
  // BeansCD is 0, and so is the result.
  return BeansCD() > 0 && period > 0 ? std::clamp(1 - BeansCD() / period, 0.f, 1.f) : 0;
}

bool KestrovaneSkill::Allowed() const {
  if (OwnerShip()->IsShipDivingDown()) return false;
  // The question changes with the state: during support a press needs a target, before it enough
  // charges to pay the cost.
  return mIsOn ? bool(Owner()->GetTarget()) : CurBeans >= CostBeans;
}
bool KestrovaneSkill::OnTriggerSkill(bool) {   // its clock is the server's
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  // During support the usual CanTrigger is passed by, and a target and an unbroken skill are
  // enough. Otherwise CanTrigger decides.
  if (IsRemote() || (mIsOn ? !Owner()->GetTarget() || IsBroken() : !CanTrigger())) return false;
  mIsOn ? LockedSkill::Fire() : SendToServerSkillFire(*this);
  return true;
}
void KestrovaneSkill::Ask(const ShellInfo& shell, std::uint32_t target) const {
  Send(CM_SKILL_FRIENDLYASSIST_ATK,
       {.CltTime = Now(), .Shells = {shell}, .skill_stdid = std::uint32_t(Id()), .BeAttackIndex = target});
}
Row<StdBullet> KestrovaneSkill::BulletAt(const ShipController& target) const {
  constexpr int kHelps = 1951, kHarms = 1952;   // StdBullet
  const auto bullet = GetMetaData<StdBullet>(target.IsTeam() ? kHelps : kHarms);
  // Should the table lack the row, the skill's own bullet is used. The chain does it the other way
  // round, its own bullet first.
  return bullet ? bullet : BulletInfo();
}
void KestrovaneSkill::Prepare(HomingBullet& bullet, const ShipController& target) const {
  // The fall is set in milliseconds, with one value for friends and another for foes: 1500 becomes
  // 1.5 seconds.
  const float fall = target.IsTeam() ? SkillInfo()->propid1_par1 : SkillInfo()->propid1_par2;
  if (const auto shell = dynamic_cast<DropOnShipBullet*>(&bullet)) shell->SetSpeed(3, fall / 1000);
}

// Chains

bool DeathChainSkill::Allowed() const { return Owner()->GetTarget() && !Owner()->GetTarget()->IsTeam(); }
void DeathChainSkill::Fire() {
  const auto target = Owner()->GetTarget();
  if (!IsRemote() && target)
    Send(CM_SKILL_DEATH_CHAIN_TARGET, {Now(), std::uint32_t(Id()), std::uint32_t(target->RemoteIndex), 0});
}
void DeathChainSkill::DoSkill(const TSM_SKILL_DEATH_CHAIN_TARGET& attack) {
  constexpr std::uint32_t kNewNumber = ~0u;
  Throw(kNewNumber, {}, int(attack.be_atk_index), attack.time);
}
Row<StdBullet> DeathChainSkill::BulletAt(const ShipController&) const {
  constexpr int kChain = 1953;
  return BulletInfo() ? BulletInfo() : GetMetaData<StdBullet>(kChain);
}
void DeathChainSkill::Prepare(HomingBullet& bullet, const ShipController&) const {
  // Without a value in the table the fall takes 3000, which leaves (3000 - 1000) / 1000 = 2
  // seconds after the delay.
  const float fall =
      SkillInfo()->propid2 < 1 ? 3000 : float(SkillInfo()->propid2);   // milliseconds, with a second's delay
  if (const auto chain = dynamic_cast<DropOnShipBullet*>(&bullet)) chain->SetSpeed(2, (fall - 1000) / 1000);
}

const SkillKind kAssist{ST_KestrovaneSkill, &NewSkill<KestrovaneSkill>},
    kChain{ST_DeathChainSkill, &NewSkill<DeathChainSkill>};
