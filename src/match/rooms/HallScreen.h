// A hall: all rooms of one kind in a table, filters and a search by number above it, and the ways into a room.
// Fragments `RoomFilters`, `RoomTable`, `RoomJoin`.
#pragma once
#include "data/global/matches/room_hall.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"

class JoinRoom : public Screen {   // asks before he goes in, and for the password
 public:
  struct Door {
    std::uint32_t room = 0;
    std::string owner;
    bool isLocked = false;
    std::function<void(std::uint32_t room, const std::string& password)> enter;
  };
  void Show(const Door& door);

 private:
  void OnClickJoinRoomButton();
  Door mDoor;
  Child<Label> mTitle{this, "JoinRoomTitle", "ID_Room_JoinRoom"}, mDesc{this, "JoinRoomDesc"};
  Child<Label> mIdTitle{this, "JoinRoomIDTitle", "ID_Room_ID"}, mJoinRoomID{this, "JoinRoomID"};
  Child<Label> mNameTitle{this, "JoinRoomNameTitle", "ID_RoomOwner"}, mJoinRoomName{this, "JoinRoomName"};
  Child<Label> mPasswordTitle{this, "JoinRoomPasswordTitle", "ID_Room_Password"};
  Child<InputField> mPasswordInput{this, "PasswordInput"};
  Click mJoinButton{this, "JoinRoomButton", &JoinRoom::OnClickJoinRoomButton, "ID_CampFight_Enter"};
  Click mCloseButton{this, "JoinRoomCloseButton", &JoinRoom::HideUI};
};

class HallScreen : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 protected:
  struct Line {   // of the table
    std::uint32_t room = 0;
    std::string owner, mode, battle;
    int sizes[2] = {};   // captains on either side
    std::uint32_t members = 0;
    bool isLocked = false, isFighting = false;
  };
  virtual List<RoomFilter> Filters() const = 0;   // that it offers
  virtual std::size_t ListRooms(const List<RoomFilter>& filters) = 0;
  virtual Line LineOf(int index) const = 0;    // of these
  virtual bool HasFound() const = 0;           // a room stands on top, since the player has looked for it
  virtual void Find(std::uint32_t room) = 0;   // 0: that one goes back to its place
  virtual void Enter(std::uint32_t room, const std::string& password) = 0;
  virtual std::size_t Received() const = 0;   // rooms, listed or not
  virtual void AskForMore() = 0;              // of them

 private:
  struct RoomListItem : GUIGridCell {
    void OnClickItem();
    Line mLine;
    Click mTouch{this, ".", &RoomListItem::OnClickItem};
    Node mLock{this, "LockUISprite"};
    Child<Label> mRoomId{this, "RoomID"}, mRoomName{this, "RoomName"}, mRoomMode{this, "RoomMode"},
        mBattleMode{this, "BattleMode"}, mBattleNum{this, "BattleNumOfPeople"}, mRoomNum{this, "RoomNumOfPeople"},
        mRoomStatus{this, "RoomState"};
  };
  struct FilterItem : GUIGridCell {
    void OnClickItem() { Owner<HallScreen>().OnFilter(Index()); }
    Click mButton{this, ".", &FilterItem::OnClickItem};
    Node mMark{this, "Mark"};
  };
  void ShowRoom(RoomListItem& row, int index);
  void AskForRooms(int from) {
    if (from > 0) AskForMore();   // whoever opens the hall has asked for the first ones
  }
  void OnFilter(int index);
  void ShowFilters();
  void OnClickFindBtn();
  List<RoomFilter> mFilters;   // that the player has chosen

  Click mBack{this, "CloseButton", &HallScreen::OnClose};
  GUIGrid<FilterItem> mFilterItems{this, "FilterGrid", "ButtonItemTemplate"};
  Child<InputField> mFindRoomID{this, "FindRoomInput"};
  Click mFindButton{this, "FindButton", &HallScreen::OnClickFindBtn};
  Part<JoinRoom> mJoinRoom{this, "JoinRoomPanel"};

 protected:
  UIListManager<RoomListItem> mRooms{this, "DataGrid", &HallScreen::ShowRoom, &HallScreen::AskForRooms, "DataItem"};
};
