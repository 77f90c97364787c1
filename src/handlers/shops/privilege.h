// Daily rewards of the store that the client came from.
#pragma once
#include "engine/lang.h"

namespace PROTO_PRIVILEGE {
struct TSCM_PRIVILEGE_GETAWARD;
struct TSCM_PRIVILEGE_INFO;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_PRIVILEGE::TSCM_PRIVILEGE_INFO&> OnDelegateRecivePrivilegeInfo;
inline Notification<const PROTO_PRIVILEGE::TSCM_PRIVILEGE_GETAWARD&> OnDelegateRecivePrivilegeGetAward;

void SendServerPrivilegeInfo(std::uint32_t type);   // 1: the daily rewards, 2: those of the first seven days
void SendServerPrivilegeGetAward(std::uint32_t type, std::uint32_t day);
}
