// All that can be done with a player whose row was touched, in a box beside that row.
#pragma once
#include "engine/widgets/layout.h"
#include "ui/framework/screen.h"

// Declares the box of actions and the Touched that opens it. A list passes the player, the kind of
// row and the row itself: the kind decides which buttons show, and the row decides where the box
// stands. The box keeps all this in mTouched, and its click methods work from there.
inline namespace GlobalDatas {
struct FriendItemData;
}

// LookTypeOf yields Friend, Comrade or Partner; Apply and Add are passed directly by the tabs for
// requests and for finding players.
enum EChackType {   // as what the row shows him
  ELookChackType_Friend,
  ELookChackType_Apply,
  ELookChackType_Add,
  ELookChackType_Comrade,
  ELookChackType_Partner
};
EChackType LookTypeOf(const FriendItemData& known);   // what binds them is ended there, and by nothing else

class FriendBombBoxUILogic : public Screen {
 public:
  struct Touched {
    Ref<FriendItemData> who;
    EChackType as;
    // Held weakly, so the box doesn't keep a row alive; SetPanelPosition copes with one that is
    // gone.
    Weak<SceneObject> row;
  };
  // The list stays visible beneath, as the box belongs beside one of its rows.
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // a Touched
  void ReloadDatas() override;
  void OnClose() override { HideUI(); }

 private:
  void ShowActions();
  void SetPanelPosition();
  std::string RoleId() const;

  void OnClickUserInfoButton();
  void OnClickChatButton();
  void OnClickWatchGame();
  void OnClickGiftItemsButton();
  void OnClickAskItemsButton();
  void OnClickDeleteFriendButton();
  void OnClickBlackListButton();
  void OnClickRelieveComradeButton();

  Node mBox{this, "Box"};
  Child<Sprite> mBG{this, "BombBackground"};
  Child<Grid> mGrid{this, "Grid"};
  // Bound to the screen's own node, so a touch beside the buttons closes the box.
  Click mBeside{this, ".", &FriendBombBoxUILogic::HideUI};
  Click mUserInfo{this, "UserInfoButton", &FriendBombBoxUILogic::OnClickUserInfoButton};
  Click mChat{this, "ChatButton", &FriendBombBoxUILogic::OnClickChatButton};
  Click mWatch{this, "WatchButton", &FriendBombBoxUILogic::OnClickWatchGame};
  Click mGift{this, "GiftItemsButton", &FriendBombBoxUILogic::OnClickGiftItemsButton};
  Click mAsk{this, "AskItems", &FriendBombBoxUILogic::OnClickAskItemsButton};
  Click mRelieve{this, "RelieveComradeButton", &FriendBombBoxUILogic::OnClickRelieveComradeButton};
  Click mDelete{this, "DeleteFriendButton", &FriendBombBoxUILogic::OnClickDeleteFriendButton};
  Click mBlackList{this, "BlackListButton", &FriendBombBoxUILogic::OnClickBlackListButton};
  // Until the first Touched arrives, who is null and ReloadDatas returns at once.
  Touched mTouched{nullptr, ELookChackType_Friend, nullptr};
};
