// The room of a team that fights other teams: its captain chooses how, and which ships may come.
#pragma once
#include "social/teams/TeamModeChoice.h"
#include "social/teams/TeamRoom.h"
#include "ui/cells/ShipLimitRule.h"

class SocialPVPTeamUILogic : public TeamRoom {
 public:
  void LoadResource() override;

 private:
  void ShowBattle(const stTeam& team) override;
  void ShowSelectShipFrame() override;
  void Prepare(int ship) override;
  void StartBattle(const stTeam&) override { SendToServerSocialTeamMatchEnter(); }
  bool MayGetReady(const stTeam& team) override;
  void RefreshShipLimit(const stTeam& team);

  Slot<TeamModeChoice> mChoice{this, "TopMenu"};
  Slot<ShipLimitRule> mShipRule{this, "ShipNumberGrid"};
};
