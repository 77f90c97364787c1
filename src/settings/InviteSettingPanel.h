// Whose invitations to teams the player wants to see.
#pragma once
#include "ui/lists/TabPage.h"

// Holds two ticks that share one handler, a country tick with its own, and a grid with one tick
// for each number of stars. A star cell stores its own tick by its index and needs nothing from
// the panel.
class InviteSettingPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct StarCell : GUIGridCell {
    void OnClickToggle();
    Child<Toggle> mToggle{this, ".", &StarCell::OnClickToggle};
    Child<Label> mLabel{this, "Label"};
  };
  void OnToggle();
  void OnCountry();
  Child<Toggle> mFriendTeam{this, "FriendTeamToggle", &InviteSettingPanel::OnToggle};
  Child<Toggle> mGuild{this, "TeamsToggle", &InviteSettingPanel::OnToggle};
  // The whole row is hidden outside the Ravelund channel, not just its tick.
  Node mCountryRow{this, "CountryFightPanel"};
  Child<Toggle> mCountry{this, "CountryFightToggle", &InviteSettingPanel::OnCountry};   // the server keeps it
  GUIGrid<StarCell> mStars{this, "StarGrid"};
};
