// The arms dealer: Datas<MunitionStore>().
#pragma once
#include "engine/lang.h"

namespace PROTO_MUNITION_STORE {
struct TSCM_MUNITION_STORE_BOX;
struct TSCM_MUNITION_STORE_GET;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveMunitionStore;     // his goods and the player's boxes, or a purchase of them
inline Notification<> OnDelegateReciveMunitionBoxInfo;   // the box that is open
inline Notification<const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_BOX&> OnDelegateReciveMunitionBoxSelected;
inline Notification<const PROTO_MUNITION_STORE::TSCM_MUNITION_STORE_GET&> OnDelegateReciveMunitionBoxGet;

void SendMunitionStoreGetInfo();
void SendMunitionStoreBuy(std::uint32_t shopid, std::uint32_t num);
void SendMunitionBoxGetInfo();
void SendMunitionStoreBoxSelect(std::uint32_t card);   // to look at it, for scrolls; cards count from 1
void SendMunitionStoreBoxGet(std::uint32_t card);      // to keep it, which ends the box
}
