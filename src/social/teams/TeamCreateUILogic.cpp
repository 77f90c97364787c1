// Founds a team on servers whose teams have no battles of their own: its captain first says which ships it takes. No
// button leads here; the console's "createteam" does.
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "handlers/social/team.h"
#include "ui/cells/DropDown.h"
#include "ui/common/PopUp.h"

namespace {
// Lets a captain choose the level of ships for a new team and sends the wish to the server. A
// choice in the list is stored in mETeamMode and redraws both lists from it; the button sends that
// mode with the ship selected at the time. The window closes when the team's data arrives and not
// at the click, so it stays open if no team comes of it.
constexpr std::uint32_t kLevels = 6, kUsualMode = 0;

class TeamCreateUILogic : public PopUp {
 public:
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  void OnClickCreateButton();
  // Has to stay within 1 and kLevels, as ReloadDatas uses it less one as an index.
  std::uint32_t mETeamMode = 1;   // by the ships' stars, from 1 on

  Child<Label> mSelectLevelTitle{this, "SelectLevelTitle", "ID_Team_SelectLevel"},
      mBattleTypeTitle{this, "BattleTypeTitle", "ID_Team_BattleType"};
  Slot<DropDown> mSelectLevel{this, "SelectLevel"}, mBattleType{this, "BattleType"};
  Click mCreateButton{this, "CreateButton", &TeamCreateUILogic::OnClickCreateButton, "ID_Team_Create"};
  Click mClose{this, "CreateCloseButton", &TeamCreateUILogic::Close};
  WhileShown mFounded{this, &TeamCreateUILogic::Close, OnReceiveTeamInfo};
};
const TemplateOf<TeamCreateUILogic> kTemplate{"TeamCreateFrame"};
}

void TeamCreateUILogic::LoadResource() {
  PopUp::LoadResource();
  mSelectLevel->onChosen = [this](int level) {
    // The list counts from 0 and the modes from 1: its third row, 2, is mode 3.
    mETeamMode = std::uint32_t(level) + 1;
    ReloadDatas();
  };
}
void TeamCreateUILogic::ReloadDatas() {
  List<std::string> levels;
  for (std::uint32_t mode = 1; mode <= kLevels; ++mode) levels.push_back(Localise(Format("ID_Team_Level_{0}", mode)));
  mSelectLevel->Show(levels[mETeamMode - 1], levels, int(mETeamMode) - 1);
  const std::string usual = Localise("ID_Team_Mode_1");
  // There is one battle type to choose from, so its list never changes anything.
  mBattleType->Show(usual, {usual}, 0);
}
void TeamCreateUILogic::OnClickCreateButton() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  // Without a selected ship the request goes out with ship 0.
  SendToServerCreateTeam(
      {.WarshipStdID = ship ? ship->StdWarshipID() : 0, .Team_Mode = mETeamMode, .Battle_Mode = kUsualMode});
}
