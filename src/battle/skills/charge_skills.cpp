// Charges and their clocks.
#include "battle/skills/charge_skills.h"

#include "battle/control/ActorController.h"
#include "battle/skills/SkillManager.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_SKILL;

// Keeps the clocks and charges of skills that the server counts. Each report stores a length of
// time and the moment it came, and Left works out the rest from the scene's clock, so nothing has
// to tick in between. The two skills feed their reports into such clocks and copy the counts
// beside them.
void ReportedTime::Report(std::uint32_t milliseconds) {
  // Whole-number division drops the rest: 2900 milliseconds count as 2 seconds.
  mSeconds = float(milliseconds / 1000);
  mReported = gClock.seconds;
}
float ReportedTime::Left() const { return std::max(mSeconds - float(gClock.seconds - mReported), 0.f); }

void TessarinoSkill::SetSkillInfo(const TSM_SKILL_SPECIAL_SHELL_INFO& info) {
  LastCount = info.Count;
  mActive.Report(info.active_time);
}

void RavensholtSkill::SetSkillInfo(const TSM_SKILL_IMPULSEENERGY_INFO& info) {
  CurBeans = info.cur_beans;
  MaxBeans = info.max_beans;
  BeansCDMax = info.beans_cd_max / 1000;
  EnergyState = info.energy_state;
  mNext.Report(info.beans_cd);
}
float RavensholtSkill::RecoverProgress() const {
  // Also keeps a period of 0 from being divided by. With 20 seconds for a charge and 5 left the
  // result is 0.75.
  if (!EnergyState || CurBeans == MaxBeans || BeansCDMax == 0) return 0;
  return 1 - BeansCDTime() / float(BeansCDMax);
}
bool RavensholtSkill::OnTriggerSkill(bool all) {   // a charge doesn't touch the clock
  // Read before the base class runs, since a successful use sets it anew.
  const double usedAt = mTriggerSkillTime;
  if (!CycleSkill::OnTriggerSkill(all)) return false;
  if (EnergyState) SetTriggerSkillTime(usedAt);
  return true;
}
void RavensholtSkill::ResetSkill() {
  CycleSkill::ResetSkill();
  // Counted down here without waiting for the next report, which overwrites it. The check keeps
  // the unsigned count from wrapping below 0.
  if (EnergyState && CurBeans > 0) --CurBeans;
}

const SkillKind kTessarino{ST_TessarinoSkill, &NewSkill<TessarinoSkill>},
    kRavensholt{ST_RavensholtSkill, &NewSkill<RavensholtSkill>};
