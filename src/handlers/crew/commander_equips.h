// What commanders wear. Answers come as TypeEvent<TSM_MEMBER_EQUIP>() and its like; the state is in
// Datas<CommanderEquips>().
#pragma once
#include "engine/lang.h"

namespace PROTO_MEMBER {
struct MEMBER_EXPEND_ITEM;
}

inline namespace NetDataReceiver_Depot {
// A piece goes by its SID, a commander by his obj_id.
void SendMEMBER_EQUIP(const std::string& commander, const std::string& equip, std::uint32_t slot);
void SendMEMBER_EQUIP_BREAK(const List<std::string>& equips);
void SendMEMBER_EQUIP_STAR_UP(const std::string& equip, const List<std::string>& eatenEquips,
                              const List<Ref<PROTO_MEMBER::MEMBER_EXPEND_ITEM>>& eatenItems);
}
