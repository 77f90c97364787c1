// Missiles of a launcher. A press asks for one; it flies when the server has given it a number.
#pragma once
#include "battle/skills/SeaCircle.h"
#include "battle/skills/WeaponSkill.h"

class ShipMissile;
namespace PROTO_ARENA_LOGIC {
struct TSM_MISSILE_INIT;
}

class TrackingMissileSkill : public WeaponSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool IsReady() const override;
  bool OnTriggerSkill(bool all) override;
  void UpdateSkill() override;
  void DoFire(const PROTO_ARENA_LOGIC::TSM_MISSILE_INIT& missile);
  int GetFireIndex() const;   // cells that are spent
  int CellsLeft() const override;

 protected:
  void LoadSpecial() override;
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>&) override {}   // they come one by one

 private:
  ShipMissile& Launcher() const;
  void ShowArea();
  bool flagAOEWithTarget = false, flagAOEWithoutTarget = false;   // the server has loaded those that strike an area
  bool isShowBattleMapAim = false;
  SeaCircle mArea;
};
