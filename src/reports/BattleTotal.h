// How two teams fought: their scores, their towers, and everybody's line, with a button to complain or to give.
#pragma once
#include "reports/ReportItem.h"
#include "reports/team_scores.h"

namespace PROTO_MATCH {
struct TReportField;
struct TSM_ROOM_BATTLE_REPORT;
}

// Both sides' scores, as a bar. Fragment `ReportScores`.
class ReportScores : public GUIGridCell {
 public:
  void Init() override;
  void Show(const TeamScores& scores);

 private:
  Child<Sprite> mTeam{this, "Team"}, mEnemy{this, "Enemy"};
  Child<Label> mTeamScore{this, "TeamScore"}, mEnemyScore{this, "EnemyScore"};
  Node mJianTou{this, "JianTou"};   // stands where the bar is divided
  float mJianTouSouX = 0;
};

// What is left of a side's three towers. Fragment `ReportTowers`.
class ReportTowers : public GUIGridCell {
 public:
  void Show(const List<Ref<PROTO_MATCH::TReportField>>& fields);   // a side's

 private:
  struct PvpTowerCell : GUIGridCell {
    void Show(int left, int whole);
    Child<Sprite> mTowerIcon{this, "TowerIcon"}, mFg{this, "Fg"};
    Child<Label> mLabel{this, "Label"};
  };
  Slot<PvpTowerCell> mMain{this, "MainTower"}, mLeft{this, "LeftTower"}, mRight{this, "RightTower"};
};

class BattleTotal : public GUIGridCell {
 public:
  void Init() override;
  void Show(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, const Ref<PROTO_MATCH::TReportPlayer>& own);
  void RefreshOperation();   // a gift was given, a complaint taken, or its time is over
  void HighlightSelectRole(const std::string& roleId);
  void Begin();   // the page has come up

 private:
  struct Mode : GUIGridCell {   // one of the three things that the lines' buttons do
    Node mSelect{this, "Select"};
  };
  struct TeamInfo : GUIGridCell {
    Child<Label> mTitle{this, "Title"}, mValue{this, "Value"};
  };
  void SetOperation(ReportItem::Operation operation);
  void OnReport() { SetOperation(ReportItem::Complain); }
  void OnFlower() { SetOperation(ReportItem::GiveFlowers); }
  void OnEgg() { SetOperation(ReportItem::ThrowEggs); }
  void ForEachLine(const std::function<void(ReportItem&, bool isOfTeam)>& call);

  Slot<ReportScores> mTianTiScore{this, "TianTiScore"};
  Node mTowers{this, "Towers"};
  Slot<ReportTowers> mTeamTower{this, "TeamTower"}, mEnemyTower{this, "EnemyTower"};
  Slot<TeamInfo> mLeftTianTi{this, "LeftTianTi"}, mRightTianTi{this, "RightTianTi"};
  Node mPvpReportObj{this, "PvpTeam"}, mZombieReportObj{this, "ZombieTeam"};
  GUIGrid<ReportItem> mTopReportList{this, "ReportTopScroll/ReportGrid", "ReportItem"},
      mBottomReportList{this, "ReportBottomScroll/ReportGrid", "ReportItem"},
      mZombieReportList{this, "ReportZombieScroll/ReportGrid", "ReportItem"};
  Child<Label> mTopReport{this, "ReportTopTypeGrid/Report/Label"},
      mZombieReport{this, "ReportZombieTypeGrid/Report/Label"};
  Click mReportBtn{this, "ReportBtn", &BattleTotal::OnReport, "ID_BattleReport"},
      mFlowerBtn{this, "FlowerBtn", &BattleTotal::OnFlower, "ID_FlowerButton"},
      mEggBtn{this, "EggBtn", &BattleTotal::OnEgg, "ID_SlipperButton"};
  Slot<Mode> mReportMode{this, "ReportBtn"}, mFlowerMode{this, "FlowerBtn"}, mEggMode{this, "EggBtn"};
  ReportItem::Operation mOperation = ReportItem::Complain;
};
