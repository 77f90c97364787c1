// The server list as it came.
#include "data/global/player/servers.h"

#include "core/device/game_prefs.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROOM_MAIN.h"
using namespace PROTO_SVRLIST;

// Turns the grouped server list of a message into one flat list and a map from server to group,
// and answers lookups by server id. Each message replaces both as a whole, so a server that it no
// longer names is gone from them. The version check reads ServerVersionInfo instead and works
// without a list.
void Servers::UpdateServers(const TSM_GET_SVRLIST& msg) {
  List<Ref<TRoomSvrInfo>> servers;
  Dict<std::int32_t, std::int32_t> groups;
  for (auto& group : msg.groups)
    for (auto& server : group->roomsvrs) {
      groups[server->id] = group->id;
      servers.push_back(server);
    }
  mFreshServerInfo = std::move(servers);
  ServerGroupMap = std::move(groups);
  LastLoginRoleServerID = msg.LastLoginRoleServerID;
  HasReply = true;
}

std::int32_t Servers::GetServerGroupId(std::int32_t serverId) const {
  const std::int32_t* group = ServerGroupMap.TryGet(serverId);
  return group ? *group : -1;
}

Ref<TRoomSvrInfo> Servers::GetRoomSvrInfo(std::int32_t serverId) const {
  for (auto& server : mFreshServerInfo)
    if (server->id == serverId) return server;
  return nullptr;
}

// Major, minor and build. One that a version lacks is lower than any other.
static List<int> PartsOf(const std::string& version) {
  List<int> parts;
  for (const std::string& part : Split(version, ".")) parts.push_back(ParseOrZero(part));
  if (parts.size() > 3) parts.resize(3);
  return parts;
}
// Until the lobby's version is known, 0.0.1 stands in and gives the oldest kind. The highest bound
// is tested first, since 1.0.1 would pass the lower one too.
int Servers::GetCurClientVersion() const {
  const List<int> version = PartsOf(ServerVersionInfo ? ToText(ServerVersionInfo->version) : "0.0.1");
  if (version >= PartsOf("1.0.1")) return ZuiXin;
  return version >= PartsOf("1.0.0") ? YiDianSanDianEr : YiDianErDianSan;
}

int GlobalDatas::LastLoginServerID() { return GamePrefs::GetIntValue(PrefsType_Last_ServerID, -1); }
void GlobalDatas::SetLastLoginServerID(int id) { GamePrefs::SetIntValue(PrefsType_Last_ServerID, id); }
