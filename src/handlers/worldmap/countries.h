// The countries of the world map: joining one, her people and her chat. They stand in Datas<Countries>(), CountryFleets
// and WorldMapTeams.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TCltTeamData;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGCountryInfoList, OnDelegateReciveSLGCountryInfo;
inline Notification<> OnDelegateReciveSLGCountrySelfRoleInfo;
inline Notification<> OnDelegateReciveSLGCountryJobInfo, OnDelegateReciveSLGCountryNotice;
inline Notification<> OnDelegateReciveSLGCountryFleetRankInfo, OnDelegateReciveSLGCountryKickFleet;
inline Notification<> OnDelegateReciveSLGEnteryCountry, OnDelegateReciveSLGLeaveCountry;
inline Notification<> OnDelegateReciveSLGChat;       // the last of Datas<LobbyChat>().SLGMessageList
inline Notification<> OnDelegateReciveSLGTeamData;   // saved teams, for convoys and the board of voyages

void SendSLGGetCountryList();
void SendSLGGetCountryInfo(std::uint32_t country);
void SendSLGGetMyCountryRoleInfo();
void SendSLGJoinCountry(std::uint32_t country, const std::string& fleet);   // without one: ""
void SendSLGLeaveCountry(std::uint32_t country, const std::string& fleet);

void SendSLGGetCountryJobInfo(std::uint32_t country);
void SendToServerSetCountryNotice(const std::string& notice);
void SendSLGGetCountryFleetRankInfo(std::uint32_t country, std::uint32_t first, std::uint32_t last);
void SendToServerKickFleet(const std::string& fleet, std::uint32_t country);
void SendToServerSLGCountryChat(const std::string& text);   // bad words are masked

void SendToServerSLGCountryCOUNTRY_TEAMDATA();
void SendToServerSLGCountryCOUNTRY_SAVE_TEAMDATA(int type, const Ref<PROTO_SOCIAL_SLG_COUNTRY::TCltTeamData>& team);
}
