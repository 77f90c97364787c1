// Presents one kill at a time, with both players' heads: in the modes where every ship counts.
#pragma once
#include "battle/control/battle_events.h"
#include "battle/hud/Hears.h"
#include "engine/world/particle_effect.h"
#include "ui/framework/screen.h"

class BattleKillShowUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void AddMData(const BattleKillShowNotice& notice) { mDatas.push_back(notice); }

 private:
  void OnNoticePlayerDieShow(const Any& notice);
  void ShowFirst();
  Node mKillShowInfo{this, "KillShowInfo"}, mKillType_Effect{this, "KillTypeEffect"};
  Child<Texture> mLeftPlayerIcon{this, "LeftPlayerIcon"}, mRightPlayerIcon{this, "RightPlayerIcon"};
  Child<Label> mLeftPlayerName{this, "LeftPlayerName"}, mRightPlayerName{this, "RightPlayerName"};
  Child<Sprite> mLeftPlayerBG{this, "LeftPlayerBG"}, mRightPlayerBG{this, "RightPlayerBG"}, mKillType{this, "KillType"};
  Child<ParticleEffect> mFlare{this, "Flare"};
  Child<Sprite> mLeftFace{this, "LeftFace"}, mRightFace{this, "RightFace"};   // of players without a picture
  Hears mKills{this, MsgCmd_NoticePlayerDie, &BattleKillShowUILogic::OnNoticePlayerDieShow};
  List<BattleKillShowNotice> mDatas;   // the first one is shown
  float mUpdateShow = 0;               // seconds until the next: it stays for two, and one is a pause
};
