// Mines: from a ship's racks, and those of single skills. The server makes each of them when it has been asked.
#pragma once
#include "battle/skills/CycleSkill.h"
#include "battle/skills/WeaponSkill.h"

class WaterBombSkill : public WeaponSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool IsReady() const override;
  Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const override;

 protected:
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>&) override { ResetSkill(); }
};

// A mine that sails where the guns point to.
class MoveWaterBombSkill : public CycleSkill {
 public:
  MoveWaterBombSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}
  void SetValue(float Range, float) { mfRange = Range / 100; }   // the server's figures

 protected:
  void Fire() override;

 private:
  float mfRange = 0;   // units that it sails
};
