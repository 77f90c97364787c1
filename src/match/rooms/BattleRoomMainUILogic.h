// The room that the player is in: two sides face each other, the rules between them. Its owner begins the battle when
// the others are ready.
#pragma once
#include "handlers/matches/rooms.h"
#include "match/rooms/RoomChat.h"
#include "match/rooms/RoomChoices.h"
#include "match/rooms/RoomGuaranty.h"
#include "match/rooms/RoomMemberMenu.h"
#include "match/rooms/RoomTeam.h"
#include "ships/select/SelectShipBase.h"
#include "teams/TeamInviteUILogic.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/ends_with.h"

// Declares the room's page with what opens over it: the password, the onlookers' seats, the
// invitations and the choice of a ship. The page holds the first two as parts and opens the last
// two as screens of their own, which is why those watch for the end of the room themselves.
// Nothing here stores the room; each piece reads the shared data when it draws.
class RoomPasswordSet : public Screen {
 public:
  void OnOpen(const Any& param) override;

 private:
  void ShowPassword();
  void OnClickPasswordOkButton();
  Child<Label> mTitle{this, "PasswordTitle", "ID_Room_Password_Title"},
      mCaption{this, "PasswordTitleLabel", "ID_Room_Password"};
  Child<InputField> mInput{this, "PasswordInput"};
  Click mOkButton{this, "PasswordOkButton", &RoomPasswordSet::OnClickPasswordOkButton, "ID_Room_Password_sure"};
  Click mCloseButton{this, "PasswordCloseButton", &RoomPasswordSet::HideUI};
};

// Listens for changes of the room by itself, since the page's ReloadDatas doesn't refresh it. It
// hides when there is no room.
class RoomMatchTeam : public Screen {   // those who look on
 public:
  void ReloadDatas() override;

 private:
  Child<Label> mTitle{this, "WatchingTilte", "ID_Room_Match_Area"}, mNumber{this, "WatchingNum"},
      mDesc{this, "WatchingDesc", "ID_Room_Match_Desc"};
  GUIGrid<RoomTeamMember> mSeats{this, "WatchMembers", "MemberItem"};
  Click mCloseButton{this, "WatchCloseButton", &RoomMatchTeam::HideUI};
  WhileShown mChanges{this, &RoomMatchTeam::ReloadDatas, OnDelegateReceiveRoomChange};
};

