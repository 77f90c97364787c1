// The skills of the player's ships.
#pragma once
#include "engine/lang.h"

namespace PROTO_SKILL {
struct TCM_SKILL_BUY;
struct TExpendItem;
struct TSkillData;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const Ref<PROTO_SKILL::TSkillData>&>
    OnReceiveSkillUpdate;   // none: one has gone, or a team was chosen

void SendToServerSkillRankUp(const List<Ref<PROTO_SKILL::TExpendItem>>& items, std::uint32_t skill);
void SendToServerSkillLevelUp(const List<Ref<PROTO_SKILL::TExpendItem>>& items, std::uint32_t skill);
void SendToServerSkillChangeSkillTeam(std::uint32_t team, std::uint32_t shipType);
void SendToServerSkillBuy(const PROTO_SKILL::TCM_SKILL_BUY& skill);
}
