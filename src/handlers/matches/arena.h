// The way into a battle, once its server is connected, and what comes back from it.
#pragma once
#include "engine/lang.h"

namespace PROTO_ARENA_LOADING {
struct TSM_LOADING_SYN;
}
namespace PROTO_BATTLE_SUPPLIES {
struct TSM_UPDATE_SUPPLIES_COUNT;
}
namespace PROTO_MATCH {
struct TSM_ROOM_REPORT_SHIP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_ARENA_LOADING::TSM_LOADING_SYN&> OnDelegateReveiveLoadingInfoSYN;   // of one player
inline Notification<const PROTO_MATCH::TSM_ROOM_REPORT_SHIP&> OnReceiveBattleReportShip;
inline Notification<> OnReceiveSuppliesInfo;
inline Notification<const PROTO_BATTLE_SUPPLIES::TSM_UPDATE_SUPPLIES_COUNT&> OnReceiveUpdateSuppliesCount;

void SendToServerWatchPlayerSkill();   // of those who fight in the battle that is looked at
void SendToServerBuySupplies();        // a draw, for what the battle gave
}
