// The course of a battle, for the stage that shows it.
#pragma once
#include "engine/lang.h"

namespace PROTO_ACTION {
struct TSM_POING;
}
namespace PROTO_ARENA_LOGIC {
struct TSM_ADJUST_ENV_VALUE;
}

inline namespace NetDataReceiver_Arena {
inline Notification<> OnReceiveArenaDataEnd,   // ships, flags and the rest are here
    OnReceiveBattleInfoArenaDataEnd;           // the same, after the stage has heard it
inline Notification<const PROTO_ACTION::TSM_POING&> OnReceiveServerPongCallback;
// What the server counts down: something on the map, the coming of the zombies. Rounds and waves: BattleRounds
inline Notification<const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE&> OnReceiveHandleAdjustEnvValueTimeTips,
    OnReceiveHandleAdjustEnvValueZombieTime, OnReceiveHandleAdjustEnvValueWaves, OnReceiveHandleAdjustEnvValueChange;

void SendToServerArenaLoadFinished();                    // the scene stands
void SendToServerQuiteArena();                           // the player leaves early, or stops looking on
void SendToServerOverArena();                            // stops looking on at a battle that is played for him
void OnSendToServerBattleSuspend(std::uint32_t state);   // 1: everything stops; 0: goes on
void OnSendToServerCampReport(const List<std::uint32_t>& reportIDs);   // of EReportFieldID, about both sides
}
