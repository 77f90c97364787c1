// Comrades, partners and best friends: how far each bond has grown, and what its next level asks for.
#pragma once
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "social/friends/FriendCard.h"
#include "social/friends/bonds/ComradePrivilegeDialog.h"
#include "ui/lists/TabPage.h"

// Keeps one sorted list of friends for the grid and opens ComradePrivilegeDialog from its button.
// ReloadDatas builds the list anew, and all four events lead to it, since a row shows the friend,
// the bond and the task together.
class RelationComradeUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct RelationComradeItem : FriendCard {
    void InitData(const Ref<FriendItemData>& item);

   private:
    // Needs the item that ShowFriend has set, so InitData calls it second.
    void ShowNextLevel();
    // This and mLevelUpText stand for the same object: the node turns it on and off, and the label
    // gives it its fixed text.
    Node mLevelUp{this, "ComradeLevelUp"};
    Child<Label> mLevelUpText{this, "ComradeLevelUp", "ID_Friend_ComradeLevelUp"};
    Child<Label> mCondition{this, "ComradeLevelUpCondition"}, mProgress{this, "ComradeLevelUpProgress"};
    Child<Label> mNotEnough{this, "CohesionNotEnough", "ID_Comrade_CohesionNotEnough"};
  };
  void ShowRow(RelationComradeItem& row, int index) { row.InitData(mComradesData[index]); }
  void OnClickPrivilegeButton();

  GUIGrid<RelationComradeItem> mRows{this, "ComradesGrid", &RelationComradeUI::ShowRow, "FriendItem"};
  // Shown when the list is empty, with mNoFriendText inside it.
  Node mNoFriend{this, "NoFriend"};
  Child<Label> mNoFriendText{this, "NoFriend/Desc", "ID_Friend_NoComrade_Desc"};
  Click mPrivileges{this, "PrivilegeButton", &RelationComradeUI::OnClickPrivilegeButton, "ID_Comrade_Privilege"};
  Part<ComradePrivilegeDialog> mPrivilegeDialog{this, "PrivilegeDialog"};
  WhileShown mChanges{this,
                      &RelationComradeUI::ReloadDatas,
                      OnDelegateReceiveCompanionList,
                      OnReceiveFriendUpdate,
                      OnReceiveFriendFlag,
                      OnDelegateReceiveCompanionTaskStatus};
  // Its order is that of the rows, so it must not be changed without filling the grid again.
  List<Ref<FriendItemData>> mComradesData;
};
