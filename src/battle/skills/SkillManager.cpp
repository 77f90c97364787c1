// Steps the skills of an actor and finds them.
#include "battle/skills/SkillManager.h"

#include "engine/scene/clock.h"
#include "tables/StdSkill.h"

constexpr float kStep = 0.1f;   // seconds

int SkillBase::Id() const { return mSkillInfo->id; }
bool SkillBase::IsReady() const { return mNumerator <= 0 && mOwner->IsReady(); }
void SkillBase::UpdateCD(float seconds, bool) { mDenominator = seconds; }
void SkillBase::UpdateSkillEx() { mNumerator = std::max(0.f, mNumerator - gClock.unscaledDelta); }

void SkillManager::AddSkill(std::unique_ptr<SkillBase> skill) {
  if (GetSkillByID(skill->Id()))
    return LogWarn(App, "Skill [{0}][{1}] is exist...", skill->Id(), skill->SkillInfo()->name);
  mSkills.push_back(std::move(skill));
}

void SkillManager::UpdateSkills() {
  mSkillUpdateTime -= gClock.delta;
  const bool isStep = mSkillUpdateTime < 0;
  if (isStep) mSkillUpdateTime = kStep;   // missed time isn't caught up
  for (std::size_t i = 0; i < mSkills.size(); ++i) {
    if (isStep) mSkills[i]->UpdateSkill();
    mSkills[i]->UpdateSkillEx();
  }
}

Weak<SkillBase> SkillManager::GetSkillByID(int id) const {
  for (auto& skill : mSkills)
    if (skill->Id() == id) return skill.get();
  return nullptr;
}
Weak<SkillBase> SkillManager::GetSkillByIndex(int index) const {
  return index >= 0 && index < GetSkillCount() ? mSkills[index].get() : nullptr;
}
void SkillManager::ClearAllSkillCD() {
  for (auto& skill : mSkills) skill->ClearSkillCD();
}
void SkillManager::ResetAllSkillCD() {
  for (auto& skill : mSkills) skill->ResetSkill();
}

static Dict<int, SkillKind::Make>& Kinds() {
  static Dict<int, SkillKind::Make> kinds;
  return kinds;
}
SkillKind::SkillKind(int type, Make make) { Kinds().Add(type, make); }

Weak<SkillBase> SkillFactory::CreateSkill(int id, ActorController& owner, bool remote) {
  const auto row = GetMetaData<StdSkill>(id);
  if (!row) return nullptr;
  const SkillKind::Make* make = Kinds().TryGet(row->type);
  auto skill = make ? (*make)(row, owner) : std::make_unique<SkillBase>(row, owner);
  skill->UpdateCD(row->cd_par1 / 1000.f, false);
  skill->SetRemote(remote);
  Weak<SkillBase> made = skill.get();
  owner.ASkillManager().AddSkill(std::move(skill));
  return made;
}
