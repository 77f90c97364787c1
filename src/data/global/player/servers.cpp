// The server list as it came.
#include "data/global/player/servers.h"
using namespace PROTO_SVRLIST;

void Servers::UpdateServers(const TSM_GET_SVRLIST& msg) {
  List<Ref<TRoomSvrInfo>> servers;
  Dict<std::int32_t, std::int32_t> groups;
  for (auto& group : msg.groups)
    for (auto& server : group->roomsvrs) groups[server->id] = group->id, servers.push_back(server);
  mFreshServerInfo = std::move(servers), ServerGroupMap = std::move(groups);
  LastLoginRoleServerID = msg.LastLoginRoleServerID, HasReply = true;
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
