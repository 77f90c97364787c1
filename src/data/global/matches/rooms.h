// The room in which players meet to fight each other: teams 1 and 2, and 3 for those who look on. Without a room,
// nothing is found and nothing changes.
#pragma once
#include "data/global/store.h"

class AWarship;
namespace PROTO_CLIENT_GLOBAL_ROOM {
struct TMemberInfo;
struct TRoomInfo;
struct TSM_SET_BET;
struct TSM_SET_CAPTAIN;
struct TSM_SET_FLEET_NAME;
}

inline namespace GlobalDatas {
struct BattleRoom : Facet {
  using Room = PROTO_CLIENT_GLOBAL_ROOM::TRoomInfo;
  using Member = PROTO_CLIENT_GLOBAL_ROOM::TMemberInfo;

  Ref<Room> RoomData;   // none: the player is in no room
  void ClearRoomData() { RoomData = nullptr; }

  int GetMyRoomTeamType() const;   // 0: none
  Ref<Member> GetRoomMemberInfo(const std::string& roleId) const;
  bool InTheRoomTeam(int type) const;
  bool IsRoomTeamCaptain(int teamtype, const std::string& roleID) const;
  bool IsRoomCaptain(const std::string& roleID) const;
  bool IsRoomOwner(const std::string& roleID) const;
  bool IsRoomBetPlayer(const std::string& roleid) const;   // who has bet for a team
  bool IsRoomLastPlayer() const;

  void AddRoomTeamMemeber(int nType, const Ref<Member>& memeberinfo);
  void DeleteRoomTeamMember(int nType, const std::string& roldId);
  void RoomUpdateMemberInfo(const Ref<Member>& info);
  void RoomChangeWarShip(const std::string& roleId, std::uint32_t warShipId, std::uint32_t elite);
  void RoomMemberReady(const std::string& roleId, bool bReady);

  void RoomChangeCaptain(int nType, const std::string& newRoldId);   // only to a member
  void RoomSetCaption(const PROTO_CLIENT_GLOBAL_ROOM::TSM_SET_CAPTAIN& msg);
  void RoomSetFleetName(const PROTO_CLIENT_GLOBAL_ROOM::TSM_SET_FLEET_NAME& msg);
  void RoomSetBet(const PROTO_CLIENT_GLOBAL_ROOM::TSM_SET_BET& msg);

  void RoomSetBetCount(std::uint32_t count);
  void RoomChangeBattleMode(std::uint32_t index);
  void RoomSetPassword(const std::string& passWord);
  void RoomChangeNumPlayer(std::uint32_t num);
  void RoomChangeRoomOwner(const std::string& newOwerId, const std::string& newOwrName);
  void RoomSetWatchRoomState(bool bTrue);

  // The ship for rooms; remembered between runs, in the same place as the lobby's.
  Ref<AWarship> RoomSelectShip();
  void SetRoomSelectShip(const Ref<AWarship>& ship);
  int RoomSelectPlayerShipID();
  void SetRoomSelectPlayerShipID(int id);

 private:
  Ref<AWarship> mRoomSelectShip;
  int mRoomSelectPlayerShipID = 0;   // 0: not read yet
};
}
