// The course of a battle, for the stage that shows it.
#pragma once
#include "engine/lang.h"

namespace PROTO_ACTION {
struct TSM_POING;
}

inline namespace NetDataReceiver_Arena {
inline Notification<> OnReceiveArenaDataBegin,
    OnReceiveArenaDataEnd,             // ships, flags and the rest are here
    OnReceiveBattleInfoArenaDataEnd,   // the same, after the stage has heard it
    OnReceiveArenaSkillEnd;
inline Notification<const PROTO_ACTION::TSM_POING&> OnReceiveServerPongCallback;

void SendToServerArenaLoadFinished();                    // the scene stands
void SendToServerQuiteArena();                           // the player leaves early, or stops looking on
void SendToServerOverArena();                            // stops looking on at a battle that is played for him
void OnSendToServerBattleSuspend(std::uint32_t state);   // 1: everything stops; 0: goes on
void OnSendToServerRequestlog();
void OnSendToServerCampReport(const List<std::uint32_t>& ReportIDs);   // of EReportFieldID, about both sides
}
