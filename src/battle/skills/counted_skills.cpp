// When they can be used, and what they tell the server.
#include "battle/skills/counted_skills.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/text/server_time.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Keeps copies of the counts that the server reports and lets them decide whether a press may go
// through. A report lands in SetSkillInfo or SetInfo, Allowed and the hints read the fields it
// filled, and Fire sends a request. The Fire methods here take nothing off a count, so the old
// number stands until the next report. Where a class has AskForCounts, UpdateSkill calls it once
// to get the first report.
static float Now() { return float(gClock.seconds); }
static std::uint32_t IdOf(const SkillBase& skill) { return std::uint32_t(skill.Id()); }

void CountedSkill::UpdateSkill() {
  CycleSkill::UpdateSkill();
  // While the battle hasn't started this returns with the flag unset, so each update tries again.
  // Copies of other players' skills don't ask.
  if (mHasAsked || IsRemote() || !Battle().IsGameStart()) return;
  mHasAsked = true;
  AskForCounts();
}

// Charges

void GhostHunterSkill::AskForCounts() const {
  Send(CM_SKILL_GHOST_HUNTER_INFO, {.CltTime = Now(), .skill_stdid = IdOf(*this)});
}
void GhostHunterSkill::SetSkillInfo(const TSM_SKILL_GHOST_HUNTER_INFO& info) {
  CurrentBeans = info.unCurBeans;
  MaxBeans = info.unMaxBeans;
  mNext.Report(info.unAddBeansCD);
}
float GhostHunterSkill::Period() const {
  // The table holds milliseconds, with a step for each level above the first: 20000 and -1000 at
  // level 3 give 18000, thus 18 seconds.
  return (SkillInfo()->propid2_par1 + SkillInfo()->propid2_par2 * (Level() - 1)) / 1000;
}
float GhostHunterSkill::RecoverProgress() const {
  // With 5 of 20 seconds left this is 0.75. When the charges are full BeanCD is 0, and so is the
  // progress. The test of Period keeps a zero out of the division, and the clamp covers a wait
  // longer than the period.
  return BeanCD() > 0 && Period() > 0 ? std::clamp(1 - BeanCD() / Period(), 0.f, 1.f) : 0;
}
bool GhostHunterSkill::Allowed() const {
  const auto ship = OwnerShip();
  // Before the first report both counts are 0, which refuses the skill.
  return ship->IsQianTing() && ship->IsShipDivingDown() && CurrentBeans > 0 && CurrentBeans <= MaxBeans;
}
void GhostHunterSkill::Fire() {
  if (!IsRemote()) Send(CM_SKILL_GHOST_HUNTER, {.CltTime = Now(), .skill_stdid = IdOf(*this)});
}

void MadoxSonSkill::AskForCounts() const {
  Send(CM_SKILL_COW_BEANS_INFO, {.CltTime = Now(), .skill_stdid = IdOf(*this)});
}
void MadoxSonSkill::SetInfo(const TSM_SKILL_COW_BEANS_INFO& info) {
  // Allowed wants at least one bean even where the cost is 0, so nothing can be fired before this
  // has run.
  CurrentBeans = info.CurBeans;
  CostBeans = info.CostBeans;
  MaxBeans = info.MaxBeans;
}

std::string MadoxSonSkill::Hint() const { return Localise("ID_Skill_NeedsHits"); }

// Merit and spirit

void PromoteSkill::AskForCounts() const { Send(CM_SKILL_PROMOTE_INFO, {.CltTime = Now(), .skill_stdid = IdOf(*this)}); }
void PromoteSkill::SetSkillInfo(const TSM_SKILL_PROMOTE_INFO& info) {
  CurLayers = info.unCurLayers;
  MaxLayers = info.unMaxLayers;
  CurHitNum = info.unHitNum;
  // Dividing by a float keeps the fraction: 2500 becomes 2.5.
  mUseMaxCD = info.unUseMaxCD / 1000.f;
  mUse.Report(info.unUseCD);
}
std::string PromoteSkill::WhatIsMissing() const {   // hits, until she can rise no further
  const auto needed = std::uint32_t(SkillInfo()->propid1_par1);
  // An empty answer means that nothing is missing. With 7 hits of 10 the text gets both numbers;
  // at the highest layer it stays empty whatever the hits.
  return CurHitNum < needed && CurLayers < MaxLayers ? Localise("ID_Skill_Hits", CurHitNum, needed) : "";
}
void PromoteSkill::Fire() { Send(CM_SKILL_PROMOTE, {.CltTime = Now(), .skill_stdid = IdOf(*this)}); }

