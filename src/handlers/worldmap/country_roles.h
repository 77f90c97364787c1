// To which country of the world map a player belongs. Stands in Datas<Countries>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_SLG {
inline Notification<> OnDelegateReciveSLGCountryRoleInfo;
void SendToServerCountryRoleInfo(const std::string& roleId);
}
