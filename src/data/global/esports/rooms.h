// E-sports rooms: those that can be joined, and the one that the player is in. Members sit in camps (ESportsCamp), at
// places that count from 1.
#pragma once
#include "data/global/matches/room_hall.h"
#include "data/global/store.h"

namespace PROTO_SOCIAL_ESPORTS {
struct TSCM_ESPORTS_BASE_LIST;
struct TSCM_ESPORTS_CAMP_POS_GOTO;
struct TSCM_ESPORTS_SWITCH;
struct TSCM_ESPORTS_UPDATE_MAP;
struct TSCM_ESPORTS_UPDATE_MEMBER_COUNT;
struct TSCM_ESPORTS_UPDATE_STATUS;
struct stESCamp;
struct stESMember;
struct stESports;
struct stESportsBase;
}

inline namespace GlobalDatas {
struct EsportsRooms : Facet {
  using stESMember = PROTO_SOCIAL_ESPORTS::stESMember;
  using stESportsBase = PROTO_SOCIAL_ESPORTS::stESportsBase;

  Ref<PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_SWITCH> EsportsRoomOpenState;   // which types of room are open
  bool CheckEsportsRoomInfo = false;                                     // the room's screen has yet to open
  bool isEntering = false;   // the player is in a room that the server hasn't described yet

  // Rooms to join: a list that comes in pages.
  List<Ref<stESportsBase>> EsportRoomList;
  std::uint32_t EsportStartId = 0;   // of the last page
  void UpdateEsportsRoomList(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_BASE_LIST& list);
  Ref<stESportsBase> found;                                                // the one that the player has looked for
  List<Ref<stESportsBase>> Shown(const List<RoomFilter>& filters) const;   // the found one on top, then by number
  Ref<stESportsBase> GetEsportRoomBaseInfo(std::uint32_t esportId) const;
  void EsportsRemoveRoom(std::uint32_t esportsId);

  // The player's room; none: in no room.
  const Ref<PROTO_SOCIAL_ESPORTS::stESports>& EsprotRoomInfo() const { return mEsprotRoomInfo; }
  void SetEsprotRoomInfo(const Ref<PROTO_SOCIAL_ESPORTS::stESports>& room);
  void ClearEsportsRoomInfo();
  List<std::uint32_t> mDefaultBanShips;   // nobody may pick them there
  void AddDefaultBanShips(const List<std::uint32_t>& banList) { mDefaultBanShips = banList; }

  // These tell about any room.
  void UpdateEsportsRoomStatus(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_UPDATE_STATUS& status);
  void UpdateEsportsRoomMemberCount(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_UPDATE_MEMBER_COUNT& status);
  void UpdateEsportsRoomMap(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_UPDATE_MAP& status);
  void SwapEsportsRoomMaster(std::uint32_t esportId, const std::string& oldMaster, const std::string& newMaster);

  // Its members, by role id.
  void AddEsportRoomMember(const Ref<stESMember>& member);
  Ref<stESMember> RemoveEsportRoomMember(const std::string& roleId);
  void EsportsRoomSwitchPos(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_CAMP_POS_GOTO& pos);
  Ref<stESMember> GetEsportRoomMemebr(const std::string& roleId) const;
  List<Ref<stESMember>> GetEsportsRoomMembers(int camp) const;
  Ref<stESMember> GetEsportsRoomCampPosMemeber(int camp, std::uint32_t pos) const;
  Ref<PROTO_SOCIAL_ESPORTS::stESCamp> GetEsportsRoomCamp(int camp) const;

  void EsportsRoomMemeberReady(const std::string& roleId, bool isReady);
  bool IsEsportsRoomMemeberReady(const std::string& roleId) const;
  void UpdateEsportsRoomMemberSkill(const std::string& roleId, std::uint32_t skillId);
  void UpdateEsportsRoomMemberPokemon(const std::string& roleId, std::uint32_t pokemon);
  void UpdateEsportsRoomMemberSpecialDevice(const std::string& roleId, std::uint32_t id);
  void UpdateEsportsRoomMemberCommander(const std::string& roleId, std::uint32_t commonderId);
  void UpdateEsportsRoomMemberIdentify(const std::string& roleId, std::uint32_t identify);
  void UpdateEsportsRoomMemberOnline(const std::string& roleId, bool online);

 private:
  Ref<stESportsBase> CurrentBase(std::uint32_t esportsId) const;   // none when the player is in another room
  List<Ref<stESportsBase>> Known(std::uint32_t esportsId) const;   // as it is listed, found and joined
  void PutIntoCamp(const Ref<stESMember>& member, int camp);

  Ref<PROTO_SOCIAL_ESPORTS::stESports> mEsprotRoomInfo;
  Dict<std::string, bool> mEsportsRoomMemebrReady;   // the last word of each, also of those who left
};

void SetEsportChatTags(const List<std::string>& tags);   // which parts of the room's chat the player reads
}
