// The window of friends: its tabs, this server or all of them, and how many friends there are.
#pragma once
#include <map>

#include "handlers/player/role_queries.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "shop/goods/ShopBuyUILogic.h"
#include "social/friends/FriendWindow.h"
#include "social/friends/bonds/PartnerPrivilegeDialog.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TabPages.h"
#include "ui/lists/TagUI.h"

enum EFriendsPageType {   // its tabs, as TabOf<NewFriendUILogic> registers them; the partner's page has none
  Friend_GiftItems = 1,
  Friend_AskItems,
  Friend_Relation,
  Friend_Add,
  Friend_Apply,
  Friend_Blacklist,
  Friend_Partner
};

class NewFriendUILogic : public FriendWindow {
 public:
  NewFriendUILogic() { mIsLiveServer = true; }
  void ShowUI(const Any& param) override;   // where the player left it
  void ReloadDatas() override;
  static bool IsLiveServerFlag() { return mIsLiveServer; }   // friends of this server only
  EFriendsPageType PageType() const { return EFriendsPageType(mTabs.Chosen()); }
  void OpenPage(EFriendsPageType page);
  void ShowPartnerPrivilegeDialog() { PushUIBase(&*mPrivileges); }

 private:
  struct FriendTagItem : TagItem {
    void Selected(bool isChosen) override { mChoose.SetActive(isChosen); }
    Child<Label> mName{this, "Label"};
    Node mChoose{this, "Choose"}, mLock{this, "Lock"};
  };
  void OnTab();
  void OnTag(int tag);
  void ShowTags();
  void OpenTag(int tag);
  void ShowCounts();
  void OnHelpButtonClick();
  void OnChangeBtnThisServer() { ChangeServers(true); }
  void OnChangeBtnAllServer() { ChangeServers(false); }
  void ChangeServers(bool isLiveServer);

  Click mCloseButton{this, "MainCloseButton", &NewFriendUILogic::OnClose};
  Click mHelpButton{this, "HelpButton", &NewFriendUILogic::OnHelpButtonClick};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TabPages mTabs{this, "Tabs", "OtherSub", &NewFriendUILogic::OnTab};
  TagUI<FriendTagItem> mTags{this, "RelationTypeGrid", &NewFriendUILogic::OnTag, "TagItem"};
  Child<Label> mComradeNumber{this, "ComradeNumber"};
  Child<Label> mIntimacy{this, "UserIntimacy/Label"};
  Node mComrades{this, "Comrades"}, mIntimacyBadge{this, "UserIntimacy"};
  Click mThisServer{this, "BtnThisServer", &NewFriendUILogic::OnChangeBtnThisServer};
  Click mAllServers{this, "BtnAllServer", &NewFriendUILogic::OnChangeBtnAllServer};
  Node mThisMark{this, "BtnThisServer/Checkmark"}, mAllMark{this, "BtnAllServer/Checkmark"}, mServers{this, "Servers"};
  Node mThisNews{this, "BtnThisServer/RedPoint"}, mAllNews{this, "BtnAllServer/RedPoint"};   // of those not in view
  Node mPagesPlace{this, "OtherSub"};
  Part<ShopBuyUILogic> mShopBuyUI{this, "Buy"};
  Part<PartnerPrivilegeDialog> mPrivileges{this, "PrivilegeDialoge"};
  WhileShown mChanges{this,
                      &NewFriendUILogic::ReloadDatas,
                      OnDelegateReceiveFrneidList,
                      OnDelegateReceiveFriendAppend,
                      OnReceiveFriendUpdate,
                      OnReceiveUpdataFriendNumber,
                      OnUpdateFriendRedPoint,
                      OnUpdateVitReceiveInfo,
                      OnUpdateFriendBlackList,
                      OnDelegateReceiveBlackList,
                      OnReceiveQueryRoleInfoBat,
                      OnDelegateReceiveCompanionList};
  EFriendsPageType mPage = Friend_Relation;                   // whose tags are shown
  std::map<int, int> mFriendTagsUIRecord;                     // by page, while the window is open
  std::map<std::string, std::unique_ptr<UIBase>> mTagPages;   // by their captions
  static inline bool mIsLiveServer = true;                    // its tabs ask while it is still being made
};
