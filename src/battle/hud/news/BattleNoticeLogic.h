// Praise in the middle of the screen: the player has sunk a ship.
#pragma once
#include "battle/control/battle_events.h"
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

class BattleNoticeLogic : public Screen {
 public:
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void ShowNotice(const BattleDeathNotice& notice);

 private:
  void OnPlayerKillShip(const Any& notice) { ShowNotice(notice.Get<BattleDeathNotice>()); }
  void ShowStars(int count);
  void PlayKillEffect();
  void KeepClearOfSight();
  Node mOffset{this, "Offset"};
  Node mKillParticle{this, "KillEffect"};
  Child<Label> mWinDeathLabel{this, "InfoContent"};
  Child<Sprite> mStars[3]{{this, "Star1"}, {this, "Star2"}, {this, "Star3"}};
  Hears mKills{this, MsgCmd_PlayerKillInfo, &BattleNoticeLogic::OnPlayerKillShip};
  float CurTime = -1;   // seconds that the notice has been shown; below 0: there is none
};
