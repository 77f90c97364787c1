// How a team fights: the mode, and the stars of its ships. `Slot<TeamModeChoice> mChoice{this, "TopMenu"};`
#pragma once
#include "ui/cells/DropDown.h"

struct StdTeamMode;

class TeamModeChoice : public GUIGridCell {
 public:
  void Init() override;
  void Show(const Row<StdTeamMode>& mode);   // the current one
  std::function<bool()> mayOpen;             // tells the player why not
  std::function<void(const StdTeamMode& mode)> onChosen;

 private:
  Slot<DropDown> mTeamBattleMode{this, "BattleType"}, mTeamSelectLevel{this, "SelectLevel"};
  Row<StdTeamMode> mMode;           // the current one
  List<Row<StdTeamMode>> mLevels;   // that the captain may choose
  List<int> mModes;                 // MATCH_MODE
};
