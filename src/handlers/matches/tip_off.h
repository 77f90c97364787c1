// What players do to each other after a battle: report bad conduct, give flowers, throw eggs.
#pragma once
#include "engine/lang.h"

namespace PROTO_TIPOFF {
struct TCM_ROOM_TIP_GIVE_REWARD;
struct TSM_ROOM_TIP_GIVE_REWARD;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> onReceiveReportPlayer;   // accepted: BattleReports has of whom
inline Notification<const PROTO_TIPOFF::TSM_ROOM_TIP_GIVE_REWARD&> OnReceiveReportSM_ROOM_TIP_GIVE_REWARD;
inline Notification<> OnReceiveReportTIP_CLEAR_EGG;

void SendToServerReportPlayer(const std::string& roleName, const std::string& roleId,
                              const List<std::uint32_t>& reasons);   // REPORT_TYPE
void SendToServerROOM_TIP_GIVE_REWARDPlayer(const PROTO_TIPOFF::TCM_ROOM_TIP_GIVE_REWARD& gift);
void SendToServerROOM_TIP_LEVEL_REPORT();   // the player has left the report
void SendToServerROOM_TIP_CLEAR_EGG(std::uint32_t count);
}
