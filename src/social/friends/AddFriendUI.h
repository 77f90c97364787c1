// Finds players by name, here or on another server, and shows whom the server proposes.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/friends.h"
#include "ui/cells/PersonCard.h"
#include "ui/lists/TabPage.h"

class AddFriendUI : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void HideUI() override;

 private:
  struct AddFriendItem : PersonCard {
    void UpdateFriendsItem(const Ref<FriendItemData>& item);
    void OnClickFriendItem();
    void OnClickApplyButton() { Owner<AddFriendUI>().Add(*mItem); }
    Node mDefault{this, "DefaultBG"}, mRecommended{this, "RecommendBG"}, mIsFriend{this, "IsFriend"};
    Child<Label> mServer{this, "FromServerLbl"};
    Click mApply{this, "ItemApplyButton", &AddFriendItem::OnClickApplyButton};
    Click mRow{this, ".", &AddFriendItem::OnClickFriendItem};
    Ref<FriendItemData> mItem;
  };
  void ShowRow(AddFriendItem& row, int index) { row.UpdateFriendsItem(mRowItems[index]); }
  void Add(const FriendItemData& item);
  void OnClickFindButton();
  void OnReceiveFriendFind(const PROTO_FRIEND::TSM_FRIEND_FIND_ADD& found);
  void OnReceiveSocialFriendFind(const PROTO_COMMON::TSM_QUERY_ROLE_INFO& found);
  void LoadServerList();

  Child<InputField> mName{this, "FindFriendInput"};
  Child<PopupList> mServers{this, "CurSelectServer"};
  Click mFind{this, "FindButton", &AddFriendUI::OnClickFindButton};
  GUIGrid<AddFriendItem> mRows{this, "FriendFindGrid", &AddFriendUI::ShowRow, "FriendItem"};
  WhileShown mProposals{this, &AddFriendUI::ReloadDatas, OnReceiveFriendRecommend};
  WhileShown mFoundHere{this, &AddFriendUI::OnReceiveFriendFind, NetDataReceiver_Depot::OnReceiveFriendFind};
  WhileShown mFoundElsewhere{this, &AddFriendUI::OnReceiveSocialFriendFind, OnReceiveQueryRoleInfo};

  Ref<FriendItemData> mFound, mSocialFound;   // by the last search here, and on another server
  bool mSearches = false;                     // on another server: other screens ask for roles too
  List<int> mServerIds;                       // as the servers are listed
  List<Ref<FriendItemData>> mRowItems;
};
