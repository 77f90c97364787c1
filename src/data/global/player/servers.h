// The game servers that the player may enter, and the one that is chosen.
#pragma once
#include "data/global/store.h"
#include "messages/PROTO_SVRLIST.h"

namespace PROTO_ROOM_MAIN {
struct TSM_READY;
}

inline namespace GlobalDatas {
enum E_ClientVersion { YiDianErDianSan, YiDianSanDianEr, ZuiXin };   // 1.2.3, 1.3.2, the newest

struct Servers : Facet {
  List<Ref<PROTO_SVRLIST::TRoomSvrInfo>> mFreshServerInfo;   // all groups, one after another
  Dict<std::int32_t, std::int32_t> ServerGroupMap;           // server to group; a later group wins
  std::uint32_t LastLoginRoleServerID = 0;
  bool HasReply = false;                              // else the list is the one of the last run
  Ref<PROTO_SVRLIST::TRoomSvrInfo> DepotServerInfo;   // the chosen one
  std::int32_t mCurSelectServerId = 0;                // picked by the player since the title screen came up

  // The lobby that the client is connected to
  Ref<PROTO_ROOM_MAIN::TSM_READY> ServerVersionInfo;
  int GetCurClientVersion() const;   // E_ClientVersion: what it already knows

  void UpdateServers(const PROTO_SVRLIST::TSM_GET_SVRLIST& msg);
  std::int32_t GetServerGroupId(std::int32_t serverId) const;   // -1 for an unknown server
  Ref<PROTO_SVRLIST::TRoomSvrInfo> GetRoomSvrInfo(std::int32_t serverId) const;
};

// The server of the last login, remembered between runs; -1: none.
int LastLoginServerID();
void SetLastLoginServerID(int id);
}
