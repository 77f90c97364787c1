// Reports of battles against the computer: what the player's side has won, how everybody did, and his own figures.
#pragma once
#include "handlers/matches/tip_off.h"
#include "reports/AwardItem.h"
#include "reports/BattlePersnalTotal.h"
#include "reports/ReportItem.h"
#include "reports/ReportScreen.h"

namespace PROTO_MATCH {
// Splits the report of a battle against the computer into a common screen and what each kind of
// mission decides. The base draws the banner, the groups of prizes, the ranking and the player's
// own figures, with two toggles to switch panes. Its Fill asks ResultOf and Ranking for the
// contents, which the subclasses supply through Result and Prizes. They also give the rows their
// operations: complaints, or flowers and eggs.
struct TItem;
}

class PveReport : public ReportScreen {
 public:
  void HighlightSelectRole(const std::string& roleId) override;

 protected:
  using Items = List<Ref<PROTO_MATCH::TItem>>;
  // One group on the screen. It needs items or a text in none, or else Fill drops it.
  struct Prizes {
    std::string title;
    Items items;
    std::string none;     // said when there are none
    bool isHot = false;   // more than usual, these days
  };
  // The defaults count: a Result returned as {} shows Over with no text and no prizes, and several
  // kinds of raid leave the outcome unset on purpose.
  struct Result {
    ReportBanner::Outcome outcome = ReportBanner::Over;
    std::string text;   // how far they have come, or why they have failed
    List<Prizes> prizes;
  };
  // Takes a row of any table that has Name and FailDescribe. Its body stands in the .cpp, so it
  // can be used only there.
  template <class Mission>
  static Result LostAt(const Row<Mission>& mission);
  // Must cope with a null own record. Fill and HasGoneWell each call it, so it has to give the
  // same answer for the same report.
  virtual Result ResultOf(const Report& report, const Ref<ReportPlayer>& own) const = 0;
  // The order returned gives the places: the first player gets place 1.
  virtual List<Ref<ReportPlayer>> Ranking(const Report& report) const = 0;
  void ShowFirstPage() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  bool HasGoneWell(const Report& report, const Ref<ReportPlayer>& own) const override;   // as its banner says

  GUIGrid<ReportItem> mReportList{this, "ReportGrid", "ReportItem"};
  Child<Label> mReportHead{this, "Report/Label", "ID_BattleReport"};   // over the buttons for complaints

 private:
  struct Group : GUIGridCell {
    void Show(const Prizes& prizes);
    Child<Label> mTitle{this, "Title"}, mNone{this, "RewardIsNull"};
    Node mHot{this, "HotReward"};
    GUIGrid<AwardItem> mItems{this, "AwardGrid", "AwardItem"};
  };
  void OnTab();
  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Label> mText{this, "AwardRound"}, mTime{this, "ClearanceTimeValue"},
      mTimeTitle{this, "ClearanceTimeLabel", "ID_PVE_CombatTime"};
  GUIGrid<Group> mGroups{this, "GrdReward", "RewardGroup"};
  Node mJieSuanObject{this, "JieSuan"};
  Node mKillHead{this, "KillHead"}, mDeathHead{this, "DeathHead"}, mAssistsHead{this, "AssistsHead"};
  Slot<BattlePersnalTotal> mBattlePersnalTotal{this, "TongJi"};
  Child<Toggle> mJieSuanButton{this, "JieSuanButton", &PveReport::OnTab, "ID_BattleJieSuan"},
      mTongjiButton{this, "TongjiButton", &PveReport::OnTab, "ID_PersnalTotal"};
  Click mCloseButton{this, "CloseButton", &PveReport::OnClose};
};

class BattlePveRepotUILogic : public PveReport {   // of a fleet's expeditions
 protected:
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  void ShowComplaints();
  // Only the operations of the rows are set again; prizes and ranking stay as they were filled.
  WhileShown mComplaints{this, &BattlePveRepotUILogic::ShowComplaints, onReceiveReportPlayer};
  Result ResultOf(const Report& report, const Ref<ReportPlayer>& own) const override;
  List<Ref<ReportPlayer>> Ranking(const Report& report) const override;   // by ships sunk
};

class BattleSocialPveRepotUILogic : public PveReport {   // of raids that anybody may join, also those of festivals
 public:
  void HighlightSelectRole(const std::string& roleId) override;

 protected:
  void ShowFirstPage() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  void GoBack() override;

 private:
  Result ResultOf(const Report& report, const Ref<ReportPlayer>& own) const override;
  List<Ref<ReportPlayer>> Ranking(const Report& report) const override;   // by damage, then by repairs
  void ShowOperation();
  void OnFlower() {
    mOperation = ReportItem::GiveFlowers;
    ShowOperation();
  }
  void OnEgg() {
    mOperation = ReportItem::ThrowEggs;
    ShowOperation();
  }
  Click mFlowerBtn{this, "FlowerBtn", &BattleSocialPveRepotUILogic::OnFlower, "ID_FlowerButton"},
      mEggBtn{this, "EggBtn", &BattleSocialPveRepotUILogic::OnEgg, "ID_SlipperButton"};
  Node mFlowerSelect{this, "FlowerBtn/Select"}, mEggSelect{this, "EggBtn/Select"};
  // A gift given or a player reported may change what the rows offer, so either event hands them
  // the current operation again.
  WhileShown mNews{this, &BattleSocialPveRepotUILogic::ShowOperation, OnReceiveReportSM_ROOM_TIP_GIVE_REWARD,
                   onReceiveReportPlayer};
  // Setting it changes nothing on the screen by itself: the rows and the marks on the buttons get
  // it through ShowOperation.
  ReportItem::Operation mOperation = ReportItem::GiveFlowers;
};
