// Salvos of main guns, of secondary guns that fire in their place, and of guns against aircraft.
#pragma once
#include "battle/skills/WeaponSkill.h"
#include "engine/scene/scene_object.h"

class ShipBattery;

class GunSkill : public WeaponSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  int GetCompValue() const override;

 protected:
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells) override;
  const ShipBattery& Gun() const;
  struct Aimed {
    glm::vec3 at;
    int guid = -1;   // below 0: a new one
  };
  List<Ref<PROTO_ARENA_LOGIC::ShellInfo>> DoFire(const List<Aimed>& shells);   // one from each barrel
  virtual void ShakeShip();
};

class MissileSkill : public GunSkill {
 public:
  bool IsReady() const override;
  Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const override;

 protected:
  void LoadSpecial() override;
  void OnFire() override;

 private:
  List<bool> mSeen;   // which special shells were loaded when it last looked
};

class MissileViceSkill : public GunSkill {
 public:
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
  Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const override;
  void OnAITriggerCD() { StartReload(); }   // the guns have fired by themselves
};

// Fires from a magazine; the server counts the rounds. An empty one takes a while to change.
class AntiAircraftGunSkill : public GunSkill {
 public:
  void UpdateSkill() override;
  bool IsReady() const override;
  bool CanTrigger() const override;
  bool OnTriggerSkill(bool all) override;
  void ResetSkill() override { SkillBase::ResetSkill(); }   // the server takes the rounds
  void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg) override;
  float NumeratorPercent() const override;   // of the magazine, or of its change
  void UpdateCount(int left, int most) {
    Count = left;
    maxCount = most;
  }

 protected:
  void OnFire() override;
  void ShakeShip() override;

 private:
  int maxCount = 5;
};
