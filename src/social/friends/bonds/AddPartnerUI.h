// Comrades who may become the player's partner or best friend. It takes a keepsake, or money in its place.
#pragma once
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "social/friends/FriendCard.h"
#include "ui/lists/TabPage.h"

// Draws its rows out of mAddPartnerData: the grid calls ShowRow with an index, and the row takes
// its friend from that place in the list. Both change events lead to ReloadDatas, so the page
// follows the bonds as well as the friends. Each row owns its two apply buttons, so a click is
// handled by the row it was made on.
class AddPartnerUI : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  struct AddPartnerItem : FriendCard {
    void InitData(const Ref<FriendItemData>& item);
    void OnClickAddFereButton();
    void OnClickAddBosomButton();
    Click mAddFereButton{this, "ItemApplyButton1", &AddPartnerItem::OnClickAddFereButton, "ID_Apply_Fere"};
    Click mAddBosomButton{this, "ItemApplyButton2", &AddPartnerItem::OnClickAddBosomButton};
  };
  // The index goes straight into the list, so the grid must not have more rows than the list has
  // entries.
  void ShowRow(AddPartnerItem& row, int index) { row.InitData(mAddPartnerData[index]); }
  void SetAddPartnerData();
  void ShowHint();

  Child<Label> mPartnerTips{this, "PartnerTips", "ID_AddPartnert_Tips"}, mExpendTips{this, "ExpendTips"};
  Node mHaveObject{this, "FriendFindScroll"}, mNoHaveObject{this, "NoFriend"};
  GUIGrid<AddPartnerItem> mRows{this, "FriendFindGrid", &AddPartnerUI::ShowRow, "FriendItem"};
  Child<Label> mNoHaveTips{this, "NoFriend/Desc"};
  WhileShown mChanges{this, &AddPartnerUI::ReloadDatas, OnDelegateReceiveCompanionList, OnReceiveFriendUpdate};
  List<Ref<FriendItemData>> mAddPartnerData;
};
