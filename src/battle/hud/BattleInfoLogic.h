// What the player must know at a glance: own ship, clock, score, flags, warnings, the way back after having been sunk.
// Each part of it binds its own nodes; the panel gives them their turn.
#pragma once
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

class ShipController;
class ShipPlayer;

// Hit points, shields and name of the ship that the camera is about.
class OwnShipStatus : public GUIGridCell {
 public:
  void Update(ShipController& ship);

 private:
  void ShowHull(ShipController& ship);
  void ShowShield(const ShipPlayer& stats);
  void ShowDive(ShipController& ship);
  Child<Sprite> mHpSprint{this, "HP"}, mShieldBarHP{this, "ShieldValue"}, mArmorBarHP{this, "ArmorValue"};
  Child<Label> mHpValue{this, "HPLabel"}, mShipName{this, "Hull/Name"}, mPlayerName{this, "PlayerName"};
  Child<Label> mShieldLableHP{this, "ShieldLabel"}, mArmorLableHP{this, "ArmorLabel"},
      mQianTingDivingTime{this, "QianTingTime"};
  Node mShieldHP{this, "ShieldHP"}, mArmorHP{this, "ArmorHP"}, mQianTingDiveObj{this, "QIanTingDiveTime"};
};

// Clock, kills or points of both sides, and who of them is still afloat.
class CampScores : public GUIGridCell {
 public:
  void Init() override;
  void Update(ShipController& ship);
  void UpdateTeamKillCount(const List<int>& kills);
  void UpdateCampReport(const Any& report);

 private:
  struct Member : GUIGridCell {
    Child<Sprite> mPip{this, "."};
  };
  void ShowClock(ShipController& ship);
  void ShowCountdown(ShipController& ship);
  void ShowLineUp(GUIGrid<Member>& grid, bool ofTeam);
  void ShowScores();
  Child<Label> mTimer{this, "Score/Time"}, mWaitBeginLabel{this, "WaitBeginLabel"};
  Child<Label> mTeamCounter{this, "TeamCounter"}, mEnemyCounter{this, "EnemyCounter"};
  Child<Label> mVictoryCondition{this, "VictoryCondition"}, mVictoryConditionText{this, "VictoryConditionText"};
  Child<Label> mPlayerKillerCount{this, "PlayerKillerCount"}, mHelpKillerCount{this, "HelpKillerCount"};
  Node mTimerBG{this, "TimerBG"}, mVictoryBG{this, "VictoryBG"};
  GUIGrid<Member> mTeamLineUp{this, "TeamLineUPGrid", "TeamMember"},
      mEnemyLineUp{this, "EnemyLineUPGrid", "EnemyMember"};
  int mValues[2]{}, mLosses[2]{};   // of the player's side and the other
  int mGameWaitTime = -1;           // the second that was announced last
  float mVictoryConditionKeepTime = 0;
};

// The flags of the map: who holds them, and how far the other side has come.
class FlagBars : public GUIGridCell {
 public:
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
    std::string name;
    float seconds = 0, total = 1;
    bool isSuspended = true;
  };
  void Show();
  GUIGrid<Flag> mGrid{this, "DieFlagTimeGrid", "DieFlagTime"};
  List<State> mStates;
  float mCurFlagVoiceTime = 0;
};

// While the player waits to come back.
class ReviveBox : public GUIGridCell {
 public:
  void Init() override;
  void Update();

 private:
  void OnClickReliveNow();
  void OnClickBattleLeaveButton();
  Node mReliveObj{this, "Relive"};
  Child<Label> mReliveLabel{this, "ReliveLabel"}, mTime{this, "ReliveTime"};
  Click mReliveButton{this, "ReliveButton", &ReviveBox::OnClickReliveNow, "ID_Battle_ReliveBtn"};
  Click mLeaveButton{this, "BattleLeaveButton", &ReviveBox::OnClickBattleLeaveButton, "ID_BattleLeave"};
};

// Somebody has seen or attacks the player.
class BattleWarnings : public GUIGridCell {
 public:
  void Update(ShipController& ship);
  void Carrier() { mCarrierTime = 2; }
  void Submarine() { mSubmarineTime = 2; }
  void Aircraft() { mAircraftTime = 2; }
  void NoAircraft() { mNoAircraftTime = 2; }
  void LockedByMissile(const Any& locked) { mIsLocked = locked.Get<bool>(); }

 private:
  struct Warning : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mText{this, "Label"};
  };
  GUIGrid<Warning> mGrid{this, "WarningGrid", "Warning"};
  float mCarrierTime = 0, mSubmarineTime = 0, mAircraftTime = 0, mNoAircraftTime = 0;   // seconds that they stay
  bool mIsLocked = false;
  std::uint32_t mShown = 0;   // a bit each
};

class BattleInfoLogic : public Screen {
 public:
  void Init(Weak<UIBase> Owner, Weak<SceneObject> UIObj) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  void OnTeamKills(const Any& kills) { mScores->UpdateTeamKillCount(kills.Get<List<int>>()); }
  void OnCampReport(const Any& report) { mScores->UpdateCampReport(report); }
  void OnFlag(const Any& flag) { mFlags->Create(flag); }
  void OnFlagProgress(const Any& update) { mFlags->Progress(update); }
  void OnFlagBelong(const Any& owner) { mFlags->Belong(owner); }
  void OnCarrierAttacked() { mWarnings->Carrier(); }
  void OnSubmarineAttacked() { mWarnings->Submarine(); }
  void OnAircraftFound() { mWarnings->Aircraft(); }
  void OnAircraftLost() { mWarnings->NoAircraft(); }
  void OnMissileLock(const Any& locked) { mWarnings->LockedByMissile(locked); }

  Slot<OwnShipStatus> mOwn{this, "."};
  Slot<CampScores> mScores{this, "."};
  Slot<FlagBars> mFlags{this, "."};
  Slot<ReviveBox> mRevive{this, "."};
  Slot<BattleWarnings> mWarnings{this, "."};
  Hears mEvents[10]{{this, MsgCmd_UpdateTeamKillCount, &BattleInfoLogic::OnTeamKills},
                    {this, MsgCmd_UpdateCampReport, &BattleInfoLogic::OnCampReport},
                    {this, MsgCmd_CreateDieFlag, &BattleInfoLogic::OnFlag},
                    {this, MsgCmd_UpdateDieFlag, &BattleInfoLogic::OnFlagProgress},
                    {this, MsgCmd_UpdateFlagBelong, &BattleInfoLogic::OnFlagBelong},
                    {this, MsgCmd_PlayerHangMuBeAttack, &BattleInfoLogic::OnCarrierAttacked},
                    {this, MsgCmd_PlayerQiTingBeAttack, &BattleInfoLogic::OnSubmarineAttacked},
                    {this, MsgCmd_EnimyAirforceFound, &BattleInfoLogic::OnAircraftFound},
                    {this, MsgCmd_AllAirforceDie, &BattleInfoLogic::OnAircraftLost},
                    {this, MsgCmd_Player_LockedByMissile, &BattleInfoLogic::OnMissileLock}};
  float mUpdateTime = 0;   // until the next full step
};
