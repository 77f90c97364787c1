// The buttons of a ship's weapons. Each stands for all of a kind: a press fires the first one that is ready.
#pragma once
#include <functional>

#include "battle/skills/SkillBase.h"

class ShipBattery;

class WeaponGroupSkill : public SkillBase {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool IsReady() const override;
  bool CanTrigger() const override;
  bool OnTriggerSkill(bool all) override;
  void UpdateSkill() override;
  void ResetSkill() override;
  bool IsBroken() const override { return SkillBase::IsBroken() || IsNotUse(); }
  bool IsNotUse() const override;

  bool IsGroupSkill() const override { return true; }
  int GetSubSkillCount() const override { return int(mMembers.size()); }
  Weak<SkillBase> GetSubSkill(int index) override;
  float Numberator() const override;   // of the weapon that is ready first
  float Denominator() const override;
  float NumeratorPercent() const override;

 protected:
  using Members = List<Weak<SkillBase>>;
  struct Off {   // flags of the ship: the weapons are switched off, and never are
    int off = 0, never = 0;
  };
  using Weapons = const List<Ref<ShipBattery>>& (ShipController::*)() const;
  explicit WeaponGroupSkill(Off flags, Weapons weapons = nullptr) : mOff(flags), mWeapons(weapons) {}
  Members SkillsOf(const auto& weapons);
  static bool IsAnyReady(const Members& members);
  static bool CanAnyTrigger(const Members& members);
  bool IsLoadedInVain() const;                                         // none of them can fire now
  bool IsHeldUp() const { return IsLoadedInVain() && !LimitFire(); }   // the player has to do something first
  bool FireFirst(const Members& members);
  void FireOne(SkillBase& member);
  virtual bool SkillsCanTrigger() const { return CanAnyTrigger(mMembers); }
  virtual bool OnFire() { return FireFirst(mMembers); }   // false: this press fired nothing
  const SkillBase* Soonest() const;
  void WaitForNextPress();   // this one has only shown where they will go
  Members mMembers;

 private:
  bool mIsSamePress = false;
  const Off mOff;
  const Weapons mWeapons;   // none: those that derive say which
};

// Main guns; secondary ones fire along while the player has switched them over.
class MissileGroupSkill : public WeaponGroupSkill {
 public:
  MissileGroupSkill();
  static inline Notification<> onDeleteGuideStep;   // a guide waits for the first shot
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void SetRemote(bool remote) override;
  void UpdateSkill() override;
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
  std::string WhatIsMissing() const override;

 protected:
  bool SkillsCanTrigger() const override;
  bool OnFire() override;

 private:
  bool mIsVolley = false;       // one tap, and every turret that is loaded fires in its turn
  bool FiresViceGuns() const;   // they reach as far as the guns are laid
  Members mBatteryViceSkills;
};

class MissileViceGroupSkill : public WeaponGroupSkill {
 public:
  MissileViceGroupSkill();
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
};

// Fires all guns that are ready. Only they have to load.
class AntiAircraftGunGroupSkill : public WeaponGroupSkill {
 public:
  AntiAircraftGunGroupSkill();
  bool IsReady() const override;
  bool CanTrigger() const override;

 protected:
  bool OnFire() override;
};

// Mines, one rack after the other
class WaterBombGroupSkill : public WeaponGroupSkill {
 public:
  WaterBombGroupSkill();
};

// The first press shows where the torpedoes would run, further ones launch them. Submarines launch at once.
class TorpedoGroupSkill : public WeaponGroupSkill {
 public:
  TorpedoGroupSkill();
  static inline Notification<> onDeleteGuideStep;
  static inline std::function<bool()> onDeleteBoolGuideStep;   // while it says so, the courses stay in sight
  void UpdateSkill() override;
  bool OnTriggerSkill(bool all) override;
  std::string SkillName() const override;
  std::string WhatIsMissing() const override;
  bool IsArmed() const { return bReadyToTorpedo; }

 protected:
  bool OnFire() override;

 private:
  void ArmFor(float seconds);
  void SetArmed(bool isArmed);
  bool bReadyToTorpedo = false;
  double mArmedUntil = 0;         // by the clock
  bool mWasArmedInVain = false;   // that was over, and something still loaded
};

// Missiles: the first press arms the launchers, further ones fire them.
class TrackingMissileGroupSkill : public WeaponGroupSkill {
 public:
  TrackingMissileGroupSkill();
  void UpdateSkill() override;
  std::string SkillName() const override;
  bool IsReady() const override;
  std::string WhatIsMissing() const override;
  bool IsArmed() const { return mIsArmed; }

 protected:
  bool OnFire() override;

 private:
  void SetArmed(bool isArmed);
  bool mIsArmed = false;
  double mArmedUntil = 0;
};
