// All commanders that there are, by their countries, and what a country's commanders give together.
#pragma once
#include "crew/commanders/CommanderCollections.h"
#include "crew/commanders/CommanderListCell.h"
#include "engine/scene/routine.h"
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

class CommanderListUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  Routine JumpCommonder(int id);   // brings his card into view, once the list is there

 private:
  void OnCountry();
  void ShowCard(CommanderListCell& card, int i);

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "CommonderTitle", "ID_Member_Commander"};
  Slot<CommanderCollections> mCountries{this, "."};
  WhileShown mCountryChanges{this, &CommanderListUILogic::OnCountry, mCountries->onChange};
  GUIGrid<CommanderListCell> mCards{this, "CommonderGrid", &CommanderListUILogic::ShowCard};
  Click mCloseButton{this, "CloseButton", &CommanderListUILogic::Close};
  WhileShown mChanges{this, &CommanderListUILogic::ReloadDatas, OnReceiveMemberGet, OnReceiveMemberAdd,
                      OnReceiveStorageUpdate};

  List<Row<StdMemberProp>> mCommanders;   // that are shown, the player's first
  bool mShowRecommend = false;
};
