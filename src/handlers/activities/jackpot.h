// The jackpot: Datas<JackPots>().
#pragma once
#include "engine/lang.h"

namespace PROTO_JACKPOT {
struct TSM_JACKPOT_HIT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnJackpotChange;   // whatever is known of one
inline Notification<const PROTO_JACKPOT::TSM_JACKPOT_HIT&> OnJackpotHit;

void OpenJackpot(std::uint32_t activity);   // its news come until it is closed
void CloseJackpot(std::uint32_t activity);
void DrawWithTicket(std::uint32_t activity, std::uint32_t item, std::uint32_t count);
void DrawForMoney(std::uint32_t activity, std::uint32_t currency, std::uint32_t price);
void ClaimJackpotReward(std::uint32_t activity, std::uint32_t reward);   // of StdJackpotRewardEx
}
