// Something that a ship, a weapon or an aircraft can do. Weapons have a skill each (WeaponSkill), and the ship has one
// button for all of a kind (WeaponGroupSkill). Most others follow one cycle (CycleSkill).
// docs/how-to/add-a-skill.md shows how one is made. Times are seconds.
#pragma once
#include "battle/skills/skill_types.h"
#include "data/tables/meta_data.h"
#include "engine/lang.h"

class ActorController;
class ShipController;
struct StdBullet;
struct StdSkill;
namespace PROTO_ARENA_LOGIC {
struct TSM_ATTACK;
struct TSkillInfo;
}

class SkillBase : public Tracked {
 public:
  virtual void Init(Row<StdSkill> info, ActorController& owner, int count);   // count: how often; -1: without limit
  virtual void Destrory() {}                                                  // releases what it shows in the scene

  // What it is
  Row<StdSkill> SkillInfo() const { return mSkillInfo; }
  int Id() const;
  int SkillType() const;      // ESkillType
  int Skill_Source() const;   // ESkillSourceType
  Weak<ActorController> Owner() const { return mOwner; }
  Weak<ShipController> OwnerShip() const;   // the owner, or whose weapon or aircraft that is
  Weak<SkillBase> SkillOwner;               // of a weapon's skill: the button that fires it
  virtual std::string SkillName() const;
  virtual std::string SkillIcon() const;
  virtual std::string GetSkillTips() const;
  std::string CommanderName() const;
  bool ShowCommanderNotice() const;
  bool ZeroSkillShow() const;   // its button hides once it is spent
  bool IsCommonSkill() const;   // of weapons: fires as long as its button is held
  bool IsCommonSkillNew() const;
  bool IsPlayerSkill() const;
  bool IsShipEquipSkill() const;
  bool IsSpecialDevicesSkill() const;
  bool IsAllRoundGodSkill() const;
  bool IsPetSkill() const;
  bool IsArenaItemSkill() const;
  bool IsCommonderSkill() const;
  bool IsCommonderTwoSkill() const;
  bool IsAngerSkill() const;
  bool IsHangMuJi() const;        // the aircraft groups of carriers
  bool bIsNotShowSkill() const;   // spectators don't see it
  int Level() const { return mLevel; }
  int Rank() const { return mRank; }
  virtual int GetCompValue() const { return 0; }   // by this the members of a group are sorted

  // Whose it is. The button of a remote one does nothing; the server tells what it does.
  bool IsRemote() const { return bRemote; }
  virtual void SetRemote(bool remote);   // its members too

  // Its clock: seconds since it was used, and how long until it may be used again.
  virtual float CurCD() const;
  float SkillCD() const;
  float CD() const;   // 0 to 1: how far it is
  // Seconds that are left, of how many; for weapons their own reload.
  virtual float Numberator() const { return std::max(SkillCD() - CurCD(), 0.f); }
  virtual float Denominator() const { return SkillCD(); }
  virtual float NumeratorPercent() const { return CD(); }
  virtual void UpdateCD(float /*Seconds*/, bool /*IsWeapon*/) {}   // how long a weapon reloads from the next time on
  virtual void SetNumerator(float /*Seconds*/) {}                  // takes so much off a weapon's reload
  virtual void SetCommonCD(float milliseconds);                    // that are left
  void SetSkillCoolDownCD(float seconds);                          // below 0: it takes longer this time
  void SetChangeBaseCD(float seconds);                             // from now on it takes so much longer
  void SetCoolDownCD(float Seconds) { mCoolDownCD = Seconds; }
  void SetTriggerSkillTime(double Time) { mTriggerSkillTime = Time; }
  void SetSkillUsState() { Restart(); }   // it has been used just now
  void UpdateSubSkillCD(float seconds);
  virtual void ClearSkillCD();   // ready at once
  virtual void ReloadSkill();    // ready at once, for one more use
  virtual void ResetSkill();     // spends a use

  // What the server says of it
  void SetLvRkCD(const PROTO_ARENA_LOGIC::TSkillInfo& info);
  int State = -1;   // its phase, for skills that have several
  int Times = -1;   // uses left; below 0: no limit
  void SetTimesLeft(int uses);
  bool IsAfterCreate = false;
  bool ChangePostion = false;   // its button moves to its place when it is used next
  int CoolDownTime = 0;         // no time: how many more draws a choice of skills has
  float SetUPCD() const { return mSetUpCD; }
  float SetUpCCD() const { return mSetUpCCD; }   // seconds until it is set up
  float SetUpMax() const { return mSetUpMax; }

