// Battles about towers: those of both sides, or the player's against one wave after the other.
#pragma once
#include "battle/handlers/session.h"
#include "battle/hud/Hears.h"
#include "battle/hud/leaving.h"
#include "battle/hud/panels/Towers.h"
#include "ui/framework/screen.h"

// Shows the towers of the player's side and hears of hits on them. Each of the two panels below
// adds its own part, and its OnUpdate has to call this one, or the team's bars stand still.
class GuardPanel : public Screen {
 public:
  void OnUpdate() override { mTeamTower->Update(true); }
  bool IsBaseUI() const override { return true; }

 private:
  void OnUpdateTowerHpReduce(const Any& tower);
  Slot<Towers> mTeamTower{this, "TeamTower"};
  Hears mHits{this, MsgCmd_TowerHpReduce, &GuardPanel::OnUpdateTowerHpReduce};
};

class BattlePvpInfoGuardLogic : public GuardPanel {
 public:
  void OnUpdate() override {
    GuardPanel::OnUpdate();
    mEnemyTower->Update(false);
  }

 private:
  Slot<Towers> mEnemyTower{this, "EnemyTower"};
};

// The player's towers against waves. LoadResource sets the first time and OnNextWave moves it.
class BattlePveInfoGuardLogic : public GuardPanel {
 public:
  void LoadResource() override;
  void OnUpdate() override;

 private:
  void OnNextWave(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value);
  Child<Label> mGuardTimeLabel{this, "GuardTimeLabel", "ID_Moba_PVE_GuardTime"}, mNextWaveLabel{this, "NextWaveLabel"};
  WhileShown mWaves{this, &BattlePveInfoGuardLogic::OnNextWave, OnReceiveHandleAdjustEnvValueChange};
  Node mWayOut{this, "WayOut"};
  Click mQuiteButton{this, "QuiteButton", [] { LeaveAtOnce(); }, "ID_BattleLeave"};
  // A moment, not a remainder: told at second 200 that 30 are left, it holds 230, and OnUpdate
  // subtracts the clock anew each time.
  double mNextWave = 0;   // when it comes, by the clock
};
