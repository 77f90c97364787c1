// Steps the skills of an actor, finds them and makes them.
#include "battle/skills/SkillManager.h"

#include "battle/control/ActorController.h"
#include "engine/scene/clock.h"
#include "tables/StdSkill.h"

// Keeps an actor's skills in four lists, chosen by each skill's source, and finds them by id, type
// or place on the bar. CreateSkill takes the table row, calls the maker that a SkillKind
// registered for its type, and files the result through AddSkill; from then on UpdateSkills steps
// it. Swaps don't move skills between the lists: they are kept aside as pairs of ids, which the
// look-ups by id and by place consult.
constexpr float kStep = 0.1f;   // seconds

SkillManager::Skills& SkillManager::ListFor(int source) {
  static const List<int> onBar{0,
                               ESkillSource_Skill,
                               ESkillSource_Commander,
                               ESkillSource_Boss,
                               ESkillSource_Pubg,
                               24,
                               ESkillSource_Device,
                               ESkillSource_Warship,
                               ESkillSource_Client,
                               ESkillSource_Call,
                               ESkillSource_Ghouls,
                               ESkillSource_Anger};
  // A source that is named nowhere here ends in the reserve. Swaps look for the replacing skill in
  // the reserve alone, so its source must not be added to this list.
  if (onBar.Contains(source)) return mSkills;
  if (source == ESkillSource_Pet) return mPetSkills;
  return source == ESkillSource_ArenaItem ? mArenaItemSkills : mBackUpSkills;
}

void SkillManager::AddSkill(const Ref<SkillBase>& skill) {
  if (GetSkillByID(skill->Id()))
    return LogWarn(App, "Skill [{0}][{1}] is exist...", skill->Id(), skill->SkillInfo()->name);
  Skills& skills = ListFor(skill->Skill_Source());
  skills.push_back(skill);
  if (&skills == &mArenaItemSkills)
    Sort(skills, [](auto& a, auto& b) { return a->SkillInfo()->war_sort < b->SkillInfo()->war_sort; });
}

void SkillManager::DeleteSkill(int id) {
  for (Skills* skills : {&mSkills, &mBackUpSkills}) {
    const auto found = std::find_if(skills->begin(), skills->end(), [&](auto& skill) { return skill->Id() == id; });
    if (found == skills->end()) continue;
    // This reference keeps the skill alive after erase, so that Destrory runs on a whole object
    // that the list no longer holds.
    const Ref<SkillBase> skill = *found;
    skills->erase(found);
    skill->Destrory();
  }
}

// Skills may add others on the way.
void SkillManager::UpdateSkills() {
  mSkillUpdateTime -= gClock.delta;
  // At most one step a frame: with 0.05 s left and a frame of 0.25 s the timer falls to -0.2 and
  // is set to 0.1, not run twice. A skill must therefore measure the time that has passed by
  // itself, as WeaponSkill does.
  const bool isStep = mSkillUpdateTime < 0;
  if (isStep) mSkillUpdateTime = kStep;   // missed time isn't caught up
  const auto update = [&](Skills& skills, bool eachFrame) {
    // Goes by index and reads the size anew, because an added skill may move the list's storage
    // and would break iterators. The copied reference holds the skill through both calls.
    for (std::size_t i = 0; i < skills.size(); ++i) {
      const Ref<SkillBase> skill = skills[i];
      if (isStep) skill->UpdateSkill();
      if (eachFrame) skill->UpdateSkillEx();
    }
  };
  update(mSkills, true);
  update(mBackUpSkills, true);
  update(mPetSkills, false);
  update(mArenaItemSkills, false);
}

Weak<SkillBase> SkillManager::Find(const Skills& skills, int id) {
  for (auto& skill : skills)
    if (skill->Id() == id) return &*skill;
  return nullptr;
}
Weak<SkillBase> SkillManager::GetSkillByID(int id, Swapped swapped) const {
  if (const auto skill = Find(mSkills, id)) return skill;
  if (swapped == Swapped::Follow)
    for (const SkillSwapInfo& swap : mSkillSwap)
      if (swap.Src == id || (swap.Src == 0 && swap.Dest == id)) {
        // Leaves only the search for a swap; the id is then looked up in the other lists as if it
        // had never been swapped.
        if (swap.Dest == SkillSwapInfo::kNone) break;
        return Find(mBackUpSkills, swap.Dest);
      }
  for (const Skills* skills : {&mBackUpSkills, &mPetSkills, &mArenaItemSkills})
    if (const auto skill = Find(*skills, id)) return skill;
  return nullptr;
}
Weak<SkillBase> SkillManager::GetSkillByType(int type, std::optional<int> source) const {
  for (const Skills* skills : {&mSkills, &mBackUpSkills})
    for (auto& skill : *skills)
      if (skill->SkillType() == type && (!source || skill->Skill_Source() == *source)) return &*skill;
  return nullptr;
}

