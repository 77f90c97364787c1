// For who looks on: all ships of both sides, and a touch on one follows her.
#pragma once
#include "battle/hud/watching/WatchViews.h"
#include "battle/hud/watching/WatchedShip.h"
#include "battle/hud/watching/WatchedSkills.h"
#include "ui/framework/screen.h"
#include "ui/gamepad/gamepad.h"

// OnUpdate drives everything in each frame: it fills both lists again, then the skills and views,
// then the way out, and last reads the pad. Touch and pad both end in FollowShip.
class BattleWatchUILogic : public Screen {
 public:
  void ReloadDatas() override;   // both lists are open
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }

 private:
  void OnClickWatchMyTeamButton() { Fold(mMyTeam, mMyArrow); }
  void OnClickWatchEnemyTeamButton() { Fold(mEnemyTeam, mEnemyArrow); }
  // Turns the list over, whatever its state, and sets the arrow to match.
  static void Fold(GUIGrid<WatchedShip>& list, Child<Sprite>& arrow);
  void FollowByPad();
  // Goes through both sides as one ring; by is 1 for the next ship and -1 for the one before.
  void FollowNext(int by);
  void OnClickQuiteWatchGame();
  GUIGrid<WatchedShip> mMyTeam{this, "MyTeamGrid", "TeamItem"}, mEnemyTeam{this, "EnemeyTeamGrid", "TeamItem"};
  Click mMyTeamButton{this, "MyTeam", &BattleWatchUILogic::OnClickWatchMyTeamButton};
  Click mEnemyTeamButton{this, "EnemyTeam", &BattleWatchUILogic::OnClickWatchEnemyTeamButton};
  Node mPadBack{this, "PadBack"}, mPadOn{this, "PadOn"};
  Child<Sprite> mMyArrow{this, "MyArrow"}, mEnemyArrow{this, "EnemyArrow"};
  Slot<WatchedSkills> mSkills{this, "Skills"};
  Child<Label> mWatched{this, "Watched"};
  Slot<WatchViews> mViews{this, "Views"};
  Click mQuiteWatchGame{this, "QuiteButton", &BattleWatchUILogic::OnClickQuiteWatchGame, "ID_BattleLeave"};
  Node mWayOut{this, "WayOut"};
  // FollowByPad compares it with the new state to tell a press from a held button.
  GamepadState mPad;      // of the last frame
  // Set in ReloadDatas; holds back the way out for players.
  double mOpenedAt = 0;   // by the clock
};
