// Nothing in the game opens it any more.
#include "social/friends/FriendMainUILogic.h"

#include "data/global/social/friends.h"
#include "social/friends/AddFriendUI.h"
#include "social/friends/ApplyRelationUI.h"
#include "social/friends/BlackListUI.h"
#include "social/friends/RelationFriendUI.h"

// Binds four pages to their tabs, two of which also carry a check for news. Opening the window
// picks a tab, and a reload refreshes the news marks and then the count, which is that of the
// blacklist or that of friends, by the chosen tab.
const TemplateOf<FriendMainUILogic> kTemplate{"FriendMainFrame"};

enum EFriendsPanelType { EFriendsType_Friend, EFriendsType_Apply, EFriendsType_Add, EFriendsType_BlackList };
const TabOf<FriendMainUILogic> kTabs[]{
    {EFriendsType_Friend, "FriendButton", "ID_Friends_Friend", typeid(RelationFriendUI), HasFuelToTake},
    {EFriendsType_Apply, "ApplyFriendButton", "ID_Friends_Apply", typeid(ApplyRelationUI), ApplyFriendPointIgnoreOil},
    {EFriendsType_Add, "AddFriendButton", "ID_Friends_AddFriend", typeid(AddFriendUI)},
    {EFriendsType_BlackList, "BlackListFriendButton", "ID_Friend_BlackList", typeid(BlackListUI)}};

void FriendMainUILogic::OnOpen(const Any&) {
  // Only the tab of requests outlives a reopening: a window left on EFriendsType_Add comes back on
  // EFriendsType_Friend.
  mTabs.Choose(mTabs.Chosen() == EFriendsType_Apply ? EFriendsType_Apply : EFriendsType_Friend);
}
void FriendMainUILogic::ReloadDatas() {
  mTabs.ShowNews();
  ShowFriendNumber(mTabs.Chosen() == EFriendsType_BlackList);
}