// GetSkillCount and GetSkillByIndex must share this test, or the count and the places drift apart.
static bool IsOwnPlace(const SkillSwapInfo& swap) { return swap.Src == 0 && swap.Dest != 0; }
int SkillManager::GetSkillCount() const {
  return int(mSkills.size()) + int(std::count_if(mSkillSwap.begin(), mSkillSwap.end(), IsOwnPlace));
}
Weak<SkillBase> SkillManager::GetSkillByIndex(int index) const {
  if (index < 0) return nullptr;
  if (index < int(mSkills.size())) return &*mSkills[index];
  index -= int(mSkills.size());
  // The index goes down only at entries that are places of their own. With 3 skills on the bar and
  // the swaps {5, 9} and {0, 12} there are 4 places; index 3 becomes 0, passes over {5, 9} and
  // finds 12 in the reserve.
  for (const SkillSwapInfo& swap : mSkillSwap)
    if (IsOwnPlace(swap) && index-- == 0) return Find(mBackUpSkills, swap.Dest);
  return nullptr;
}

void SkillManager::SkillUseState(int id) {
  for (const Skills* skills : {&mSkills, &mBackUpSkills, &mPetSkills, &mArenaItemSkills})
    if (const auto skill = Find(*skills, id)) skill->SetSkillUsState();
}
void SkillManager::UpdateSkillAnger(std::uint32_t anger) {
  for (const Skills* skills : {&mSkills, &mBackUpSkills, &mPetSkills})
    for (auto& skill : *skills)
      if (skill->IsAngerSkill()) skill->AngerValue = int(anger);
}

// Visits the bar and the reserve, and after a group skill its members too, since those need not
// stand in a list themselves. Pets' skills and battle items are left out.
template <class Step>
void SkillManager::ForEachWithMembers(Step step) {
  for (const Skills* skills : {&mSkills, &mBackUpSkills})
    for (auto& skill : *skills) {
      step(*skill);
      for (int i = 0; skill->IsGroupSkill() && i < skill->GetSubSkillCount(); ++i)
        if (const auto member = skill->GetSubSkill(i)) step(*member);
    }
}
void SkillManager::ClearAllSkillCD() {
  ForEachWithMembers([](SkillBase& skill) {
    if (skill.IsCommonSkillNew()) skill.ClearSkillCD();
  });
}
void SkillManager::ResetAllSkillCD() {
  ForEachWithMembers([](SkillBase& skill) { skill.ResetSkill(); });
}

// Keeps one entry for each src. After (5, 9) it is {5, 9, 9}; a later (5, 12) makes it {5, 12, 9},
// so CackDest holds the one replaced last.
void SkillManager::AddSkillSwap(int src, int dest) {
  for (SkillSwapInfo& swap : mSkillSwap)
    if (swap.Src == src) {
      swap.CackDest = swap.Dest;
      swap.Dest = dest;
      return;
    }
  mSkillSwap.push_back({src, dest, dest});
}
// The others keep their order: 4, 7, 9 with id 7 becomes 4, 9, 7. An unknown id changes nothing.
void SkillManager::MoveToEnd(int id) {
  std::stable_partition(mSkills.begin(), mSkills.end(), [&](auto& skill) { return skill->Id() != id; });
}

// Making them

static Dict<int, SkillKind::Make>& Kinds() {
  // Made at the first call, because SkillKind constants in other source files register before
  // main, in an order that the language leaves open.
  static Dict<int, SkillKind::Make> kinds;
  return kinds;
}
SkillKind::SkillKind(ESkillType type, Make make) { Kinds().Add(type, make); }

// The server applies these without the client's help.
static bool HasNoClass(int type) {
  // Relies on the order of ESkillType: a type put between these two counts as one without a class.
  return type >= ST_HangMuBomberAirSwitchFormationSkill_1 && type <= ST_HangMuTorpedoAirdropSkill;
}
Ref<SkillBase> SkillFactory::CreateSkill(int id, ActorController& owner, bool remote, int count) {
  const auto row = GetMetaData<StdSkill>(id);
  if (!row) return nullptr;
  const SkillKind::Make* make = Kinds().TryGet(row->type);
  if (!make) {
    if (!HasNoClass(row->type) && !remote) LogError(App, "there are no skills of type {0}", row->type);
    return nullptr;
  }
  const Ref<SkillBase> skill = (*make)();
  // Init passes on the row before AddSkill asks for the id, source and sort order. A skill refused
  // there as a duplicate is still returned, but stands in no list and isn't stepped by
  // UpdateSkills.
  skill->Init(row, owner, count);
  owner.ASkillManager().AddSkill(skill);
  skill->SetRemote(remote);
  return skill;
}
