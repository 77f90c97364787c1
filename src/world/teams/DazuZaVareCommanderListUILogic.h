// Who shall lead a team: the player's commanders with what they give her ships, and which team each leads already.
#pragma once
#include "crew/commanders/CommanderCollections.h"
#include "crew/commanders/CommanderListCell.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"
#include "world/teams/EscortPropertyItem.h"

class TeamEditor;

class DazuZaVareCommanderListUILogic : public Screen {
 public:
  DazuZaVareCommanderListUILogic() { mCountries->numbersRanks = true; }
  static void ChooseFor(TeamEditor& editor);
  void ReloadDatas() override;

 private:
  // A card keeps no choice of its own: a click writes the member's number to the owning list,
  // which then draws the cards anew.
  struct Card : CommanderListCell {
    void Show(const Row<StdMemberProp>& commander, int team, bool isChosen);
    void OnClickCellButton() override;
    GUIGrid<EscortPropertyItem> mBonuses{this, "CommonderGrid", "CommonderPropertyItem"};
    Child<Label> mFormationIDLabel{this, "FormationIDLabel"};
    Node mFormationIDBg{this, "FormationIDBg"}, mSelectBox{this, "Selected"};
  };
  void ShowCard(Card& card, int row);
  void OnCountry();
  void ClickSureSelected();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "CommonderTitle", "ID_Member_Commander"};
  Slot<CommanderCollections> mCountries{this, "."};
  // Must stay declared after mCountries, since members are initialised in this order and this one
  // uses its onChange.
  WhileShown mCountryChanges{this, &DazuZaVareCommanderListUILogic::OnCountry, mCountries->onChange};
  GUIGrid<Card> mGrid{this, "CommonderGrid", &DazuZaVareCommanderListUILogic::ShowCard};
  Click mCloseButton{this, "CloseButton", &DazuZaVareCommanderListUILogic::OnClose, nullptr, "SLGClick"},
      mSure{this, "SureSelectdBtn", &DazuZaVareCommanderListUILogic::ClickSureSelected, "ID_SLG_CommanderSelected",
            "SLGClick"};

  // Not owned. It is the address of the editor given to ChooseFor, which has to live as long as
  // this screen may use it.
  TeamEditor* mEditor = nullptr;
  // Row i of the grid is element i here, so the grid has to be filled again whenever this list is
  // rebuilt.
  List<Row<StdMemberProp>> mCommanderList;
  int mCurSelectedMemberId = 0;
};
