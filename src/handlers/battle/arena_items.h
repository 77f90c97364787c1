// What the player takes into battles: items that are used up, and effects. Changes of items come as
// TypeEvent<TSM_ARENA_ITEM_UPDATE>() and its like.
#pragma once
#include "engine/lang.h"

namespace PROTO_ARENA_ITEM {
struct TArenaItemMode;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveMessageArenaSpecialEffectList;

void OnSendToServerARENA_ITEM_MODE(const Ref<PROTO_ARENA_ITEM::TArenaItemMode>& mode);       // what is taken along
void OnSendToServerARENA_ITEM_AUTO_BUY(std::uint32_t arenaItem, std::uint32_t autoBuyNum);   // bought below that
void OnSendToServerARENA_ITEM_SELL(std::uint32_t arenaItem, std::uint32_t count);

void SendArenaSpecialEffectList();
void SendArenaSpecialEffectEquipReport(std::uint32_t effect);
void SendArenaSpecialEffectUnEquipReport(std::uint32_t effect);
void SendArenaSpecialEffectEquipKillEffect(std::uint32_t effect);   // the others see it
void SendArenaSpecialEffectUnEquipKillEffect(std::uint32_t effect);
}
