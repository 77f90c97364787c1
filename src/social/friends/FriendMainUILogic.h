// The older window of friends, with fewer tabs. It shows the pages of the newer one.
#pragma once
#include "handlers/social/friends.h"
#include "social/friends/FriendWindow.h"
#include "ui/lists/TabPages.h"

// Ties the close button, the title, the tabs and the friend events to their handlers. ReloadDatas
// serves both the tabs and the events in mChanges, so it must work for whichever tab is chosen.
// Closing goes through the OnClose inherited from FriendWindow.
class FriendMainUILogic : public FriendWindow {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  Click mCloseButton{this, "CloseButton", &FriendMainUILogic::OnClose};
  Child<Label> mTitle{this, "Title", "ID_Friends_Friend"};
  TabPages mTabs{this, "Tabs", "OtherSub", &FriendMainUILogic::ReloadDatas};
  WhileShown mChanges{this,
                      &FriendMainUILogic::ReloadDatas,
                      OnDelegateReceiveFrneidList,
                      OnReceiveFriendUpdate,
                      OnReceiveUpdataFriendNumber,
                      OnUpdateFriendRedPoint,
                      OnUpdateVitReceiveInfo,
                      OnUpdateFriendBlackList};
};
