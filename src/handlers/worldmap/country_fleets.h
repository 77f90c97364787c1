// The guilds (fleets) of a country, and those that want to join one. They stand in Datas<CountryFleets>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGCountryFleetWaitInfo;   // there are new ones that wait
inline Notification<> OnDelegateReciveSLGFleetInfos, OnDelegateReciveSLGFleetMemberInfos;

void SendToServerFleetInfo(const List<std::string>& fleets);   // names, captains, sizes
void SendToServerFleetMemberInfo(const std::string& fleet);
void SendToServerSLGCountryFLEET_WAIT_LIST(std::uint32_t country);
void SendToServerSLGCountryENTER_AGREE(std::uint32_t country, const std::string& fleet);
void SendToServerSLGCountryFLEET_WAIT_REJECT(std::uint32_t country, const std::string& fleet);
}
