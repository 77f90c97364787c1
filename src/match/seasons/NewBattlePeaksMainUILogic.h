// The season's two sides: the peak battle, for which the player looks by himself, and the stars' road of the fleets'
// cups.
#pragma once
#include "handlers/matches/esports.h"
#include "handlers/matches/esports_season.h"
#include "match/seasons/CupSeasonBoards.h"
#include "ui/framework/screen.h"

// Show draws the whole record, while Update renews only what depends on the clock. It keeps no
// data of its own: everything is read afresh from Player, EsportsSeason and CycleActivities.
class NewBattlePeaksUILogic : public GUIGridCell {   // the player's record, and the queue
 public:
  void Show();
  void Update();   // in each frame

 private:
  void UpdateSeasonInfo();
  void UpdateDJSLabel();
  void ClickMatch();
  void ClickHelp();
  void SingUpFleetBattle();

  Child<Texture> mHeadIcon{this, "IconTexture"};
  Child<Label> mMyName{this, "Name"}, mRank{this, "Value1"}, mRankCount{this, "Value2"}, mWinRate{this, "Value3"},
      mRateShipName{this, "Value4"}, mFirstRankName{this, "FirstRankName"}, mPeaksTimeLeft{this, "TimeLefDesc"},
      mPeaksBattleTimeLeft{this, "BattleTimeLeft"}, mNowCount{this, "Count"}, mNowSocre{this, "Score"},
      mTitleTime{this, "TitleTime"}, mTitleLableDesc{this, "TitleLabelDesc"}, mMatchLabel{this, "MatchLabel"};
  // Fixed captions, set by their keys alone. They are members only so that they are bound to their
  // nodes; a new one needs the array size raised too.
  Child<Label> mCaptions[7]{
      {this, "FirstRankDesc", "ID_BattleRank_FirstDesc"},   {this, "Rank1", "ID_PeaksBattle_RankDesc"},
      {this, "Rank2", "ID_PeaksBattle_BattleCountDesc"},    {this, "Rank3", "ID_PeaksBattle_WinRateDesc"},
      {this, "Rank4", "ID_PeaksBattle_RateShipDesc"},       {this, "MatchCount", "ID_PeaksBattle_MatchCountDesc"},
      {this, "MatchScore", "ID_PeaksBattle_MatchScoreDesc"}};
  // Bound to the same node as mMatchBtn below: this one changes its look, the other takes the
  // touch.
  Child<Sprite> mMatchSp{this, "MatchBtn"};
  Click mMatchBtn{this, "MatchBtn", &NewBattlePeaksUILogic::ClickMatch};
  Click mHelpButton{this, "HelpButton", &NewBattlePeaksUILogic::ClickHelp};
  Click mFleetBattleBtn{this, "FleetBattleBtn", &NewBattlePeaksUILogic::SingUpFleetBattle, "ID_Rank_TeamsSeason"};
  // Runs the full Show again when season info is announced, which fills the labels that
  // UpdateSeasonInfo had to leave.
  WhileShown mNews{this, &NewBattlePeaksUILogic::Show, OnDelegateEsportSeasonInfo};
};

// One screen with two sides, of which one is visible. OnOpen picks the wanted side, ReloadDatas
// checks it against the features that are open, and SetSwitchTag shows it; the tabs go straight to
// SetSwitchTag. OnUpdate follows mOpenType, so that field must name the visible side.
class NewBattlePeaksMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a PeaksBattleType; none: as it was left
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Callers pass these as a plain int through OnOpen, so the order matters: 0 is StarRoad and 1 is
  // Peaks.
  enum PeaksBattleType { StarRoad, Peaks };
  struct Tab : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
    Node mMark{this, "Sprite"};
  };
  void SetSwitchTag(PeaksBattleType type);
  // Has no check like the one below, so touching the tab again draws the record anew.
  void ClickPeaksBattle() { SetSwitchTag(Peaks); }
  void ClickStarRoad() {   // once there, the season in view stays
    if (mOpenType != StarRoad) SetSwitchTag(StarRoad);
  }
  void ClickRankButton();
  void ClickCombat();
  void OnReciveEsportInfoSelf();
  PeaksBattleType mOpenType = Peaks;

  Click mCloseButton{this, "CloseButton", &NewBattlePeaksMainUILogic::OnClose};
  // mPeaksNode and mCupNode name the same nodes as the slots mPeaksBattleUI and mCupMatchUI: the
  // nodes are switched on and off, the slots fill them.
  Node mTagBgs{this, "TagBgs"}, mPeaksNode{this, "Peaks"}, mCupNode{this, "CupMatchSeason"};
  // Each tab shares its node with a Click below; the slot holds the label and mark, the Click
  // takes the touch.
  Slot<Tab> mPeaksTag{this, "PeaksBtn"}, mStarRoadTag{this, "StarRoad"};
  Click mPeaksButton{this, "PeaksBtn", &NewBattlePeaksMainUILogic::ClickPeaksBattle};
  Click mStarRoadButton{this, "StarRoad", &NewBattlePeaksMainUILogic::ClickStarRoad};
  Click mRankButton{this, "RankButton", &NewBattlePeaksMainUILogic::ClickRankButton};
  Click mCombatReward{this, "CombatRewardButton", &NewBattlePeaksMainUILogic::ClickCombat};
  Slot<NewBattlePeaksUILogic> mPeaksBattleUI{this, "Peaks"};
  Slot<CupSeasonBoards> mCupMatchUI{this, "CupMatchSeason"};
  WhileShown mEntered{this, &NewBattlePeaksMainUILogic::OnReciveEsportInfoSelf, OnDelegateReciveEsportInfo};
};

// Uses the same boards as the star road side above and in the same order: Begin at opening, Show
// at each reload, then Update while the screen is on top.
class CupMatchSeasonUILogic : public Screen {   // the cups by themselves
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override { mBoards->Show(); }
  void OnUpdate() override;

 private:
  Click mCloseButton{this, "CloseButton", &CupMatchSeasonUILogic::OnClose};
  Slot<CupSeasonBoards> mBoards{this, "Centre"};
};
