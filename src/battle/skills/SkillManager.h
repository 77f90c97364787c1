// The skills of one actor: on its bar, in reserve, of pets, and battle items.
#pragma once
#include "battle/skills/SkillBase.h"

// The server puts one skill in another's place. Entries stay.
struct SkillSwapInfo {
  static constexpr int kNone = -1;   // as Dest: nothing took its place
  int Src = 0;                       // 0: a place of its own behind the others
  int Dest = 0;                      // 0: the place is empty
  int CackDest = 0;                  // who was there before
};

class SkillManager {
 public:
  void AddSkill(const Ref<SkillBase>& skill);   // a second one with the same id is refused
  void UpdateSkills();                          // in each frame
  void DeleteSkill(int id);

  // Look-ups give none where there is no such skill.
  enum class Swapped { Follow, Ignore };   // a skill that another replaces: the other, or itself
  Weak<SkillBase> GetSkillByID(int id, Swapped swapped = Swapped::Follow) const;
  Weak<SkillBase> GetSkillByType(int type, std::optional<int> source = {}) const;   // ESkillType, Skill_Source
  template <class T>
  Weak<T> GetSkillByType() const {   // on the bar
    for (auto& skill : mSkills)
      if (const auto found = dynamic_cast<T*>(&*skill)) return found;
    return nullptr;
  }
  // The places on the bar; a place may be empty.
  int GetSkillCount() const;
  Weak<SkillBase> GetSkillByIndex(int index) const;
  const List<Ref<SkillBase>>& GetPetSkills() const { return mPetSkills; }
  const List<Ref<SkillBase>>& GetArenaItemSkillSkills() const { return mArenaItemSkills; }   // by war_sort

  void SkillUseState(int id);   // it has been used just now
  void UpdateSkillAnger(std::uint32_t anger);
  void ClearAllSkillCD();   // weapons are loaded
  void ResetAllSkillCD();   // and spend a use

  int ArenaSkillLayer = -1;   // the set that the bar shows, for those who have several: StdSkill.skill_team
  const List<SkillSwapInfo>& GetSwapSkillList() const { return mSkillSwap; }
  void AddSkillSwap(int src, int dest);
  void MoveToEnd(int id);   // of two that take turns, the one in use stands last
  void SetABSkillId(int a, int b) {
    mABSkill1 = a;
    mABSkill2 = b;
  }
  Weak<SkillBase> GetSkillAB1() const { return Find(mSkills, mABSkill1); }
  Weak<SkillBase> GetSkillAB2() const { return Find(mSkills, mABSkill2); }

 private:
  using Skills = List<Ref<SkillBase>>;
  static Weak<SkillBase> Find(const Skills& skills, int id);
  Skills& ListFor(int source);
  template <class Step>
  void ForEachWithMembers(Step step);

  Skills mSkills, mBackUpSkills, mPetSkills, mArenaItemSkills;
  List<SkillSwapInfo> mSkillSwap;
  int mABSkill1 = 0, mABSkill2 = 0;
  float mSkillUpdateTime = 0;   // until the next full step
};

// A kind of skill names itself beside its class: `const SkillKind kGun{ST_MissileSkill, &NewSkill<MissileSkill>};`.
// For one that differs from others in its cycle alone: `const SkillKind kGod{ST_AllRoundGod, [] { return … }};`.
struct SkillKind {
  using Make = Ref<SkillBase> (*)();
  SkillKind(ESkillType type, Make make);
};
template <class T>
Ref<SkillBase> NewSkill() {
  return New<T>();
}

namespace SkillFactory {
// Files it with its owner, unless that one has it already. None: the rules lack the row, or its type has no class.
Ref<SkillBase> CreateSkill(int stdSkillID, ActorController& owner, bool remote, int count = -1);
}
