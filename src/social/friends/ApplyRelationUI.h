// Who wants to be a friend, a comrade or a partner: each is accepted or declined.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "social/friends/FriendCard.h"
#include "ui/lists/TabPage.h"

// Holds the rows of open requests and rebuilds them whenever one of the listed events arrives.
// ReloadDatas fills mItemsData, the grid asks ShowRow for each index, and the row keeps its own
// Ref to the item. Both buttons end in Answer, which works on that Ref, so a row must have been
// filled before it can be clicked.
class ApplyRelationUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct ApplyRelationItem : PersonCard {
    void UpdateFriendsItem(const Ref<FriendItemData>& item);
    void Answer(bool accepts);
    void OnClickApplyYesButton() { Answer(true); }
    void OnClickApplyNoButton() { Answer(false); }
    void OnClickFriendItem();
    Child<Label> mType{this, "ApplyType"}, mWords{this, "ApplyDes"}, mServer{this, "FromServerLbl"};
    Slot<FriendCloseness> mCloseness{this, "."};
    Click mYes{this, "AddButton", &ApplyRelationItem::OnClickApplyYesButton};
    Click mNo{this, "DeleteButton", &ApplyRelationItem::OnClickApplyNoButton};
    Click mRow{this, ".", &ApplyRelationItem::OnClickFriendItem};
    Ref<FriendItemData> mItem;
  };
  void ShowRow(ApplyRelationItem& row, int index) { row.UpdateFriendsItem(mItemsData[index]); }
  GUIGrid<ApplyRelationItem> mRows{this, "FriendApplicationGrid", &ApplyRelationUI::ShowRow, "ApplicationItem"};
  // Every event leads to a full reload instead of a change to single rows. A new source read in
  // ReloadDatas needs its event here, or the tab would show old rows until something else reloads
  // it.
  WhileShown mChanges{this,
                      &ApplyRelationUI::ReloadDatas,
                      OnDelegateReceiveCompanionList,
                      OnDelegateReceiveFrneidList,
                      OnReceiveFriendUpdate,
                      OnDelegateReceiveFriendAppend,
                      OnReceiveFriendFlag,
                      OnReceiveQueryRoleInfoBat,
                      OnDelegateReceiveSocialFriendApplyList,
                      OnDelegateReceiveSocialFriendUpadateRelation,
                      OnDelegateReceiveSocialFriendDelete};
  // In the order of the rows: ShowRow uses the grid's index directly, so sorting has to come
  // before Fill.
  List<Ref<FriendItemData>> mItemsData;
};