void RabbitArmysoulSkill::SetSkillInfo(const TSM_SKILL_RABBIT_ARMYSOUL_INFO& info) {
  CurSoul = info.CurSoul;
  CurCostSoul = info.CostSoul;
  MaxSoul = info.MaxSoul;
  // OnTriggerSkill refuses every press while this time runs, even if there is soul enough for
  // another.
  mActive.Report(info.active_time);
}

std::string RabbitArmysoulSkill::Hint() const { return Localise("ID_Skill_NeedsSouls"); }

// The second stage

void SencondStageSkill::SetSkillInfo(const TSM_SKILL_SECONDSTAGE_INFO& info) {
  State = info.stage_state;
  mEndTime = info.stage_end_time;
  mMaxLiveTime = float(info.stage_time / 1000);
}
std::string SencondStageSkill::SkillName() const { return State == 1 ? SkillInfo()->name1 : SkillInfo()->name; }
float SencondStageSkill::SurplusTime() const {
  // Both times are widened to signed 64 bits, because unsigned ones would wrap to a huge number
  // once the end has passed. An end at 1000 seen at 1004 gives -4, and so 0.
  return State == 1 ? std::max(float(std::int64_t(mEndTime) - std::int64_t(CurServerTime())), 0.f) : 0;
}
bool SencondStageSkill::IsReady() const {
  // In the second stage a skill with no Times left skips the usual test: the limit and the
  // cooldown alone decide.
  if (State == 1 && Times == 0) return !LimitFire() && CurCD() >= SkillCD();
  return CycleSkill::IsReady();
}

// Neither filling nor emptying it starts its clock.
bool ReserveHPSkill::OnTriggerSkill(bool) {
  if (!IsAngerFull()) return false;
  // An evolution on offer takes the press before CanTrigger is asked, so it doesn't depend on that
  // answer.
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (!CanTrigger()) return false;
  if (State <= 0) {
    Fire();
    return true;
  }
  Send(CM_SKILL_BLOOD_GROOVE_CANCAL, {.CltTime = Now(), .skill_stdid = IdOf(*this)});
  return false;
}

// Rage

bool MadoxSkill::Allowed() const {
  const auto target = Owner()->GetTarget();
  // Once on, it can always be switched off, even with the rage spent and the target gone.
  // Switching on needs both: with a threshold of 50, a value of 49 is refused.
  return IsOn || (float(MadValue) >= SkillInfo()->propid1_par4 && target && !target->IsTeam());
}
std::string MadoxSkill::Hint() const {
  // Rage is tested first, so the hint about the target appears when rage isn't what is lacking.
  return Localise(float(MadValue) < SkillInfo()->propid1_par4 ? "ID_Skill_NeedsRage" : "ID_Missile_NoTarget");
}
void MadoxSkill::Fire() {
  if (IsRemote()) return;
  const auto target = Owner()->GetTarget();
  // The current target counts when switching on; when switching off, the stored TargetIndex is
  // sent. The state sent is the one wanted, and IsOn itself isn't changed here.
  const std::uint32_t whom = !IsOn && target ? std::uint32_t(target->RemoteIndex) : TargetIndex;
  Send(CM_SKILL_COW, {.CltTime = Now(), .target_index = whom, .skill_stdid = IdOf(*this), .state = !IsOn});
}

const SkillKind kGhostHunter{ST_GhostHunter, &NewSkill<GhostHunterSkill>},
    kMadoxSon{ST_MadoxSonSkill, &NewSkill<MadoxSonSkill>}, kPromote{ST_PromoteSkill, &NewSkill<PromoteSkill>},
    kArmysoul{ST_RabbitArmysoulSkill, &NewSkill<RabbitArmysoulSkill>},
    kSecondStage{ST_SecondStageSkill, &NewSkill<SencondStageSkill>},
    kReserve{ST_ReserveHPSkill, &NewSkill<ReserveHPSkill>}, kMadox{ST_MadoxSkill, &NewSkill<MadoxSkill>};
