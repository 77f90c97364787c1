// Kills or points of both sides, and who of them is still afloat.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class NetPlayerInfo;
class ShipController;

// Who counts in line-ups and rankings: no towers, transports or what a skill summons.
List<Ref<NetPlayerInfo>> FightersOf(bool ofTeam);

class CampScores : public GUIGridCell {
 public:
  void Init() override;
  void Update(ShipController& ship);   // every tenth of a second
  int TotalScore() const;              // that wins

 private:
  struct Member : GUIGridCell {
    Child<Sprite> mPip{this, "."};
  };
  struct CampLineUpItem : GUIGridCell {
    void UpdateInfo(const NetPlayerInfo& player, bool isOfTeam);
    Child<Sprite> mIcon{this, "TeamShipIcon"}, mZombieIcon{this, "ZombieShipIcon"};
  };
  void UpdateTeamKillCount(const Any& kills);
  void UpdateCampReport(const Any& report);
  void UpdateKillCount();
  void UpdateMoneyRewardCount();
  void ShowPips(GUIGrid<Member>& grid, bool ofTeam);
  void ShowLineUp(GUIGrid<CampLineUpItem>& grid, bool ofTeam);
  void ShowScores();
  void ShowCounter(Label& counter, int count);

  Child<Label> mTeamCounter{this, "TeamCounter"}, mEnemyCounter{this, "EnemyCounter"}, mModeName{this, "ModeName"};
  Child<Label> mTeamPoints{this, "TeamPoints"}, mEnemyPoints{this, "EnemyPoints"}, mToWin{this, "Score/ToWin"};
  Child<Label> mPlayerKillerCount{this, "PlayerKillerCount"}, mHelpKillerCount{this, "HelpKillerCount"};
  Child<Label> mBountyNum{this, "BountyNum"}, mBountyTitle{this, "BountyTitle"};
  Child<Sprite> mTeamScoreFore{this, "ForeBG_L"}, mEnemyScoreFore{this, "ForeBG_R"};
  Node mSides{this, "Score/Sides"}, mBounty{this, "Bounty"}, mLineUps{this, "LineUp"};
  GUIGrid<Member> mTeamPips{this, "TeamLineUPGrid", "TeamMember"}, mEnemyPips{this, "EnemyLineUPGrid", "EnemyMember"};
  GUIGrid<CampLineUpItem> mTeamLineUp{this, "TeamShips", "TeamShip"}, mEnemyLineUp{this, "EnemyShips", "EnemyShip"};
  Hears mKills{this, MsgCmd_UpdateTeamKillCount, &CampScores::UpdateTeamKillCount};
  Hears mReports{this, MsgCmd_UpdateCampReport, &CampScores::UpdateCampReport};
  int mValues[2]{}, mLosses[2]{};   // of the player's side and the other
  bool mHasPoints = false;          // the server counts them: they stand beside the kills
};
