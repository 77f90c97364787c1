// Titles that the player wears with his name.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveRoleTitleData, OnReceiveRoleTitleDataDelect;

void SendToServerRoleTitleList();
void SendToServerRoleTitleConditionList();
void SendToServerEquipRoleTitle(const std::string& titleId);   // ids: of the owned titles
void SendToServerRoleTitleChangeShow(const std::string& titleId,
                                     const std::string& titleshowid);   // looks like that one
}
