// Beside the screen of every battle: what counts against the computer. One panel for raids, missions and the tower, one
// for bosses; both list the friends.
#pragma once
#include "battle/handlers/session.h"
#include "battle/hud/leaving.h"
#include "battle/hud/watching/WatchedShip.h"
#include "ui/framework/screen.h"

class FriendsPanel : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 protected:
  virtual List<Weak<ShipController>> Friends() const = 0;
  virtual bool MayLeave() const = 0;   // here; a ship that is afloat has the settings for it

 private:
  GUIGrid<WatchedShip> mTeamPlayers{this, "TeamGrid", "TeamItem"};

 protected:
  Node mWayOut{this, "WayOut"};
  Click mExitButton{this, "ExitButton", [] { OfferToLeave(); }, "ID_BattleLeave"};
};

class BattlePveInfoLogic : public FriendsPanel {
 public:
  void OnUpdate() override;

 private:
  List<Weak<ShipController>> Friends() const override;
  bool MayLeave() const override;
  void OnWave();
  Node mRound{this, "Round"}, mRoundBig{this, "RoundBig"};
  Child<Label> mRoundLabel{this, "RoundLabel"}, mRoundLabelBig{this, "RoundLabelBig"}, mTaskDesc{this, "TaskDesc"};
  Child<Label> mSunkNote{this, "SunkNote"};   // whether he or his fleet can go on, and what leaving costs
  WhileShown mWaves{this, &BattlePveInfoLogic::OnWave, OnReceiveHandleAdjustEnvValueWaves};
  double mAnnounced = -100;   // when the last wave was
};

class BattleBossPveInfoLogic : public FriendsPanel {
 public:
  void OnUpdate() override;

 private:
  List<Weak<ShipController>> Friends() const override;
  bool MayLeave() const override;
  Node mMyHurt{this, "MyHurt"};
  Child<Label> mMyHurtLabel{this, "MyHurtLabel"};
};
