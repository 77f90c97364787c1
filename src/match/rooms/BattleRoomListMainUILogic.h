// The hall: all rooms that are open. Filters, a search by number, a room of one's own, and the last fights for a stake.
#pragma once
#include "handlers/matches/rooms.h"
#include "match/rooms/CreateRoom.h"
#include "ui/framework/screen.h"

class BattleRoomListMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct RoomListItem : GUIGridCell {
    void OnClickItem();
    Ref<RoomHall::Room> mRoom;
    Click mTouch{this, ".", &RoomListItem::OnClickItem};
    Node mLock{this, "LockUISprite"};
    Child<Label> mRoomId{this, "RoomID"}, mRoomName{this, "RoomName"}, mRoomMode{this, "RoomMode"},
        mBattleMode{this, "BattleMode"}, mBattleNum{this, "BattleNumOfPeople"}, mRoomNum{this, "RoomNumOfPeople"},
        mRoomStatus{this, "RoomState"};
  };
  struct FilterItem : GUIGridCell {
    void OnClickItem() { Owner<BattleRoomListMainUILogic>().OnFilter(RoomFilter(Index())); }
    Click mButton{this, ".", &FilterItem::OnClickItem};
    Node mMark{this, "Mark"};
  };
  struct RecordTipsItem : GUIGridCell {
    Child<Label> mContent{this, "."};
  };
  void ShowRoom(RoomListItem& row, int index);
  void OnFilter(RoomFilter filter);
  void ShowFilters();
  void OnClickFindBtn();
  void OnClickCreateBtn() { mCreateRoom->ShowUI(); }
  void OnReceiveAskFightResult(const List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TFightResult>>& results);

  List<Ref<RoomHall::Room>> mShown;
  List<RoomFilter> mFilters;
  List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TFightResult>> mRecords;   // the latest first

  Click mBack{this, "CloseButton", &BattleRoomListMainUILogic::OnClose};
  GUIGrid<FilterItem> mFilterItems{this, "FilterGrid", "ButtonItemTemplate"};
  Child<InputField> mFindRoomID{this, "FindRoomInput"};
  Click mFindButton{this, "FindButton", &BattleRoomListMainUILogic::OnClickFindBtn};
  GUIGrid<RoomListItem> mRooms{this, "DataGrid", &BattleRoomListMainUILogic::ShowRoom, "DataItem"};
  GUIGrid<RecordTipsItem> mRecordTips{this, "RecordTipsGrid", "RecordTipsItem"};
  Click mCreateButton{this, "CreateRoomButton", &BattleRoomListMainUILogic::OnClickCreateBtn,
                      "ID_RoomCreate_CreateRoom"};
  Click mJoinButton{this, "JoinButton", [] { SendToServerRoomFastJoin(); }, "ID_Room_QuickJoin"};
  Part<JoinRoom> mJoinRoom{this, "JoinRoomPanel"};
  Part<CreateRoom> mCreateRoom{this, "CreateRoomPanel"};
  WhileShown mNews{this, &BattleRoomListMainUILogic::ReloadDatas, OnReceiveUpdateRoomList};
  WhileShown mFights{this, &BattleRoomListMainUILogic::OnReceiveAskFightResult, ::OnReceiveAskFightResult};
};
