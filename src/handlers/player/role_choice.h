// Which role the player plays: he chooses one of his roles, makes a new one or deletes one. Then its data come.
#pragma once
#include "engine/lang.h"

namespace PROTO_ROLE {
struct TSM_DELETE_ROLE;
struct TSM_ROLE_LIST;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_ROLE::TSM_ROLE_LIST&> OnDelegateReceiveRoleList;
inline Notification<const PROTO_ROLE::TSM_DELETE_ROLE&> OnDelegateReceiveDeleteRole;
inline Notification<> OnReceiveRoleRefused;   // none was made, chosen or deleted: he has been told why

void SendToServerCreateRole(const std::string& rolename, std::uint32_t headicon);
void SendToServerSelectRole(const std::string& roleId, bool hide);   // hide: waits until the lobby is there
void SendToServerDeleteRole(const std::string& roleId);
}
