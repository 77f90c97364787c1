// For who looks on: all ships of both sides, and a touch on one follows her.
#pragma once
#include "battle/hud/watching/WatchedShip.h"
#include "ui/framework/screen.h"

class BattleWatchUILogic : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }

 private:
  void OnClickQuiteWatchGame();
  void OnClickCameraZoom();
  void OnClickTopView();
  GUIGrid<WatchedShip> mMyTeam{this, "MyTeamGrid", "TeamItem"}, mEnemyTeam{this, "EnemeyTeamGrid", "TeamItem"};
  Child<Label> mWatched{this, "Watched"};
  Click mCamZoom{this, "WatchZoom", &BattleWatchUILogic::OnClickCameraZoom};
  Click mTopView{this, "WatchFromAbove", &BattleWatchUILogic::OnClickTopView};
  Click mQuiteWatchGame{this, "QuiteButton", &BattleWatchUILogic::OnClickQuiteWatchGame, "ID_BattleLeave"};
};