  // Rage that some skills need
  int AngerValue = 0, AngerMaxValue = 0;
  bool AngerSkillCanUse() const { return IsAngerSkill() && AngerValue >= AngerMaxValue; }
  bool IsAngerFull() const { return !IsAngerSkill() || AngerValue >= AngerMaxValue; }
  bool IsAngerReady() const { return AngerMaxValue < 1 || AngerValue >= AngerMaxValue; }

  // Some grow during the battle: a press then asks for that in place of using it.
  bool CanEvoSkill = false, OpenSkillEvo = false;
  std::uint32_t Evo_cnt = 0, EvoSkillBaseId = 0;
  void OnFireEvolutionSkill();

  // Some stay for a time and then leave the bar.
  void SetUseTime(float seconds);
  float UseTime() const { return mUseTime; }
  float CurrentUseTime() const { return mCurrentUseTime; }
  float UseTS();   // 0 to 1: how much of it is left; tells the bar when it is over

  // Using it
  bool bPressed = false;                                        // its button is held
  float PressTime = 0;                                          // for how long
  virtual bool IsReady() const { return false; }                // its button shows it
  virtual bool CanTrigger() const { return false; }             // remote ones always may
  virtual bool OnTriggerSkill(bool /*all*/) { return false; }   // a press; false: refused
  virtual bool CanStop() const { return false; }                // by holding its button
  virtual void OnStopSkill() {}
  virtual bool CanPassTriggerSkill() const { return true; }   // a held button goes on using it
  virtual bool IsBroken() const;                              // silenced
  virtual bool IsNotUse() const { return false; }             // the server has switched this kind of weapon off
  virtual std::string WhatIsMissing() const { return ""; }    // before it can be used, though it has loaded
  virtual std::string WhyNot() const;                         // in words, for whoever presses it all the same
  virtual bool LimitFire() const;                             // not where the ship is now: under water, or on it
  virtual void ApplyServerSkillEffect();                      // sound, screen effect and particles of its row

  // A salvo that the server tells of: another ship's, or of weapons that wait for its word their own.
  virtual void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& /*msg*/) {}

  // Buttons that stand for several weapons
  virtual bool IsGroupSkill() const { return false; }
  virtual int GetSubSkillCount() const { return 0; }
  virtual Weak<SkillBase> GetSubSkill(int /*Index*/) { return this; }
  int GetSubSkillIndex(const SkillBase& skill);   // -1: it is none of them

  // What it fires. A replacement comes first, then the shells of a paint, then its row's.
  Row<StdBullet> BulletInfo() const;
  virtual void SetReplaceBulletInfo(Row<StdBullet> /*Bullet*/) {}
  virtual Row<StdBullet> GetReplaceBulletInfo() const { return Row<StdBullet>(); }
  virtual Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const { return Row<StdBullet>(); }
  void SetSkillRepaceBulletInfo(Row<StdBullet> bullet);          // its members' too
  virtual std::string GetBulletUIEffect() const { return ""; }   // round its button, while special shells are loaded
  virtual int CellsLeft() const { return 0; }                    // of a launcher that empties one after the other
  virtual bool ShowHP() const { return false; }                  // has hit points of its own,
  virtual float HpAmount() const { return 1; }                   // 0 to 1

  virtual void UpdateSkill();       // ten times a second
  virtual void UpdateSkillEx() {}   // in each frame

 protected:
  void UpdateClocks();   // the part of UpdateSkill that all kinds need
  void Restart();        // the clock begins anew
  void TellBarIfMoved();
  void CountUse();
  bool HasTimesLeft() const { return Times != 0 && mSetUpCCD <= 0; }
  int Count = -1;                 // uses left, for kinds that count them here
  double mTriggerSkillTime = 0;   // by the clock, when it was used last

 private:
  bool OtherBorken() const;
  void UpdateSetUpCD();

  Row<StdSkill> mSkillInfo;
  Weak<ActorController> mOwner;
  bool bRemote = false;
  int mLevel = -1, mRank = -1;
  float mCurCD = 0, mCoolDownCD = 0;             // since it was used; what the server adds to that
  float mSkillCD = 1, mCackSpecialSkillCD = 0;   // usual; this time, where that is longer
  float mChangeBaseCD = 0;                       // how much longer than by the rules
  float CalcSkillCD() const;                     // by the rules, at its level and rank
  float mSetUpMax = 0, mSetUpCD = 0, mSetUpCCD = 0;
  double mTriggerSetUpTime = 0, mTriggerUseSkillTime = 0, mTimesTold = -100;
  float mUseTime = 0, mCurrentUseTime = 0;
};

inline namespace NetDataReceiver_Arena {
void SendToServerSkillFire(const SkillBase& skill);
}
