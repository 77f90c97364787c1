// The list of friends: those who are here come first. Fuel goes to all of them, and comes from all, with one touch.
// Once the player has asked somebody for a present, he may ask all others for the same one.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "handlers/social/presents.h"
#include "handlers/social/social_friends.h"
#include "social/friends/RelationFriendItem.h"
#include "social/friends/bonds/PartnerCard.h"
#include "ui/lists/TabPage.h"

class RelationFriendUI : public TabPage {
 public:
  void HideUI() override;
  void ReloadDatas() override;

 private:
  void ShowFriend(RelationFriendItem& row, int index) { row.UpdateFriendsItem(mFriends[index], mCurAskPresentId); }
  void ShowPartner();
  void UpdateOneKeyBtnInfo(bool isLiveServer);
  void OnReceiveAskPresent();
  void OnClickOnKeyAskPresent();
  void OnClickPartnerItem();
  void OnClickOneKeyHandselButton();
  void OnClickOneKeyReceiveButton() { SendToServerFriendOneKeyReceive(); }

  GUIGrid<RelationFriendItem> mRows{this, "FriendsGrid", &RelationFriendUI::ShowFriend, "FriendItem"};
  Node mNoFriend{this, "NoFriend"};
  Child<Label> mNoFriendText{this, "NoFriend/Desc", "ID_Friends_NotFriend"};
  Click mHandselAll{this, "OnKeyHandselBtn", &RelationFriendUI::OnClickOneKeyHandselButton};
  Click mReceiveAll{this, "OnKeyReceiveBtn", &RelationFriendUI::OnClickOneKeyReceiveButton};
  Click mStopAsking{this, "OnKeyAskPresent", &RelationFriendUI::OnClickOnKeyAskPresent, "ID_Friend_AllAskCancel"};
  Slot<PartnerCard> mPartner{this, "PartnerItem"};
  Click mPartnerItem{this, "PartnerItem", &RelationFriendUI::OnClickPartnerItem};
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
                      OnReceiveQueryRoleInfoBat,
                      OnDelegateReceiveGiftPresentSelf};
  WhileShown mAsked{this, &RelationFriendUI::OnReceiveAskPresent, OnDelegateReceiveAskPresentSelf};
  std::uint32_t mCurAskPresentId = 0;   // of StdPresent; 0: none is asked for
  List<Ref<FriendItemData>> mFriends;   // as they are listed
};

bool HasFuelToTake();   // a friend has sent some
