// What the player's side has done against the computer: a line for each ship, and the towers where there are some.
#pragma once
#include "battle/hud/panels/Towers.h"
#include "ui/framework/screen.h"

class SideRecord : public Screen {
 public:
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  struct RankPlayerCell : GUIGridCell {
    void Show(const ShipController& ship);
    Child<Label> mName{this, "Name"}, mTeamName{this, "TeamName"}, mShipName{this, "ShipName"};
    Child<Sprite> mShipElite{this, "ShipElite"}, mShipType{this, "ShipType"};
    Child<Label> mDamage{this, "Damage"}, mCureCounter{this, "CureCounter?"}, mKillCounter{this, "KillCounter?"},
        mAssistCounter{this, "AssistCounter?"};
    Node mBGOwn{this, "BGOwn"}, mDieSprite{this, "DieSprite"};
  };
  GUIGrid<RankPlayerCell> mPlayerGrid{this, "PlayerGrid"};
  Click mCloseButton{this, "CloseButton", &SideRecord::Close};
};

class BattleBossRankLogic : public SideRecord {};   // against bosses

class BattlePveRankUILogic : public SideRecord {
 public:
  void ReloadDatas() override {
    SideRecord::ReloadDatas();
    mTowers->Update(true);
  }

 private:
  Slot<Towers> mTowers{this, "TeamTower"};
};
