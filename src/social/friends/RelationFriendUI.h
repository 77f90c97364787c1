// The list of friends: those who are here come first. Fuel goes to all of them, and comes from all, with one touch.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "social/friends/RelationFriendItem.h"
#include "ui/lists/TabPage.h"

class RelationFriendUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  void ShowFriend(RelationFriendItem& row, int index) { row.UpdateFriendsItem(mFriends[index]); }
  void UpdateOneKeyBtnInfo(bool isLiveServer);
  void OnClickOneKeyHandselButton();
  void OnClickOneKeyReceiveButton() { SendToServerFriendOneKeyReceive(); }

  GUIGrid<RelationFriendItem> mRows{this, "FriendsGrid", &RelationFriendUI::ShowFriend, "FriendItem"};
  Node mNoFriend{this, "NoFriend"};
  Child<Label> mNoFriendText{this, "NoFriend/Desc", "ID_Friends_NotFriend"};
  Click mHandselAll{this, "OnKeyHandselBtn", &RelationFriendUI::OnClickOneKeyHandselButton};
  Click mReceiveAll{this, "OnKeyReceiveBtn", &RelationFriendUI::OnClickOneKeyReceiveButton};
  Node mFuelToday{this, "FuelToday"};
  Child<Label> mFuelGiven{this, "FuelGiven"}, mFuelTaken{this, "FuelTaken"};
  WhileShown mChanges{this,
                      &RelationFriendUI::ReloadDatas,
                      OnDelegateReceiveCompanionList,
                      OnDelegateReceiveFrneidList,
                      OnDelegateReceiveFriendAppend,
                      OnReceiveFriendUpdate,
                      OnReceiveFriendAccept,
                      OnReceiveFriendFlag,
                      OnReceiveVitInfo,
                      OnUpdateVitHandselInfo,
                      OnUpdateVitReceiveInfo,
                      OnDelegateReceiveSocialFrneidList,
                      OnDelegateReceiveSocialFriendDelete,
                      OnDelegateReceiveSocialFriendUpadateRelation,
                      OnDelegateReceiveSocialFrneidOnline,
                      OnDelegateReceiveSocialFrneidOffline,
                      OnReceiveQueryRoleInfoBat};
  List<Ref<FriendItemData>> mFriends;   // as they are listed
};
