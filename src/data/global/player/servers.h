// The game servers that the player may enter, and the one that is chosen.
#pragma once
#include "data/global/store.h"
#include "messages/PROTO_SVRLIST.h"

inline namespace GlobalDatas {
struct Servers : Facet {
  List<Ref<PROTO_SVRLIST::TRoomSvrInfo>> mFreshServerInfo;   // all groups, one after another
  Dict<std::int32_t, std::int32_t> ServerGroupMap;           // server to group; a later group wins
  std::uint32_t LastLoginRoleServerID = 0;
  bool HasReply = false;                              // else the list is the one of the last run
  Ref<PROTO_SVRLIST::TRoomSvrInfo> DepotServerInfo;   // the chosen one
  std::int32_t mCurSelectServerId = 0;                // picked by the player since the title screen came up

  void UpdateServers(const PROTO_SVRLIST::TSM_GET_SVRLIST& msg);
  std::int32_t GetServerGroupId(std::int32_t serverId) const;   // -1 for an unknown server
  Ref<PROTO_SVRLIST::TRoomSvrInfo> GetRoomSvrInfo(std::int32_t serverId) const;
};
}
