// The skills of one actor. A skill whose kind isn't built yet only keeps its reload clock.
#pragma once
#include "battle/control/ActorController.h"
#include "data/tables/meta_data.h"

struct StdSkill;

class SkillBase : public Tracked {
 public:
  SkillBase(Row<StdSkill> row, ActorController& owner) : mSkillInfo(row), mOwner(&owner) {}

  Row<StdSkill> SkillInfo() const { return mSkillInfo; }
  Weak<ActorController> Owner() const { return mOwner; }
  int Id() const;
  bool IsRemote() const { return bRemote; }   // of an actor that this client doesn't control
  virtual void SetRemote(bool Remote) { bRemote = Remote; }

  // Seconds until it may be used again, of how many.
  virtual float Numberator() const { return mNumerator; }
  virtual float Denominator() const { return mDenominator; }
  virtual bool IsReady() const;
  virtual void UpdateCD(float Seconds, bool IsWeapon);   // how long it takes from the next time on
  virtual void SetCommonCD(float Milliseconds) { mNumerator = Milliseconds / 1000; }
  virtual void ClearSkillCD() { mNumerator = 0; }
  virtual void ResetSkill() { mNumerator = mDenominator; }

  virtual void UpdateSkill() {}   // ten times a second
  virtual void UpdateSkillEx();   // in each frame
  virtual bool OnTriggerSkill(bool /*all*/) { return false; }
  virtual int GetSubSkillCount() const { return 0; }
  virtual Weak<SkillBase> GetSubSkill(int /*index*/) { return this; }

 protected:
  float mNumerator = 0, mDenominator = 0;

 private:
  Row<StdSkill> mSkillInfo;
  Weak<ActorController> mOwner;
  bool bRemote = false;
};

class SkillManager {
 public:
  void AddSkill(std::unique_ptr<SkillBase> skill);   // a second one with the same id is refused
  void UpdateSkills();
  Weak<SkillBase> GetSkillByID(int id) const;
  Weak<SkillBase> GetSkillByIndex(int index) const;
  int GetSkillCount() const { return int(mSkills.size()); }
  void ClearAllSkillCD();
  void ResetAllSkillCD();

 private:
  List<std::unique_ptr<SkillBase>> mSkills;
  float mSkillUpdateTime = 0;   // until the next full step
};

// A kind of skill names itself beside its class, by StdSkill.type: `const SkillKind kGun{0, &NewSkill<MissileSkill>};`.
struct SkillKind {
  using Make = std::unique_ptr<SkillBase> (*)(Row<StdSkill>, ActorController&);
  SkillKind(int type, Make make);
};
template <class T>
std::unique_ptr<SkillBase> NewSkill(Row<StdSkill> row, ActorController& owner) {
  return std::make_unique<T>(row, owner);
}

namespace SkillFactory {
// Files it with its owner; none when the rules lack the row, or the owner has it already.
Weak<SkillBase> CreateSkill(int StdSkillID, ActorController& owner, bool remote);
}
