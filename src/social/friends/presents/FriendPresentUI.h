// Presents that have come, or wishes that friends have: two tabs of the friends' window. Each shows who it is, what it
// is and how long it stays.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/presents.h"
#include "handlers/social/social_friends.h"
#include "ui/cells/PersonCard.h"
#include "ui/lists/TabPage.h"

namespace PROTO_SOCIAL_PRESENT {
struct TPresent;
}

// One page class for both tabs: the open type, fixed at construction, selects the source of the
// rows, the texts and the buttons. Presents, role answers and the friend list each set off a
// reload, so a stranger's present gets its row once his role has come. Between reloads OnUpdate
// only counts the times down.
class FriendPresentUI : public TabPage {
 public:
  enum OpenType { Present, Ask };
  explicit FriendPresentUI(OpenType openType = Present) : mOpenType(openType) {}
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Keeps presents of unknown senders too, because ShowUI has to find those to ask for their
  // roles. ReloadDatas filters them out afterwards.
  List<Ref<PROTO_SOCIAL_PRESENT::TPresent>> Lasting() const;   // whoever sent them
  // UpdateFriendsItem must run before the other methods of a row, since they dereference the
  // friend and the present it stores.
  struct FriendPresentItem : PersonCard {
    void Init() override;
    void UpdateFriendsItem(const Ref<FriendItemData>& friendData, const Ref<PROTO_SOCIAL_PRESENT::TPresent>& present,
                           OpenType as);
    void SetPresentLoseTime();

   private:
    void ShowPresent();
    void ShowStatus(OpenType as);
    void OnClickFriendItem();
    void OnPressPresent(SceneObject& pressed, bool isPressed);
    void OnClickGet();
    void OnClickGiveBack();
    void OnClickAgree();
    void OnClickRefuse();

    Child<Sprite> mFrame{this, "SprPresentBG"};
    Child<Texture> mPicture{this, "TexPresent"};
    Child<Label> mHint{this, "LblAskForOnePresentTips"}, mPresentName{this, "LblPresentName"};
    Child<Label> mLoseTime{this, "LblPresentLoseTime"}, mState{this, "LblPresentState", "ID_Present_Received"};
    Child<Label> mServer{this, "FromServerLbl"};
    // ShowStatus shows this one on the presents tab, and the agree and refuse buttons on the
    // wishes tab, so they don't appear together.
    Click mGet{this, "GetButton", &FriendPresentItem::OnClickGet, "ID_Receive"};
    Click mGiveBack{this, "BtnGiveBack", &FriendPresentItem::OnClickGiveBack};
    Click mAgree{this, "BtnGift", &FriendPresentItem::OnClickAgree, "ID_Guild_Agree"};
    Click mRefuse{this, "BtnRefuse", &FriendPresentItem::OnClickRefuse, "ID_Guild_Reject"};
    Click mRow{this, ".", &FriendPresentItem::OnClickFriendItem};
    // For a sender who is no friend, this is an entry that FindFriend made for the row.
    Ref<FriendItemData> mFriend;
    Ref<PROTO_SOCIAL_PRESENT::TPresent> mPresent;
  };
  void ShowRow(FriendPresentItem& row, int index);
  // Names no present in the request, unlike OnClickGet, which sends one id.
  void OnClickOneKeyReceive() { SenToServerGetQuik(); }

  GUIGrid<FriendPresentItem> mRows{this, "FriendsGrid", &FriendPresentUI::ShowRow, "FriendItem"};
  Node mNoPresents{this, "NoPresentTips"};
  Child<Label> mNoPresentsText{this, "NoPresentTips/Desc"};
  Click mReceiveAll{this, "OnKeyReceiveBtn", &FriendPresentUI::OnClickOneKeyReceive, "ID_Friend_OneKeyReceive"};
  WhileShown mChanges{this,
                      &FriendPresentUI::ReloadDatas,
                      OnReceivePresents,
                      OnReceiveQueryRoleInfoBat,
                      OnReceiveOthersUserInfoForPresent,
                      OnDelegateReceiveSocialFrneidList};

  const OpenType mOpenType;
  List<Ref<PROTO_SOCIAL_PRESENT::TPresent>> mPresents;   // newest first
  // The clock time of the next tick; 0 lets the first OnUpdate work at once.
  double mTickAt = 0;
};
