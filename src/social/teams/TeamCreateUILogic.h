// Makes a team on servers whose teams have no battles of their own: first its captain says which ships it takes.
#pragma once
#include "handlers/social/team.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"

class TeamCreateUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  struct Level : LabelledTag {
    void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }
    Node mChosen{this, "Chosen"};
  };
  void OnLevel(int) {}   // its tag shows the choice
  void OnClickCreateButton();

  Child<Label> mSelectLevelTitle{this, "SelectLevelTitle", "ID_Team_SelectLevel"},
      mBattleTypeTitle{this, "BattleTypeTitle", "ID_Team_BattleType"},
      mBattleType{this, "BattleType", "ID_Team_Mode_1"};
  TagUI<Level> mLevels{this, "SelectBox", &TeamCreateUILogic::OnLevel, "LevelButton"};
  Click mCreateButton{this, "CreateButton", &TeamCreateUILogic::OnClickCreateButton, "ID_Team_Create"};
  Click mCloseButton{this, "CreateCloseButton", &TeamCreateUILogic::Close};
  WhileShown mMade{this, &TeamCreateUILogic::Close, OnReceiveTeamInfo};
};
