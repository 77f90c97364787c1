// One press.
#include "battle/skills/CycleSkill.h"

#include "battle/control/ActorController.h"
#include "battle/control/battle_events.h"
#include "engine/lang/localise.h"
#include "tables/StdSkill.h"

// Takes a press from its checks to its use: rage and growth come first, then CanTrigger, the
// clock, the spending and the message to the server. The flags in mCycle leave out or reorder some
// of these steps. A remote skill passes CanTrigger unchecked, but missing rage still refuses it.
bool CycleSkill::IsReady() const {
  return !LimitFire() && CurCD() >= SkillCD() && HasTimesLeft() && Allowed() &&
         (!mCycle.askOwner || Owner()->IsReady());
}
bool CycleSkill::CanTrigger() const { return IsRemote() || (Owner()->IsReady() && IsReady() && !IsBroken()); }

bool CycleSkill::OnTriggerSkill(bool) {
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (!CanTrigger()) return false;
  if (mCycle.hasClock) Restart();
  if (mCycle.moveButton) TellBarIfMoved();
  if (mCycle.fireFirst) Fire();
  ResetSkill();
  if (!mCycle.fireFirst) Fire();
  if (!IsRemote() && Owner()->IsMainActor()) OnNewToPlayer(SkillName(), SkillBase::GetSkillTips());
  return true;
}
std::string CycleSkill::WhatIsMissing() const {
  constexpr int kOnlyDived = 2;   // AvailableType
  // Says nothing while it loads, is spent or is being set up; a reason is named only when waiting
  // wouldn't help.
  if (CurCD() < SkillCD() || !HasTimesLeft()) return "";
  if (LimitFire()) return SkillInfo()->AvailableType == kOnlyDived ? Localise("ID_Skill_NeedsDive") : "";
  return Allowed() ? "" : Hint();
}
void CycleSkill::ResetSkill() {
  SkillBase::ResetSkill();
  --Count;
  CountUse();
}
void CycleSkill::Fire() {
  SendToServerSkillFire(*this);
  if (mCycle.hasEffect) ApplyServerSkillEffect();
}
