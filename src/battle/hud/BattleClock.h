// The time that is left; before the start, how long until then and how the battle is won.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipController;

class BattleClock : public GUIGridCell {
 public:
  static inline bool (*onDeleteGuideStep)() = nullptr;   // a guide tells how to win, and when; true empties the clock
  void Init() override;
  void Update(ShipController& ship);   // every tenth of a second
  void StandBesideFleet();             // the way to win: its place is taken by a list of friends

 private:
  void ShowTime(ShipController& ship);
  void ShowCountdown(ShipController& ship);
  void ShowVictoryCondition();
  void OnGameTimeAdd();
  Child<Label> mTimer{this, "Score/Time"}, mWaitBeginLabel{this, "WaitBeginLabel"};
  Child<Label> mVictoryCondition{this, "VictoryCondition"}, mVictoryConditionText{this, "VictoryConditionText"};
  Node mFace{this, "Score/ClockFace"}, mTimerBG{this, "TimerBG"}, mVictoryBG{this, "VictoryBG"};
  Hears mMoreTime{this, MsgCmd_GameTimeAdd, &BattleClock::OnGameTimeAdd};
  bool mIsBesideFleet = false;
  int mGameWaitTime = -1;                // the second that was announced last
  float mVictoryConditionKeepTime = 0;   // seconds that it stays
  float mMoreTimeShows = 0;              // seconds that the clock is green
};
