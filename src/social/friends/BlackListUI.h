// Players whom the player has blocked; each can be forgiven.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "ui/cells/PersonCard.h"
#include "ui/lists/TabPage.h"

// Keeps the blocked players as Person entries and rebuilds them on each of the listed events,
// while a row remembers just the role id that its button needs.
class BlackListUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct BlackItem : PersonCard {
    void OnClickDeleteBtn();
    Child<Label> mServer{this, "FromServerLbl"};
    Click mDelete{this, "DeleteButton", &BlackItem::OnClickDeleteBtn};
    // An id and not an index, so a click still means the right player after mPeople was rebuilt.
    std::string mRoleId;
  };
  void ShowRow(BlackItem& row, int index);
  GUIGrid<BlackItem> mRows{this, "BlackListGrid", &BlackListUI::ShowRow, "BlackListItem"};
  WhileShown mChanges{this,
                      &BlackListUI::ReloadDatas,
                      OnUpdateFriendBlackList,
                      OnDelegateReceiveBlackList,
                      OnDelegateReceiveSocialFriendDelete,
                      OnDelegateReceiveSocialBlackList};
  // In row order, for both kinds of server alike.
  List<Person> mPeople;
};
