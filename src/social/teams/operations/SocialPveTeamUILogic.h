// The room of a team that fights the computer: what awaits it, which ships are advised, and when it pays best.
#pragma once
#include "handlers/social/team_pve.h"
#include "social/teams/TeamRoom.h"
#include "social/teams/operations/Attempts.h"
#include "social/teams/operations/operations.h"
#include "ui/cells/DropDown.h"
#include "ui/cells/ShipLimitRule.h"

// Adapts the general team room to battles against the computer by overriding its hooks. The
// overrides share mStdGlobalPVE, which ShowBattle renews from the team's mode, so they must cope
// with null when the mode names no battle. Levels, fleet count and attempts are drawn along with
// it.
class SocialPveTeamUILogic : public TeamRoom {
 public:
  void LoadResource() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  void ShowBattle(const stTeam& team) override;
  void ShowSelectShipFrame() override;
  void Prepare(int ship) override;
  void StartBattle(const stTeam& team) override;
  bool IsOpenToOthers() const override;
  float PauseBetweenCalls() const override { return 60; }
  const char* ScreenBelow() const override { return "SocialPveUILogic"; }
  void ShowLevels(const StdGlobalPVE& battle);
  void ShowFleet(const stTeam& team, int wanted);

  Row<StdGlobalPVE> mStdGlobalPVE;
  // Kept in step with the names in mTeamDifficulty, whose chosen index is looked up here.
  List<OperationLevel> mLevels;   // to choose from
  Slot<DropDown> mTeamDifficulty{this, "BattleType"};
  Slot<ShipLimitRule> mAdvice{this, "ShipNumberGrid"};
  Slot<Attempts> mAttempts{this, "Attempts"};
  Child<Label> mPVEName{this, "PVEName"}, mPveRecommendTitle{this, "PveRecommendTitle"};
  Child<Label> mHotTimeLabel{this, "HotTimeLabel", "ID_SocialPveHotTimeSurplus"}, mHotTimeValue{this, "HotTimeValue"};
  Child<Label> mFleetTitle{this, "FleetTitle", "ID_SocialPveFleetTitle"}, mFleetMemberNum{this, "FleetMemberNum"};
  // Attempts come with the first of these messages, members' fleets with the second; either
  // redraws the room, as both may arrive after it opened.
  WhileShown mCounts{this, &SocialPveTeamUILogic::ReloadDatas, OnDelegateReceiveGlobalPveInfo,
                     OnReceiveQueryRoleInfoBat};
};
