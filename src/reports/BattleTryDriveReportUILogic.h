// The report after a ship was tried out.
#pragma once
#include "handlers/matches/arena.h"
#include "reports/BattlePersnalTotal.h"
#include "reports/OwnShip.h"
#include "reports/ReportScreen.h"

// Splits the report between two toggles with a node each. Both share OnTab, which reads the
// toggles' values instead of being told which was touched. Fill draws both pages at once, so
// switching only shows and hides them. A later message about the ship redraws just the best
// results through ShowBest.
class BattleTryDriveReportUILogic : public ReportScreen {
 protected:
  void ShowFirstPage() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  void OnTab();
  void ShowBest() { mPlayerInfo->ShowBest(); }
  Child<Label> mResultLabel{this, "ResultLabel", "ID_TryDrive_BattleResult"};
  Slot<OwnShip> mPlayerInfo{this, "PlayerInfo"};
  Child<Toggle> mZhanChangBiaoXian{this, "ZhanChangBiaoXian", &BattleTryDriveReportUILogic::OnTab,
                                   "ID_TryDrive_BattlePerformance"},
      mShuJuTongJi{this, "ShuJuTongJi", &BattleTryDriveReportUILogic::OnTab, "ID_TryDrive_BattleStatistics"};
  Node mBiaoXianNode{this, "BiaoXianNode"}, mTongJiNode{this, "TongJiNode"};
  Slot<BattlePersnalTotal> mTotals{this, "Pages"};
  Click mCloseButton{this, "CloseButton", &BattleTryDriveReportUILogic::OnClose};
  WhileShown mSupplements{this, &BattleTryDriveReportUILogic::ShowBest, OnReceiveBattleReportShip};
};
