// The report after a stage of the career: what was won, and what for the first time; or what might help next time.
#pragma once
#include "handlers/career/career.h"
#include "reports/AwardItem.h"
#include "reports/BattlePersnalTotal.h"
#include "reports/ReportScreen.h"
#include "ui/cells/MapCareerShipItem.h"

// A ship's damage, done and taken, and what she has mended, beside the others' of the battle.
class PveCarrerReportItem : public GUIGridCell {
 public:
  // Serves two ends: the figures of one ship, and the highest ones of a whole battle against which
  // her bars are measured.
  struct Figures {
    int hurt = 0, beHurt = 0, addHP = 0;
    void Raise(const Figures& other);   // to where the other has more
  };
  // Static, so that the highest figures can be worked out before there is any row to ask.
  static Figures FiguresOf(const Ref<PROTO_MATCH::TReportPlayer>& player);
  // The highest figures must already include this player's own, or her bars would be given more
  // than a full share.
  void InitReport(const Ref<PROTO_MATCH::TReportPlayer>& player, const Figures& most, bool isEnemy = false);

 private:
  Child<Label> mShip{this, "Ship"}, mDamage{this, "Hurt/Label"}, mDecHp{this, "HurtHP/Label"},
      mAddHp{this, "HurtAdd/Label"};
  Child<ProgressBar> mDamageBar{this, "Hurt"}, mDecHpBar{this, "HurtHP"}, mAddHpBar{this, "HurtAdd"};
  Node mSelf{this, "Self"};
};

// What the figures are, for whoever holds their heads.
class PveCarrerReportHeads : public GUIGridCell {
 public:
  void Init() override;

 private:
  void OnPress(SceneObject& head, bool isPressed);
  Node mHurt{this, "Hurt"}, mHurtHp{this, "HurtP"}, mCure{this, "Cure"};
};

class PveCarrerBattleReport : public ReportScreen {
 public:
  void OnClose() override;

 protected:
  void ShowFirstPage() override;
  // Accepts a null own: the awards are then skipped and the result is treated as not won.
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  void OnClickAgainButton();
  void OnTab();
  void InitAward(const ReportPlayer& own, bool hasWon);
  // Players of the given camp go to mOwnShips and all others to mOtherShips, each list in the
  // reverse of the report's order.
  void InitReportList(const Report& report, int camp);
  // Can run more than once for one report, from Fill and through mStage, so it sets grid, ship and
  // text anew each time and adds nothing to what is there.
  void InitRecomend();

  Slot<ReportBanner> mBanner{this, "Banner"};
  Child<Label> mClearanceTime{this, "ClearanceTimeValue"},
      mClearanceTimeLabel{this, "ClearanceTimeLabel", "ID_PVE_CombatTime"}, mWinOrLost{this, "WinOrLost"};
  Node mJieSuan{this, "JieSuan"}, mWin{this, "Win"}, mLost{this, "Lost"}, mFirstReward{this, "FirstReward"};
  Child<Label> mPersonalTitle{this, "PersonalReward/Title", "ID_Pve_PersonalAward"},
      mFirstTitle{this, "FirstReward/Title", "ID_Pve_FirstPassAward"},
      mRecomendTitle{this, "Recomend/Title", "ID_Pve_FailedRecomend"};
  // All three grids share one cell type and are filled by the same helper; only the first-time
  // awards get the first effect.
  GUIGrid<NewReportAwardItem> mUserAwards{this, "PersonalReward/AwardGrid", "AwardItem"},
      mFirstAwards{this, "FirstReward/AwardGrid", "AwardItem"}, mRecomends{this, "RecomendObj", "RecomendItem"};
  Slot<MapCareerShipItem> mRecomendShip{this, "RecomendShipItem"};
  Child<Label> mShipDesc{this, "ShipDesc"};
  Slot<PveCarrerReportHeads> mOwnHeads{this, "ReportMyTypeGrid"}, mOtherHeads{this, "ReportOhterTypeGrid"};
  GUIGrid<PveCarrerReportItem> mOwnShips{this, "ReportMyGrid", "ReportItem"},
      mOtherShips{this, "ReportOhterGrid", "ReportItem"};
  Slot<BattlePersnalTotal> mTongJi{this, "TongJi"};
  // Both toggles lead to OnTab, which reads the two values afresh and needn't know which one was
  // touched.
  Child<Toggle> mJieSuanButton{this, "JieSuanButton", &PveCarrerBattleReport::OnTab, "ID_BattleJieSuan"},
      mTongjiButton{this, "TongjiButton", &PveCarrerBattleReport::OnTab, "ID_PersnalTotal"};
  // The second button has no caption here, because Fill chooses it by the outcome: next level or
  // battle again.
  Click mCloseButton{this, "CloseButton", &PveCarrerBattleReport::OnClose},
      mAgain{this, "AgainBtn", &PveCarrerBattleReport::OnClickAgainButton};
  // Ties the recommendations to the delegate for the ended stage's id: InitRecomend looks that id
  // up, so a change after Fill would otherwise leave an old hint on the screen.
  WhileShown mStage{this, &PveCarrerBattleReport::InitRecomend, OnDelegateRecivePVECarrerEndBattleId};
  // Kept from Fill, since InitRecomend and OnClose also run at times when no report is passed to
  // them.
  bool mHasWon = false;
};
