// The report after most battles: what the player has earned, what he did, and how everybody fought.
#pragma once
#include "handlers/matches/arena.h"
#include "reports/AwardItem.h"
#include "reports/BattlePersnalTotal.h"
#include "reports/ReportItem.h"
#include "reports/ReportScreen.h"
#include "ui/cells/ShipFace.h"

class BattleReportUILogic : public ReportScreen {
 public:
  void HighlightSelectRole(const std::string& roleId) override;

 protected:
  void ShowFirstPage() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  struct AwardGroup : GUIGridCell {
    GUIGrid<BaseAwardItem> mCells{this, "Award", "AwardItem"};
  };
  struct Best : GUIGridCell {   // of all players
    void Show(const Ref<PROTO_MATCH::TSM_ROOM_REPORT_SHIP>& ship);
    Child<Label> mName{this, "MaxKilName|MaxHurtMyName"}, mCount{this, "MaxKillKillCount|MaxHurtHurtCount"};
  };

  void OnTab();
  void OnShare();
  void ShowAwards(const ReportPlayer& own);
  void ShowShip(const ReportPlayer& own);
  void ShowTask(const ReportPlayer& own);
  void ShowDrops(const ReportPlayer& own);
  void ShowSeason(const ReportPlayer& own);
  void ShowBest();
  void ShowPlayers(const Report& report, const Ref<ReportPlayer>& own);

  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Toggle> mJieSuanButton{this, "JieSuanButton", &BattleReportUILogic::OnTab, "ID_BattleJieSuan"},
      mTongJiButton{this, "TongjiButton", &BattleReportUILogic::OnTab, "ID_PersnalTotal"},
      mZCTongJiButton{this, "ZCTongjiButton", &BattleReportUILogic::OnTab, "ID_ZCTotal"};
  Node mJieSuanObject{this, "JieSuan"}, mZCTongJiObject{this, "ZCTongJi"};
  Slot<BattlePersnalTotal> mBattlePersnalTotal{this, "TongJi"};
  Click mCloseButton{this, "CloseButton", &BattleReportUILogic::OnClose};
  Click mSNSShareButton{this, "SNSShareButton", &BattleReportUILogic::OnShare, "ID_Share"};
  Node mGuildClose{this, "GuideClose"};   // shows newcomers how it goes on

  Slot<ShipFace> mReportShipItem{this, "ShipItem"};
  Child<Label> mMyInfoNameLabel{this, "MyName"};
  Child<Label> mMyKillCountLabel{this, "MyInfo/KillCount"}, mMyKillLabel{this, "MyInfo/Kill"};
  Child<Label> mMyHurtCountLabel{this, "MyInfo/HurtCount"}, mMyHurtLabel{this, "MyInfo/Hurt"};
  Slot<Best> mMaxKill{this, "MaxKillInfo"}, mMaxHurt{this, "MaxHurtInfo"};

  Slot<AwardGroup> mAllAward{this, "AllAward"}, mBaseAward{this, "BaseAward"}, mMvpAward{this, "MvpAward"},
      mDCardAward{this, "DCardAward"}, mOtherAward{this, "OtherAward"};
  Node mAwardGroup{this, "AwardProp"};
  GUIGrid<AwardItem> mDropList{this, "AwardGrid", "AwardItem"};

  Node mTaskAwardObj{this, "TaskAward"}, mTaskAwardCurrency{this, "CurrencyTaskAward"};
  Child<Label> mTaskAwardMeritCount{this, "MeritTaskAward/Count"},
      mTaskAwardMeritName{this, "MeritTaskAward/Name", "ID_GongJi"};
  Child<Label> mTaskAwardCurrencyCount{this, "CurrencyTaskAward/Count"},
      mTaskAwardCurrencyName{this, "CurrencyTaskAward/Name"};
  Child<Sprite> mTaskAwardCurrencySp{this, "CurrencyTaskAward/Icon"};
  GUIGrid<AwardItem> mTaskAwardGrid{this, "TaskAwardGrid", "TaskAwardItem"};
  Child<Label> mTaskDesc{this, "TaskInfo"}, mTaskFinishLabel{this, "StatusLabel"};
  Child<Sprite> mTaskFinishBG{this, "Finish"};

  Node mSeasonInfoObj{this, "SeasonInfo"};
  Child<Label> mSeasonScore{this, "SeasonScore"}, mSeasonFightNum{this, "SeasonFightCut"},
      mSeasonScoreNum{this, "SeasonScoreNum"}, mCurSeasonScore{this, "CurSeasonScore"};

  Node mBounty{this, "ReportTypeGrid/Bounty"};
  GUIGrid<ReportItem> mReportList{this, "ReportGrid", "ReportItem"};
  WhileShown mSupplements{this, &BattleReportUILogic::ShowBest, OnReceiveBattleReportShip};
};
