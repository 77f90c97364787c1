// Zones that both sides fight over: who holds them, and how far the other side has come.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

// A flag each; a single one has a bar in place of it.
class FlagBars : public GUIGridCell {
 public:
  void Init() override;
  void Create(const Any& flag);
  void Progress(const Any& update);
  void Belong(const Any& owner);
  void Update();

 private:
  struct Flag : GUIGridCell {
    Child<Sprite> mFace{this, "Face"}, mFill{this, "Fill"};
    Child<Label> mName{this, "Name"}, mTime{this, "Time"};
  };
  struct State {
    std::uint32_t unit = 0, owner = 0, taker = 0;
    float seconds = 0, total = 1;
    bool isSuspended = true;
  };
  bool IsSingle() const;   // its bar tells who holds it, and how long
  void CreateCrystal(const Any& flag);
  void ProgressOfCrystal(const Any& update);
  void SetProgress(std::uint32_t unit, std::uint32_t taker, std::uint32_t milliseconds, bool isSuspended);
  void ForgetHolders();
  void SoundAlarm(bool isThreatened);   // in each frame
  void Show();
  void ShowSingle(const State& flag);
  GUIGrid<Flag> mGrid{this, "DieFlagTimeGrid", "DieFlagTime"};
  Node mFlagObj{this, "FlagTime"};
  Child<Sprite> mFlagForeground{this, "Foreground"};
  Child<Label> mFlagTime{this, "FTime"};
  Hears mEvents[5]{{this, MsgCmd_CreateDieFlag, &FlagBars::Create},
                   {this, MsgCmd_UpdateDieFlag, &FlagBars::Progress},
                   {this, MsgCmd_UpdateFlagBelong, &FlagBars::Belong},
                   {this, MsgCmd_CreateFlagMultistage, &FlagBars::CreateCrystal},
                   {this, MsgCmd_UpdateFlagMultistage, &FlagBars::ProgressOfCrystal}};
  List<State> mStates;
  float mCurFlagVoiceTime = 0;
};

// Three places, taken one after the other by the side that attacks.
class StageBar : public GUIGridCell {
 public:
  void Init() override;
  void Update();   // in each frame

 private:
  struct Side : GUIGridCell {
    void Show(bool attacks, int stage);
    Child<Sprite> mType{this, "AType"}, mActions[3]{{this, "Action1"}, {this, "Action2"}, {this, "Action3"}};
  };
  void CreateFlagMultistage(const Any& flag);
  void UpdateFlagMultistage(const Any& update);
  void Show();
  Node mBar{this, "BattleModeHoldProgress"};
  Slot<Side> BattleModeA{this, "BattleModeA"}, BattleModeB{this, "BattleModeB"};
  Child<Sprite> mBattleModeRedG{this, "RedG"}, mBattleModeWhiteG{this, "WhiteG"};
  Child<Sprite> mBattleModeOTT[3]{{this, "One"}, {this, "Two"}, {this, "Three"}};
  Hears mEvents[2]{{this, MsgCmd_CreateFlagMultistage, &StageBar::CreateFlagMultistage},
                   {this, MsgCmd_UpdateFlagMultistage, &StageBar::UpdateFlagMultistage}};
  List<std::uint32_t> mTimes;   // milliseconds, one for each stage
  int mCurrentStage = 0;        // that have been taken
  float mSeconds = 0;           // of the stage that is fought over
  bool mIsTaken = false, mIsContested = false;
};
