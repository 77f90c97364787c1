// Two windows of the hall: a new room with its rules, and the way into one that is there.
#pragma once
#include "data/global/matches/room_hall.h"
#include "data/global/matches/room_kinds.h"
#include "match/rooms/RoomChoices.h"
#include "ui/framework/screen.h"

class CreateRoom : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  struct Mode : GUIGridCell {   // friendly, or for a stake
    Child<Label> mLabel{this, "Label"}, mLockLabel{this, "LockLabel"};
    Node mLock{this, "Lock"}, mUnselected{this, "Unselected"};
  };
  void SetRoomMode(RoomMode mode);
  void OnClickQieCuoModeButton() { SetRoomMode(RoomMode_Sparring); }
  void OnClickYueZhanModeButton() { SetRoomMode(RoomMode_Challenge); }
  void ShowLocks();
  void OnClickCreateButton();
  Row<StdGlobalRoom> mKind;
  int mSize = 0;   // captains on each side

  Child<Label> mTitle{this, "CreateRoomTitle", "ID_RoomCreate_CreateRoom"};
  Slot<Mode> mOrdinarMode{this, "OrdinarMode"}, mChallengeMode{this, "ChallengeMode"};
  Click mOrdinarModeSelect{this, "OrdinarMode", &CreateRoom::OnClickQieCuoModeButton},
      mChallengeModeSelect{this, "ChallengeMode", &CreateRoom::OnClickYueZhanModeButton};
  Child<Texture> mMapTexture{this, "BattleMap"};
  Slot<RoomChoices> mChoices{this, "Choices"};
  Child<Label> mPasswordTitle{this, "PasswordTitleLabel", "ID_RoomCreate_Password"};
  Child<InputField> mPasswordInput{this, "PasswordInput"};
  Click mCreateButton{this, "CreateOkButton", &CreateRoom::OnClickCreateButton, "ID_RoomCreate_Create"};
  Click mCloseButton{this, "CreateRoomCloseButton", &CreateRoom::HideUI};
};

class JoinRoom : public Screen {
 public:
  void ShowUI(const Any& param) override;   // a Ref<RoomHall::Room>

 private:
  void OnClickJoinRoomButton();
  Ref<RoomHall::Room> mRoom;
  Child<Label> mTitle{this, "JoinRoomTitle", "ID_Room_JoinRoom"}, mDesc{this, "JoinRoomDesc"};
  Child<Label> mIdTitle{this, "JoinRoomIDTitle", "ID_Room_ID"}, mJoinRoomID{this, "JoinRoomID"};
  Child<Label> mNameTitle{this, "JoinRoomNameTitle", "ID_RoomOwner"}, mJoinRoomName{this, "JoinRoomName"};
  Child<Label> mPasswordTitle{this, "JoinRoomPasswordTitle", "ID_Room_Password"};
  Child<InputField> mPasswordInput{this, "PasswordInput"};
  Click mJoinButton{this, "JoinRoomButton", &JoinRoom::OnClickJoinRoomButton, "ID_CampFight_Enter"};
  Click mCloseButton{this, "JoinRoomCloseButton", &JoinRoom::HideUI};
};
