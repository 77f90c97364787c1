// Support officers: their names, stars, skills and clothes, and the type of ship that each helps. They go by their rows
// in the rules (SuOfficerStdid) and stand in Datas<SupportOfficers>(). Answers come as
// TypeEvent<TSM_SUPPORT_OFFICER_INFO>() and its like.
#pragma once
#include "engine/lang.h"

struct CostItem;

inline namespace NetDataReceiver_Depot {
void SendToServerSUPPORT_OFFICER_CHANGE(std::uint32_t officer, bool isDown, std::uint32_t shipType);
void SendToServerSUPPORT_OFFICER_CHANGE_NAME(std::uint32_t officer, const std::string& name);   // bad words are masked
void SendToServerSUPPORT_OFFICER_START_UP(std::uint32_t officer, const List<CostItem>& items);
void SendToServerSUPPORT_OFFICER_LV_UP(std::uint32_t officer, std::uint32_t property);
void SendToServerSUPPORT_OFFICER_INTIMACY_UP(std::uint32_t officer, const List<CostItem>& items);
void SendToServerSUPPORT_OFFICER_EQUIP_SKIN(std::uint32_t officer, std::uint32_t skin, bool isWorn);
void SendToServerSUPPORT_OFFICER_COMPOSITE(std::uint32_t officer);   // makes him from items
}
