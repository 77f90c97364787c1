// Who is to lead a type of ship: the player's commanders, and what the selected one can do.
#pragma once
#include "crew/commanders/CommanderInfoCell.h"
#include "crew/commanders/CommanderSkillCell.h"
#include "engine/widgets/picture.h"
#include "handlers/crew/crew.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

// Lets the player pick which of their commanders leads a given ship type. Each cell reports a
// click as its place in the grid to the screen that owns it, so the selection lives in the screen
// and not in the cells. Messages reach the lists through two WhileShown members: a member gained
// runs ListCommanders, while a replacement or a sleep runs ListAnew.
class CommanderBattleUILogic : public Screen {
 public:
  static void ShowBattleList(int shipType);                             // EWarShipType
  static void SendAboard(const std::string& commander, int shipType);   // and shows him there
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void ChangeSelectedIndex(int index);

 private:
  struct CommanderCell : GUIGridCell {
    Child<Texture> mIcon{this, "Icon"};
    Child<Sprite> mFrame{this, "FrameSprite"}, mQuality{this, "QualitySprite"}, mLevel{this, "LevelSprite"},
        mSlash{this, "SlashSprite"};
    Child<Label> mName{this, "CommanderName"}, mState{this, "StateLabel"};
    Click mClick{this, ".", &CommanderCell::OnClick};
    void OnClick() { Owner<CommanderBattleUILogic>().ChangeSelectedIndex(Index()); }
    // The cell stores neither the member, the selection nor the ship type, so a change in one of
    // them shows only after another call.
    void ReloadData(const PROTO_MEMBER::TMemberProp& member, bool isSelected, int shipType);
  };
  void ListCommanders();
  void ListAnew();
  void ShowSelected();
  void OnClickGoButton();
  Ref<PROTO_MEMBER::TMemberProp> Selected() const;

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "CommonderTitle"};
  GUIGrid<CommanderCell> mCommanders{this, "CommonderGrid"};
  Node mDetails{this, "Details"}, mNobody{this, "Nobody"};
  Child<Label> mName{this, "NameLabel"}, mPositiveTitle{this, "PositiveSkillTitleLabel", "ID_Commander_PositiveSkill"},
      mNegativeTitle{this, "NegativeSkillTitleLabel", "ID_Commander_NegativeSkill"};
  GUIGrid<CommanderInfoCell> mInfoGrid{this, "InfoGrid"};
  Node mPositiveSkill{this, "PositiveSkillNode"};
  Child<Label> mSkillName{this, "PositiveSkillNode/InfoLabel"}, mSkillDesc{this, "PositiveSkillNode/DescLabel"};
  GUIGrid<CommanderSkillCell> mSkills{this, "SkillGrid"};
  Click mGoButton{this, "GoButton", &CommanderBattleUILogic::OnClickGoButton};
  Click mCloseButton{this, "CloseButton", &CommanderBattleUILogic::Close};
  WhileShown mChanges{this, &CommanderBattleUILogic::ListCommanders, OnReceiveMemberGet};
  WhileShown mAppointed{this, &CommanderBattleUILogic::ListAnew, OnReceiveMemberReplace, OnReceiveMemberSleep};

  List<Ref<PROTO_MEMBER::TMemberProp>> mCommanderList;   // who leads now comes first
  // Index 0 is the first place, where the list puts the present leader, so the starting value
  // points at him when there is one.
  int mShipType = 1, mSelectIndex = 0;
};
