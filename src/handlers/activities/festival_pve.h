// The festival's battles, its tasks and its shop; Datas<FestivalPve>() keeps them. And which leaders of the week the
// player has beaten.
#pragma once
#include "engine/lang.h"

namespace PROTO_FESTIVAL_PVE {
struct TCSM_FESTIVAL_PVE_BATTER;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveSpringFestivalPVEInfo;         // floors, entries or the score
inline Notification<> OnDelegateReceiveSpringFestivalPVEShopUpdate;   // what was bought
inline Notification<> OnReceiveServerFESTIVAL_PVE;                    // the leaders of the week

void SendServerSpringFestivalPVEInfo();
void SendServerSpringFestivalPVEShop();
void SendServerSpringFestivalPVEBuyJoinNum(std::uint32_t festivalPveId, std::uint32_t layer);
void SendServerSpringFestivalPVEGetTaskReward(std::uint32_t task);
void SendServerSpringFestivalPVEShopBuy(std::uint32_t goods, std::uint32_t count);
void SendServerFestivalBeginBattle(const PROTO_FESTIVAL_PVE::TCSM_FESTIVAL_PVE_BATTER& battle);
void SendServerFestivalSingleReset(std::uint32_t festivalPveId, std::uint32_t layer);
void SendServerWEEK_PVE_INFO();
}
