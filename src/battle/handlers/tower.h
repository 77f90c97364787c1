// A tower is climbed storey by storey.
#pragma once
#include <cstdint>

#include "engine/lang.h"

inline namespace NetDataReceiver_Arena {
inline Notification<> OnTowerClimbingPlayerStateCallBack;         // who is ready: BattleState
void OnSendToServerTowerClimbinStand(std::uint32_t role_index);   // the player is
void AskForSkillOffer();                                          // where the mode lets him choose one of several
}
