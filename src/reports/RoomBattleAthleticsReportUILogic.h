// The report after battles in a room of the players' own.
#pragma once
#include "reports/BattleTotal.h"
#include "reports/TabbedReport.h"

// Who won the stake. The page is there for battles with one.
class JieSuan : public GUIGridCell {
 public:
  // own may be empty; then no stake counts as the player's own. It is called for battles without a
  // stake too, where the amount reads 0.
  void Show(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, const Ref<PROTO_MATCH::TReportPlayer>& own);

 private:
  // One winner with his ship and his share of the stake; mMyBox marks the player himself.
  struct PlayerItem : GUIGridCell {
    Node mMyBox{this, "MyBox"};
    Child<Label> mName{this, "Name"}, mShip{this, "Ship"}, mReward{this, "JieSuanReward"};
  };
  void ShowStakes(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, int ownCamp);
  Child<Label> mVictoryTeamName{this, "VictoryTeamName"}, mFailureTeamName{this, "FailureTeamName"};
  // Names ending in 1 are for the own side's stake, those in 2 for the other side's. There is room
  // for one player each, so of several on a side the last is shown.
  Child<Label> mMortgageTeamName1{this, "MortgageTeamName1"}, mMortgageTeamName2{this, "MortgageTeamName2"};
  Child<Label> mMortgagePlayerName1{this, "MortgagePlayerName1"}, mMortgagePlayerName2{this, "MortgagePlayerName2"};
  Child<Label> mMortgageNum{this, "MortgageNum"};
  GUIGrid<PlayerItem> mPlayers{this, "PlayerGrid", "PlayerItem"};
};

// Both sides' players, and what decided the battle.
class ZCTongJi : public GUIGridCell {
 public:
  void Show(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, const Ref<PROTO_MATCH::TReportPlayer>& own);
  void HighlightSelectRole(const std::string& roleId);
  void PlayEffect();

 private:
  void ShowScores(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, int ownCamp);
  void ShowKills(const PROTO_MATCH::TSM_ROOM_BATTLE_REPORT& report, int ownCamp);
  // Show turns on either this or mDefaultScore, never both; mVictoryDesc goes with the latter.
  Slot<ReportScores> mTianTiScore{this, "TianTiScore"};
  Node mDefaultScore{this, "DefaultScore"};
  Child<Label> mModeTitle{this, "ModeTitle"}, mTeamKills{this, "DefaultScore/TeamScore"},
      mEnemyKills{this, "DefaultScore/EnemyScore"};
  Child<Label> mTeamPoints{this, "TeamPoints"}, mEnemyPoints{this, "EnemyPoints"};   // where the server counts them
  Child<Label> mTeamName{this, "TeamName1"}, mEnemyTeamName{this, "TeamName2"};
  Child<Label> mModeName{this, "ModeName"}, mMapName{this, "MapName"}, mVictoryDesc{this, "VictoryDesc"};
  // The own side is on the left, all others on the right.
  GUIGrid<ReportItem> mLTItems{this, "LTGrid", "ItemBG"}, mRTItems{this, "RTGrid", "ItemBG"};
};

// Binds the nodes "JieSuan" and "ZCTongJi" a second time: TabbedReport switches them on and off as
// plain nodes, while the slots here fill them.
class RoomBattleAthleticsReportUILogic : public TabbedReport {
 public:
  void HighlightSelectRole(const std::string& roleId) override { mZCTongJi->HighlightSelectRole(roleId); }

 protected:
  void ShowFirstPage() override { ChoosePage(Everybody); }
  // Runs when the page comes up from hidden, not at each touch of its tab.
  void OnEverybody() override { mZCTongJi->PlayEffect(); }
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  Slot<JieSuan> mJieSuan{this, "JieSuan"};
  Slot<ZCTongJi> mZCTongJi{this, "ZCTongJi"};
};
