// The room of a team that fights other teams: its captain chooses how, and which ships may come.
#pragma once
#include "social/teams/TeamRoom.h"
#include "ui/cells/DropDown.h"
#include "ui/cells/ShipLimitRule.h"

struct StdTeamMode;

class SocialPVPTeamUILogic : public TeamRoom {
 public:
  void LoadResource() override;

 private:
  void ShowBattle(const stTeam& team) override { RefreshShipLimit(team), UpdateTopMenu(team); }
  void ShowSelectShipFrame() override;
  void Prepare(int ship) override;
  void StartBattle(const stTeam&) override { SendToServerSocialTeamMatchEnter(); }
  bool MayGetReady(const stTeam& team) override;
  void RefreshShipLimit(const stTeam& team);
  void UpdateTopMenu(const stTeam& team);

  Slot<DropDown> mTeamBattleMode{this, "BattleType"}, mTeamSelectLevel{this, "SelectLevel"};
  Slot<ShipLimitRule> mShipRule{this, "ShipNumberGrid"};
  List<Row<StdTeamMode>> mLevels;   // that the captain may choose
  List<std::uint32_t> mModes;       // MATCH_MODE
};
