// Reports of battles between teams that know each other: after it they may complain, and give flowers.
#pragma once
#include "handlers/matches/tip_off.h"
#include "reports/BattleTotal.h"
#include "reports/TabbedReport.h"

bool AreComplaintsTaken();   // for three minutes after the battle

class TeamReport : public TabbedReport {
 public:
  void OnUpdate() override;
  void HighlightSelectRole(const std::string& roleId) override { mBattleTotal->HighlightSelectRole(roleId); }

 protected:
  void OnEverybody() override { mBattleTotal->Begin(); }
  bool HasStreaks() const override { return true; }
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

  Slot<ReportScores> mTianTiScore{this, "JieSuan/TianTiScore"};
  Slot<BattleTotal> mBattleTotal{this, "ZCTongJi"};

 private:
  void OnNews() { mBattleTotal->RefreshOperation(); }
  WhileShown mNews{this, &TeamReport::OnNews, onReceiveReportPlayer, OnReceiveReportSM_ROOM_TIP_GIVE_REWARD};
  bool mWereComplaintsTaken = true;
};
