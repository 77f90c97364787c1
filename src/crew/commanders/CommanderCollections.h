// Narrows commanders down to those of a country, and says what hers give together:
// `Slot<CommanderCollections> mCountries{this, "."};`. A list of commanders and a list to choose from share it.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class CommanderCollections : public GUIGridCell {
 public:
  Notification<> onChange;     // another country
  bool numbersRanks = false;   // in conditions, all but the marshal's; else they have their names
  void Show();
  bool Has(int commander) const;      // in the chosen country, or all of them
  int PlaceOf(int commander) const;   // a country's stand as its row has them, all of them by their numbers

 private:
  struct ContryMemberCell : GUIGridCell {
    Child<Label> mTitle{this, "titleScript", "ID_stdMember_NumberOfCommanders"}, mCount{this, "memberNumb"},
        mName{this, "Name"};
    Child<Sprite> mBG{this, "BG"};
    Node mSelected{this, "SelectButton"};
    Click mButton{this, ".", &ContryMemberCell::OnClick};
    void OnClick() { Owner<CommanderCollections>().CountriGridButtonCall(mCountry); }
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

  Click mAllButton{this, "AllButton", &CommanderCollections::OnClickAll, "ID_stdMember_ShowAll"};
  Node mAllSelected{this, "AllSelected"};
  GUIGrid<ContryMemberCell> mCountries{this, "ContyGrid"};
  Child<Label> mAllDescribe{this, "descrip3", "ID_stdMember_AllDescrib"},
      mDescribe{this, "descrip", "ID_stdMember_NumbersforAttributes"};
  Node mConditions{this, "attribase"}, mConditionList{this, "attribobj"};
  GUIGrid<ConditionLine> mConditionLines{this, "attribGrid"};
  Child<Texture> mItemIcon{this, "itemicon"};
  Child<Label> mItemCount{this, "numb"};
  Click mOpenButton{this, "Open", &CommanderCollections::OnClickOpen};
  int mCountry = 0;   // 0: all of them
};