// One delegate drives the whole page through ReloadDatas, which calls the Updata methods in turn.
// These expect a room of a known kind, so they shouldn't be called from elsewhere without that
// check. Closing the page isn't quitting: that is a button of its own, with a question first.
class BattleRoomMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // he stays in the room

  // Builds the menu for one member, with the entries that the player's rank in the room allows at
  // that moment; seat is handed on to the menu.
  void ShowOperations(const std::string& roleId, const SceneObject& seat);

 private:
  struct RoomPlayer : GUIGridCell {   // the ship that he brings
    void UpdateItemData();
    // mShipLook and mShip below are bound to the same node: one turns it on or off, the other
    // draws the ship in it. mNoShip is shown exactly when mShipLook isn't.
    Node mShipLook{this, "ItemBackground"}, mNoShip{this, "NOShipButton"}, mReady{this, "ReadyBattle"};
    Slot<ShipFace> mShip{this, "ItemBackground"};
    Child<Label> mNoShipText{this, "SelectEffectLabel", "ID_eError_Team_NotSelectShip"},
        mReadyText{this, "ReadyEffectLabel", "ID_Room_Ready"};
  };
  void UpdataTeamInfo();
  void UpdataBattleMode();
  void UpdataGuaranty();
  void UpdataIsRoomOwner();
  void CheckShip();
  // Runs with each reload, so a change of side also changes the channels; without a side it joins
  // none.
  void CheckSwicthVoiceChannel();

  void OnClickStartBattleButton();
  void OnClickQuitRoomButton();
  void OnClickJoinWatchingButton();
  void OnClickInviteFriendButton();
  void OnClickSelectPlayerShip();
  void OnClickWatchingButton() { mMatchTeam->ShowUI(); }
  void OnClickGuarantyButton() { mRoomGuaranty->ShowUI(); }
  void OnClickSetButton() { mPasswordSet->ShowUI(); }

  Click mReturnButton{this, "ReturnButton", &BattleRoomMainUILogic::OnClose};
  Child<Label> mModeTitle{this, "ModeTitle"}, mUpRoomID{this, "UpRoomID"};
  // Blue is TeamA and red is TeamB, whichever side the player himself is on.
  Slot<RoomTeam> mBlueTeam{this, "TeamA"}, mRedTeam{this, "TeamB"};
  Child<Texture> mMap{this, "Map"};
  // Its callbacks are set once in LoadResource. They send requests, and the choice shown follows
  // from the room's data at the next reload.
  Slot<RoomChoices> mChoices{this, "Choices"};
  Node mGuarantyObj{this, "GuarantySet"};
  Child<Texture> mItemIcon{this, "ItemIcon"};
  Child<Label> mRewardLabel{this, "RewardLabel"}, mGuarantyLabel{this, "GuarantyLabel"};
  Slot<RoomPlayer> mRoomPlayer{this, "PlayerShip"};
  // On the same node as mRoomPlayer, so a click anywhere on the ship's cell opens the choice of
  // ships.
  Click mPlayerShip{this, "PlayerShip", &BattleRoomMainUILogic::OnClickSelectPlayerShip};
  Slot<RoomChat> mRoomChat{this, "Bottom"};

  Click mSetButton{this, "SetButton", &BattleRoomMainUILogic::OnClickSetButton, "ID_Room_Set"};
  Click mInviteFriendButton{this, "InviteFriendButton", &BattleRoomMainUILogic::OnClickInviteFriendButton,
                            "ID_Room_Invite_friends"};
  Click mWatchingButton{this, "WatchingButton", &BattleRoomMainUILogic::OnClickWatchingButton, "ID_Room_Match_Area"};
  // Has no fixed text here, because UpdataIsRoomOwner words it by owner and by whether the seats
  // are open. The same goes for mPlayGameButton.
  Click mJoinWatchingButton{this, "JoinWatchingButton", &BattleRoomMainUILogic::OnClickJoinWatchingButton};
  Click mGuarantyButton{this, "GuarantyButton", &BattleRoomMainUILogic::OnClickGuarantyButton,
                        "ID_Room_Challenge_Reward"};
  Click mQuitRoomButton{this, "QuitRoomButton", &BattleRoomMainUILogic::OnClickQuitRoomButton, "ID_QuitRoom"};
  Click mPlayGameButton{this, "StartBattleButton", &BattleRoomMainUILogic::OnClickStartBattleButton};

  // Remembers whose menu it shows; the reload uses that role id to close it when the member is
  // gone.
  Slot<RoomMemberMenu> mRoomOperatingPanel{this, "OperatingPanel"};
  Part<RoomMatchTeam> mMatchTeam{this, "WatchingPanel"};
  Part<RoomPasswordSet> mPasswordSet{this, "PasswordPanel"};
  Part<RoomGuaranty> mRoomGuaranty{this, "GuarantyPanel"};
  WhileShown mChanges{this, &BattleRoomMainUILogic::ReloadDatas, OnDelegateReceiveRoomChange};
};

// Takes the team's invitation screen as it is and changes just where the chosen players are
// invited to.
class BattleRoomInviteUILogic : public TeamInviteUILogic {   // into the room
 private:
  void SendToServerInvite(const List<std::string>& roles) override { SendToServerRoomInviteMember(roles); }
  // Tied to the room's end, since invitations to a room that is over would lead nowhere.
  EndsWith mRoomOver{this, OnDelegateReceiveRoomOver};
};

// Opens with the ship from the room or the last one picked as mDefaultShip. Confirming sends
// whatever mDefaultShip holds then, and does nothing without a ship or a room.
class RoomShipSelectPanel : public SelectShipBase {   // any ship may come
 public:
  void OnOpen(const Any& param) override;

 private:
  void OnClickSureOk() override;
  EndsWith mRoomOver{this, OnDelegateReceiveRoomOver};
};
