// The report after most battles.
#pragma once
#include "handlers/matches/arena.h"
#include "reports/ReportItem.h"
#include "reports/ReportTask.h"
#include "reports/TabbedReport.h"
#include "ui/cells/ShipFace.h"

class BattleReportUILogic : public TabbedReport {
 public:
  void HighlightSelectRole(const std::string& roleId) override;

 protected:
  void ShowFirstPage() override;
  void OnEverybody() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  struct AwardGroup : GUIGridCell {
    GUIGrid<BaseAwardItem> mCells{this, "Award", "AwardItem"};
  };
  struct Best : GUIGridCell {   // of all players
    void Show(const Ref<PROTO_MATCH::TSM_ROOM_REPORT_SHIP>& ship);
    Child<Label> mName{this, "MaxKilName|MaxHurtMyName"}, mCount{this, "MaxKillKillCount|MaxHurtHurtCount"};
  };
  void OnShare();
  void ShowAwards(const ReportPlayer& own);
  void ShowShip(const Ref<ReportPlayer>& own);
  void ShowSeason(const ReportPlayer& own);
  void ShowBest();

  Click mSNSShareButton{this, "SNSShareButton", &BattleReportUILogic::OnShare, "ID_Share"};
  Node mGuildClose{this, "GuideClose"};   // shows newcomers how it goes on

  Slot<ShipFace> mReportShipItem{this, "ShipItem"};
  Child<Label> mMyInfoNameLabel{this, "MyName"};
  Child<Label> mMyKillCountLabel{this, "MyInfo/KillCount"}, mMyKillLabel{this, "MyInfo/Kill"};
  Child<Label> mMyHurtCountLabel{this, "MyInfo/HurtCount"}, mMyHurtLabel{this, "MyInfo/Hurt"};
  Slot<Best> mMaxKill{this, "MaxKillInfo"}, mMaxHurt{this, "MaxHurtInfo"};

  Slot<AwardGroup> mAllAward{this, "AllAward"}, mBaseAward{this, "BaseAward"}, mMvpAward{this, "MvpAward"},
      mDCardAward{this, "DCardAward"}, mOtherAward{this, "OtherAward"};
  Slot<ReportTask> mTaskAward{this, "TaskAward"};
  Node mAwardGroup{this, "AwardProp"};
  GUIGrid<AwardItem> mDropList{this, "AwardGrid", "AwardItem"};

  Node mSeasonInfoObj{this, "SeasonInfo"};
  Child<Label> mSeasonScore{this, "SeasonScore"}, mSeasonFightNum{this, "SeasonFightCut"},
      mSeasonScoreNum{this, "SeasonScoreNum"}, mCurSeasonScore{this, "CurSeasonScore"};

  Node mBounty{this, "ReportTypeGrid/Bounty"};
  GUIGrid<ReportItem> mReportList{this, "ReportGrid", "ReportItem"};
  WhileShown mSupplements{this, &BattleReportUILogic::ShowBest, OnReceiveBattleReportShip};
};
