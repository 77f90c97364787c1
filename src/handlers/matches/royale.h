// The lobby's side of a battle of all against all: tickets, the ships on offer, the way into the match.
#pragma once
#include <cstdint>

#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveDiamondBattleInfo;   // also of the ship that was chosen
void SendServerDiamondBattleEnter(std::uint32_t id);        // ships are offered
void SendServerDiamondBattleBuyTicket(std::uint32_t id);
void SendServerDiamondBattleRefresh(std::uint32_t id);   // others are
void SendServerDiamondBattleSelect(std::uint32_t id, std::uint32_t ship);
void SendServerDiamondBattleMatch(std::uint32_t id);
}
