// All commanders that there are, by their countries, and what a country's commanders give together.
#pragma once
#include "crew/commanders/CommanderListCell.h"
#include "engine/scene/routine.h"
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

struct StdMemberCollect;
struct StdMemberCollectCond;

class CommanderListUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  Routine JumpCommonder(int id);   // brings his card into view, once the list is there

 private:
  struct ContryMemberCell : GUIGridCell {
    Child<Label> mTitle{this, "titleScript", "ID_stdMember_NumberOfCommanders"}, mCount{this, "memberNumb"},
        mName{this, "Name"};
    Child<Sprite> mBG{this, "BG"};
    Node mSelected{this, "SelectButton"};
    Click mButton{this, ".", &ContryMemberCell::OnClick};
    void OnClick() { Owner<CommanderListUILogic>().CountriGridButtonCall(mCountry); }
    int mCountry = 0;
  };
  struct ConditionLine : GUIGridCell {
    Child<Label> mText{this, "attribText"}, mSkill{this, "Numb"};
  };
  void CountriGridButtonCall(int country);
  void OnClickAll() { CountriGridButtonCall(0); }
  void OnClickOpen();
  void ShowCountries();
  void ShowConditions();
  void ShowCard(CommanderListCell& card, int i);

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "CommonderTitle", "ID_Member_Commander"};
  Click mAllButton{this, "AllButton", &CommanderListUILogic::OnClickAll, "ID_stdMember_ShowAll"};
  Node mAllSelected{this, "AllSelected"};
  GUIGrid<ContryMemberCell> mCountries{this, "ContyGrid"};
  Child<Label> mAllDescribe{this, "descrip3", "ID_stdMember_AllDescrib"},
      mDescribe{this, "descrip", "ID_stdMember_NumbersforAttributes"};
  Node mConditions{this, "attribase"}, mConditionList{this, "attribobj"};
  GUIGrid<ConditionLine> mConditionLines{this, "attribGrid"};
  Child<Texture> mItemIcon{this, "itemicon"};
  Child<Label> mItemCount{this, "numb"};
  Click mOpenButton{this, "Open", &CommanderListUILogic::OnClickOpen};
  GUIGrid<CommanderListCell> mCards{this, "CommonderGrid", &CommanderListUILogic::ShowCard};
  Click mCloseButton{this, "CloseButton", &CommanderListUILogic::Close};
  WhileShown mChanges{this, &CommanderListUILogic::ReloadDatas, OnReceiveMemberGet, OnReceiveMemberAdd,
                      OnReceiveStorageUpdate};

  List<Row<StdMemberProp>> mCommanders;   // that are shown, the player's first
  int mCountry = 0;                       // 0: all of them
  bool mShowRecommend = false;
};
