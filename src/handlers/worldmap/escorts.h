// The player's convoys and the cargoes on offer: Datas<Escorts>().
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TCltTeamData;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGEscortInfo;        // counts of the day
inline Notification<> OnDelegateReciveSLGEscortingList;     // the player's convoys, or one of them
inline Notification<> OnDelegateReciveSLGEscortList;        // cargoes on offer
inline Notification<> OnDelegateReciveSLGEscortStart;       // one has set sail
inline Notification<> OnDelegateReciveSLGReadFightRecord;   // new reports of raids

void SendSLGGetEscortInfo();
void SendSLGEscortItemList();
void SendSLGGetEscortItemList();
void SendSLGRefershEscortItem();   // others than those on offer
void SendSLGEscortStart(std::uint32_t cargo, std::uint32_t commander, const List<std::uint32_t>& ships);
void SendSLGEscortGetReward(const std::string& escort);
void SendSLGPlunderFastComplete(const std::string& escort);
PROTO_SOCIAL_SLG_ESCORT::TCltTeamData TeamOfConvoy(std::uint32_t commander, const List<std::uint32_t>& ships);
}
