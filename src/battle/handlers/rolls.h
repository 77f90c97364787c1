// Rolls for what a battle has left, round by round.
#pragma once
#include <cstdint>

#include "engine/lang.h"

inline namespace NetDataReceiver_Arena {
inline Notification<> OnRollRewardsChanged, OnUpdateRollReportFrom;
void OnSendToServerRollReward(std::uint32_t round, bool wantsIt);
}
