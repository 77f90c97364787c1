// How guns fire. Each weapon has a skill of its own; the ship has one button for all of a kind, which fires the first
// that is ready.
#pragma once
#include "battle/skills/SkillManager.h"

struct StdBullet;
namespace PROTO_ARENA_LOGIC {
struct TSM_ATTACK;
}

// One turret, or all secondary guns of a slot. It reloads by the skill's clock.
class MissileSkill : public SkillBase {
 public:
  using SkillBase::SkillBase;
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
  void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg);   // that another client's player has fired
  const std::string& GetBulletUIEffect() const;                 // on the button, while special shells are loaded

 protected:
  virtual Row<StdBullet> BulletInfo() const;

 private:
  void OnFire();
  void LoadSpecialShells();
  struct SpecialShell;
  static const List<SpecialShell>& SpecialShells();
  int mSpecialShell = -1;   // for the next salvo; -1: none
  List<bool> mSeen;         // which reasons held when it was last looked
};

// Secondary guns while they fire as main guns.
class MissileViceSkill : public MissileSkill {
 public:
  using MissileSkill::MissileSkill;
  bool IsReady() const override;
};

class MissileGroupSkill : public SkillBase {
 public:
  MissileGroupSkill(Row<StdSkill> row, ActorController& owner);
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
  int GetSubSkillCount() const override { return int(mBatterySkills.size()); }
  Weak<SkillBase> GetSubSkill(int index) override;
  float Numberator() const override;   // of the gun that is ready first
  float Denominator() const override;

 protected:
  MissileGroupSkill(Row<StdSkill> row, ActorController& owner, List<Weak<SkillBase>> guns);
  static bool FireFirstReady(const List<Weak<SkillBase>>& guns);
  List<Weak<SkillBase>> mBatterySkills;

 private:
  bool FiresViceGuns() const;
  List<Weak<SkillBase>> mBatteryViceSkills;
};

class MissileViceGroupSkill : public MissileGroupSkill {
 public:
  MissileViceGroupSkill(Row<StdSkill> row, ActorController& owner);
};
