// The server tells once in a while how likely the player's side is to win: a bar slides from the middle to where it
// stands.
#pragma once
#include "ui/framework/screen.h"

class BattleWinRateWndUILogic : public Screen {
 public:
  void SetShowInfo(int percent);
  void OnUpdate() override;

 private:
  Child<Label> mTitle{this, "Title", "ID_BattleSendWinGateTitle"}, mMsg{this, "Msg"};
  Child<Label> mBlueValue{this, "BlueValue"}, mRedValue{this, "RedValue"};
  Child<ProgressBar> mProgressBar{this, "ProgressBar"};
  int mWanted = 50;
  double mSince = 0;   // it was told
};

// In a night among ghosts: how long until the player becomes one of them.
class BattleZombieInfoUILogic : public Screen {
 public:
  void ShowBreakTime(float seconds);
  void OnUpdate() override;

 private:
  Child<ProgressBar> mProgress1{this, "BreakProgress1"}, mProgress2{this, "BreakProgress2"};
  float mWhole = 1;
  double mEnds = 0;
};
