// The boss that a whole server fights. Screens read Datas<WorldBoss>().
#pragma once
#include "engine/lang.h"

namespace PROTO_WORLDBOSS {
struct TShipAi;
}

inline namespace NetDataReceiver_Depot {
void SendServerWorldBossInfo();
void SendServerWorldBossHp();
void SendServerWorldBossEnter(std::uint32_t ship, const List<Ref<PROTO_WORLDBOSS::TShipAi>>& escorts);
void SendServerWorldBossEncourage(std::uint32_t boost, std::uint32_t times);
inline Notification<> OnWorldBossChange;   // anything about it
}
