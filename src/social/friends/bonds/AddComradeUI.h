// Friends who are close enough to become comrades: each can be asked, and the question can be taken back.
#pragma once
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "social/friends/FriendCard.h"
#include "ui/lists/TabPage.h"

// Holds the list of candidates and their rows, and the times that slow down repeated clicks. The
// events in mChanges rebuild the list, and ShowRow hands a row its friend by index. Rows keep no
// state of the question themselves.
class AddComradeUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct AddComradeItem : FriendCard {
    void InitData(const Ref<FriendItemData>& item);
    EChackType LookType() const override { return ELookChackType_Add; }
    void OnClickAddOrCancelButton();
    Click mApplyBtn{this, "ItemApplyButton", &AddComradeItem::OnClickAddOrCancelButton};
  };
  void ShowRow(AddComradeItem& row, int index) { row.InitData(mAddComradeData[index]); }
  void AddOrCancel(const std::string& roleId);

  Child<Label> mTips{this, "AddComradeTips"};
  GUIGrid<AddComradeItem> mRows{this, "FriendFindGrid", &AddComradeUI::ShowRow, "FriendItem"};
  Node mNoFriend{this, "NoFriend"};
  Child<Label> mNoFriendDesc{this, "NoFriend/Desc", "ID_NewComradesNotComradesDesc"};
  WhileShown mChanges{this, &AddComradeUI::ReloadDatas, OnDelegateReceiveCompanionList, OnReceiveFriendUpdate};
  // Its order is that of the rows, so it may change only together with a new fill.
  List<Ref<FriendItemData>> mAddComradeData;
  // In seconds of gClock: until that moment the same step for the same role is refused. They are
  // kept apart from the list, so a reload does not shorten the wait.
  Dict<std::string, double> mAddAgainAt, mCancelAgainAt;   // by role
};
