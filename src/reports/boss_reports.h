// Reports of battles with bosses: it is the damage that counts.
#pragma once
#include "handlers/guild/guild_boss.h"
#include "reports/BattlePersnalTotal.h"
#include "reports/PveCarrerBattleReport.h"
#include "reports/ReportScreen.h"

// Lays out the screen that boss battles share: a banner, the time taken, the player's own hurt and
// rank, and a grid of damage figures. The two variants derive from it and override Fill to add
// what differs: a ranked grid of members for a fleet's boss, heads and a list of report items for
// everybody's boss.
class BossReport : public ReportScreen {
 public:
  void ShowUI(const Any& param) override;

 protected:
  // Does nothing, as this screen has no tabs of which one would have to be switched on.
  void ShowFirstPage() override {}
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  bool HasGoneWell(const Report&, const Ref<ReportPlayer>&) const override { return true; }   // as its banner says

  Child<Label> mMyHurt{this, "MyHurt"}, mMyRank{this, "MyRank"};

 private:
  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Label> mTime{this, "ClearanceTimeValue"}, mTimeTitle{this, "ClearanceTimeLabel", "ID_PVE_CombatTime"};
  GUIGrid<BattlePersnalTotal::BattleBottomData> mDamages{this, "Row1/Grid", "DataItem"};
  Click mCloseButton{this, "CloseButton", &BossReport::OnClose};
};

class BattleBossPveReportUILogic : public BossReport {   // a fleet's boss: its members by damage
 protected:
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  struct ReportRankItem : GUIGridCell {
    Child<Sprite> mRankBg{this, "RankBg"}, mBgLeft{this, "BgLeft"};
    Child<Label> mRank{this, "Rank"}, mName{this, "Name"}, mShip{this, "Ship"}, mHurt{this, "Hurt"};
    Node mSelf{this, "Self"};
  };
  void UpdateMemberInfo();
  GUIGrid<ReportRankItem> mReportRankItems{this, "ReportGrid", "ReportItem"};
  // Figures may come after the report was filled; the event then runs UpdateMemberInfo without
  // another Fill.
  WhileShown mNews{this, &BattleBossPveReportUILogic::UpdateMemberInfo, OnDelegateReceiveBossPersonalInfo};
};

class BattleWorldBossReportUILogic : public BossReport {   // everybody's boss: those who fought side by side
 protected:
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  Slot<PveCarrerReportHeads> mHeads{this, "ReportMyTypeGrid"};
  GUIGrid<PveCarrerReportItem> mReportList{this, "ReportMyGrid", "ReportItem"};
};
