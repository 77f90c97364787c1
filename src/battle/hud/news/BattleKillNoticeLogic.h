// Announces first blood, double and triple kills, streaks and their end, and sunk bosses, one after the other.
#pragma once
#include "battle/control/battle_events.h"
#include "battle/hud/Hears.h"
#include "engine/world/particle_effect.h"
#include "ui/framework/screen.h"

class BattleKillNoticeLogic : public Screen {
 public:
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void AddNotice(const BattleKillNoticeData& data) { mNoticeData.push_back(data); }

 private:
  void OnReveiveNoticeMoba(const Any& notice);
  void OnReveiveNoticeMobaLocal(const Any& notice) { AddNotice(notice.Get<BattleKillNoticeData>()); }
  void ShowNotice(const BattleKillNoticeData& data);
  bool FindPlace();   // false: there is none now
  Node mWeizhi{this, "Weizhi"};
  Child<Sprite> mBand{this, "Band"};
  Child<ParticleEffect> mBurst{this, "Burst"};
  Child<Label> mKillNoticeName{this, "KillNoticeName"}, mKillerName{this, "KillerName"};
  Hears mServers{this, MsgCmd_NoticeMoba, &BattleKillNoticeLogic::OnReveiveNoticeMoba};
  Hears mOwn{this, MsgCmd_NoticeMobaLocal, &BattleKillNoticeLogic::OnReveiveNoticeMobaLocal};
  List<BattleKillNoticeData> mNoticeData;   // that wait
  BattleKillNoticeData mShown;
  float mTimeLeft = 0;
};
