// The hall: all rooms that are open, a room of one's own, and the last fights for a stake.
#pragma once
#include "handlers/matches/rooms.h"
#include "match/rooms/CreateRoom.h"
#include "match/rooms/HallScreen.h"

// Supplies the hooks through which HallScreen lists, finds and enters rooms, and adds creating,
// quick joining and the records of fights. Much of it only passes on the state of RoomHall, so the
// screen keeps no second count of what was received or found.
class BattleRoomListMainUILogic : public HallScreen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;

 private:
  struct RecordTipsItem : GUIGridCell {
    Child<Label> mContent{this, "."};
  };
  List<RoomFilter> Filters() const override;
  std::size_t ListRooms(const List<RoomFilter>& filters) override;
  std::size_t Received() const override { return Datas<RoomHall>().received; }
  void AskForMore() override { SendToServerMoreRooms(); }
  Line LineOf(int index) const override;
  bool HasFound() const override { return Datas<RoomHall>().found != 0; }
  void Find(std::uint32_t room) override;
  void Enter(std::uint32_t room, const std::string& password) override;
  void OnClickCreateBtn();
  void OnClickJoin();
  void OnReceiveAskFightResult(const List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TFightResult>>& results);

  // The rooms of the last ListRooms call, in the order that LineOf indexes. LineOf doesn't check
  // its index.
  List<Ref<RoomHall::Room>> mShown;
  List<Ref<PROTO_CLIENT_GLOBAL_ROOM::TFightResult>> mRecords;   // the latest first

  GUIGrid<RecordTipsItem> mRecordTips{this, "RecordTipsGrid", "RecordTipsItem"};
  Click mCreateButton{this, "CreateRoomButton", &BattleRoomListMainUILogic::OnClickCreateBtn,
                      "ID_RoomCreate_CreateRoom"};
  Click mJoinButton{this, "JoinButton", &BattleRoomListMainUILogic::OnClickJoin, "ID_Room_QuickJoin"};
  Part<CreateRoom> mCreateRoom{this, "CreateRoomPanel"};
  WhileShown mNews{this, &BattleRoomListMainUILogic::ReloadDatas, OnReceiveUpdateRoomList};
  // The "::" is needed: inside the class the bare name means the member function, not the delegate
  // of the same name.
  WhileShown mFights{this, &BattleRoomListMainUILogic::OnReceiveAskFightResult, ::OnReceiveAskFightResult};
};
