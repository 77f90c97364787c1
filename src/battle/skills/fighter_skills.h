// Fighters: one button leads all of them, each has its guns. Back on deck they are repaired one after the other, and
// then loaded together; the server says how long that takes.
#pragma once
#include "battle/aircraft/air_types.h"
#include "battle/skills/SkillBase.h"

class FighterController;
class FighterManager;
namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_PLANE_FIGHT_INIT_SHELL;
struct TSM_SKILL_PLANE_FIGHT_UPDATE_SHELL;
struct TSM_SKILL_PLANE_FIGHT_WEAPON_INFO;
}

enum FighterState { Fighter_Fly, Fighter_Repair, Fighter_Loading, Fighter_Finish };

// The guns of one
class FighterSkill : public SkillBase {
 public:
  bool IsReady() const override { return true; }
  bool CanTrigger() const override { return true; }
  bool OnTriggerSkill(bool all) override;
  bool IsBroken() const override;
  bool ShowHP() const override;
  float HpAmount() const override;
  void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg) override;
  FighterController& Plane() const;
  std::uint32_t Index = 0;   // its place among those that are repaired
  float ReliveTime = 0;      // seconds that it takes
};

class FighterSkillControl : public SkillBase {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void UpdateSkill() override;
  bool IsReady() const override;
  bool CanTrigger() const override { return IsReady() && !IsBroken(); }
  bool OnTriggerSkill(bool all) override;
  bool CanStop() const override { return true; }   // holding it means to attack: no explanation then
  std::string SkillName() const override;
  std::string SkillIcon() const override;

  bool IsCanFly() const;   // all are repaired and loaded
  FighterState GetFighterState() const { return mWeaponState; }
  int Shellinit() const { return mShellinit; }
  int GetShellCount() const { return mShells; }
  float ReloadPercent() const;   // 0 to 1
  float StateLeft() const;       // seconds until the next one is repaired, or all are loaded
  // Of one of them: 0 to 1, as far as it is repaired
  float RepairedPart(const FighterSkill& fighter) const;
  bool IsRepairing(const FighterSkill& fighter) const {
    return mWeaponState == Fighter_Repair && fighter.Index == mCurReliveIndex;
  }
  List<Weak<FighterSkill>> Fighters() const;

  void FightInitShell(const PROTO_ARENA_SKILL::TSM_SKILL_PLANE_FIGHT_INIT_SHELL& msg);
  void UpdateShellcount(const PROTO_ARENA_SKILL::TSM_SKILL_PLANE_FIGHT_UPDATE_SHELL& msg);
  void UpdateFighterSkillState(const PROTO_ARENA_SKILL::TSM_SKILL_PLANE_FIGHT_WEAPON_INFO& msg);

 private:
  bool IsLooking() const;   // the camera is with them
  EAirforceState FlightState() const;
  void Lead();
  void FireVolley();
  void Mend();
  void GoHome(bool atOnce);
  Weak<FighterSkill> UnderRepair() const;

  Weak<FighterManager> mFighterManager;
  int mShellinit = 0, mShells = 0;
  double mLastVolley = -100, mSince = 0;   // by the clock; the latter of what is repaired or loaded now
  FighterState mWeaponState = Fighter_Finish;
  std::uint32_t mCurReliveIndex = 1, mMaxIndex = 0;
  float mRelodetime = 0, mMaxReloadTime = 0;   // seconds: now, and of empty ones
};
