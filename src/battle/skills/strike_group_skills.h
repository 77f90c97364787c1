// What a carrier's bombers and torpedo bombers can do besides attacking: drop supplies and mines, change their
// formation, throw firebombs, fire rockets. The group that is up does it, as long as its player leads it.
//   air_drop_skills.cpp   drops and formations      air_fire_skills.cpp   what burns and bursts
#pragma once
#include "battle/skills/CycleSkill.h"
#include "battle/skills/SeaCircle.h"
#include "core/callback.h"
#include "engine/lang/localise.h"

class ShipAirforceManager;
namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_AIRDROP;
struct TSM_SKILL_BURNBOMB_INFO;
struct TSM_SKILL_CLUSTER_ROCKETS_ATTACK;
struct TSM_SKILL_CLUSTER_ROCKETS_INFO;
struct TSM_SKILL_PLANE_KAMIKAZE_HIT;
struct TSM_SKILL_THROW_WATERMINE;
}

class StrikeGroupSkill : public CycleSkill {
 public:
  explicit StrikeGroupSkill(Cycle cycle = {.fireFirst = true, .askOwner = false}) : CycleSkill(cycle) {}
  // On every client, once the server says so: the planes dip, and something comes down there so many seconds later.
  // The call comes when they let it go; at once when none of them is up.
  void DropAt(glm::vec3 place, float seconds, Callback dropped) const;
  std::string WhyNot() const override;

 protected:
  Weak<ShipAirforceManager> Group() const;   // that is out; none: both are aboard or on their way home
  virtual bool IsWatched() const;            // the camera has left the ship
  bool IsLed() const;                        // it is with them, and not with the fighters
  bool Allowed() const override;
};

// Drops

class HangMuAirDropSkill : public StrikeGroupSkill {
 public:
  void DoFireSkill(const PROTO_ARENA_SKILL::TSM_SKILL_AIRDROP& drop);

 protected:
  void Fire() override;
};
class ZTDDZSkill : public StrikeGroupSkill {   // a circle in which friends are helped
 protected:
  void Fire() override;
};
class CatelinaWaterBombSkill : public StrikeGroupSkill {   // mines
 public:
  void DoFireSkill(const PROTO_ARENA_SKILL::TSM_SKILL_THROW_WATERMINE& drop);

 protected:
  void Fire() override;
};

class HangMuChangeQueueSkill : public StrikeGroupSkill {
 public:
  void OtherSkillFire();   // they have taken off: in the usual formation

 protected:
  void Fire() override;

 private:
  void Ask(bool usual) const;
};
// The server's word for one of the four formation skills; others do nothing.
void ChangeFormation(const ShipController& ship, int skill);

// What burns and bursts

// The first press loads firebombs; then each throws one, until they are used up.
class HangMuThrowSkill : public StrikeGroupSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_BURNBOMB_INFO& info);
  bool IsLoaded() const { return mIsLoaded; }
  int UseCount() const { return mUseCount; }
  bool OnTriggerSkill(bool all) override;
  std::string SkillName() const override;
  std::string SkillIcon() const override;

 protected:
  bool Allowed() const override;
  bool IsWatched() const override { return IsLed(); }

 private:
  void Throw();
  bool mIsLoaded = false;
  int mUseCount = 0, mAirType = 0;   // EAirforceType
  float mFlyTime = 5;                // seconds
};

// The first press shows where rockets would strike, the second fires one from each plane.
class HangMuFireArrowSkill : public StrikeGroupSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_CLUSTER_ROCKETS_INFO& info);
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo);   // another client's
  bool IsAiming() const { return mIsAiming; }
  bool OnTriggerSkill(bool all) override;
  bool CanStop() const override { return mIsAiming; }
  void OnStopSkill() override { mIsAiming = false; }
  std::string WhatIsMissing() const override {
    return mIsAiming ? Localise("ID_Skill_PressAgain") : StrikeGroupSkill::WhatIsMissing();
  }
  void UpdateSkillEx() override;

 protected:
  bool Allowed() const override;
  bool IsWatched() const override { return IsLed(); }

 private:
  glm::vec3 Aim(const ShipAirforceManager& group) const;
  bool FireSalvo();
  bool mIsAiming = false, mHasFired = false;
  float mPitch = 16, mSpeed = 100;   // degrees below the horizon; units a second
  SeaCircle mMark;
};

// Small torpedoes burst from what its aircraft strike. Nobody presses it.
class ZSXJSkill : public SkillBase {   // by itself, again and again
 public:
  bool IsReady() const override { return CurCD() >= SkillCD(); }
  std::string WhatIsMissing() const override { return IsReady() ? Localise("ID_Skill_AircraftHit") : ""; }
  void CreateBullet(const PROTO_ARENA_SKILL::TSM_SKILL_PLANE_KAMIKAZE_HIT& hit);
};
